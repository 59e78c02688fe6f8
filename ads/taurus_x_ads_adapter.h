#pragma once

#include "ads/ad_adapter.h"
#include "outside/ads/ad_mediation.h"

namespace Tovin {

// The ad mediation, from which all ads of the game come. Starts it and reports what each ad earned, as the
// event OnAdECPM: for rewarded videos when the reward is granted, for all others when they are closed.
class TaurusXAdsAdapter final : public AbstractAdsAdapter {
public:
    ~TaurusXAdsAdapter() override;
    std::string adPlatform() const override { return "wesdk"; }

    HandlerPtr CreateBannerHandler() override;
    HandlerPtr CreateInterstitialHandler() override;
    HandlerPtr CreateRewardVideoHandler() override;
    HandlerPtr CreateMixViewHandler() override;
    HandlerPtr CreateMixFullScreenHandler() override;

protected:
    bool DoAdapterInit(const SDKConfig& config, const SDKAdapterConfig& adapterConfig) override;

private:
    static void RegisterTracker();
};

} // namespace Tovin
