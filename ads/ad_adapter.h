#pragma once

#include <memory>
#include <string>

#include "framework/core/config/sdk_adapter.h"

namespace Tovin {

class AdHandler;

// An ad service as the ad layer sees it. Formats that it doesn't serve give no handler.
class IAdAdapter {
public:
    using HandlerPtr = std::unique_ptr<AdHandler>;

    virtual ~IAdAdapter() = default;
    // As the ad sheet names it.
    virtual std::string adPlatform() const = 0;
    // Added to the expected revenue of each of its units.
    virtual int adPlatformScore() const = 0;
    // Its place among all of them.
    virtual int platformIndex() const = 0;
    virtual void SetPlatformIndex(int index) = 0;

    virtual HandlerPtr CreateBannerHandler() = 0;
    virtual HandlerPtr CreateInterstitialHandler() = 0;
    virtual HandlerPtr CreateRewardVideoHandler() = 0;
    virtual HandlerPtr CreateNativeAdHandler() = 0;
    virtual HandlerPtr CreateAppWallHandler() = 0;
    virtual HandlerPtr CreateSplashAdHandler() = 0;
    virtual HandlerPtr CreateMixViewHandler() = 0;
    virtual HandlerPtr CreateMixFullScreenHandler() = 0;
    // Once, before the first of these.
    virtual void InitWithData() = 0;
};

class AbstractAdsAdapter : public AbstractSDKAdapter, public IAdAdapter {
public:
    std::string adPlatform() const override { return {}; }
    int adPlatformScore() const override { return 0; }
    int platformIndex() const override { return m_PlatformIndex; }
    void SetPlatformIndex(int index) override { m_PlatformIndex = index; }

    HandlerPtr CreateBannerHandler() override;
    HandlerPtr CreateInterstitialHandler() override;
    HandlerPtr CreateRewardVideoHandler() override;
    HandlerPtr CreateNativeAdHandler() override;
    HandlerPtr CreateAppWallHandler() override;
    HandlerPtr CreateSplashAdHandler() override;
    HandlerPtr CreateMixViewHandler() override;
    HandlerPtr CreateMixFullScreenHandler() override;
    void InitWithData() override {}

private:
    int m_PlatformIndex = 0;
};

} // namespace Tovin
