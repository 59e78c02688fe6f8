#pragma once

#include <string>

#include "framework/core/config/sdk_adapter.h"

namespace Tovin {

// The platform's store.
class ISocialAdapter : public AbstractSDKAdapter {
public:
    virtual void OpenMarketRatePage() = 0;
    // False for what can't be an application's identifier.
    virtual bool OpenMarketDownloadPage(const std::string& appIdentifier) = 0;
    virtual std::string GetMarketDetailPageURL() const = 0;
};

class AndroidSocialAdapter final : public ISocialAdapter {
public:
    void OpenMarketRatePage() override;
    bool OpenMarketDownloadPage(const std::string& appIdentifier) override;
    std::string GetMarketDetailPageURL() const override;
};

} // namespace Tovin
