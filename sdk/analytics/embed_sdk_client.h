#pragma once

#include <string>
#include <vector>

#include "framework/core/config/sdk_adapter_config.h"
#include "outside/android_bridge.h"
#include "sdk/analytics/event_params.h"

namespace Tovin {

// The service that passes events on to further ones.
class IEmbedSDKClient {
public:
    virtual ~IEmbedSDKClient() = default;
    virtual void Init(const EmbedSDKConfig&) {}
    // Only these events are passed on, or all but these.
    virtual void SetWhitelist(const std::vector<std::string>& /*evtNames*/) {}
    virtual void SetBlacklist(const std::vector<std::string>& /*evtNames*/) {}
    virtual void SetUserProperty(const std::string& /*key*/, const std::string& /*value*/) {}
    virtual void SetUserAppId(const std::string& /*userAppId*/) {}
    virtual void ReportSignUpSuccess(const std::string& /*type*/) {}
    virtual void ReportSignUpFailed(const std::string& /*type*/, const std::string& /*description*/) {}
    virtual void ReportLogInSuccess(const std::string& /*type*/) {}
    virtual void ReportLogInFailed(const std::string& /*type*/, const std::string& /*description*/) {}
    virtual void ReportLogOutSuccess(const std::string& /*context*/) {}
    virtual void ReportLogOutFailed(const std::string& /*description*/) {}
    virtual void ReportUserADReward(const std::string& /*itemId*/, const std::string& /*itemType*/,
                                    const std::string& /*description*/, const std::string& /*value*/) {}
    virtual void ReportCustomEvent(const std::string& /*eventName*/, const EventTexts& /*eventValues*/) {}
    // Goes with every event from then on.
    virtual void SetEventProperty(const std::string& /*key*/, const std::string& /*value*/) {}
    virtual void RemoveEventProperty(const std::string& /*key*/) {}
};

// Where the service isn't there, or not yet.
class EmbedSDKDummyClient final : public IEmbedSDKClient {};

class EmbedSDKAndroidClient final : public IEmbedSDKClient {
public:
    EmbedSDKAndroidClient();

    void Init(const EmbedSDKConfig& config) override;
    void SetWhitelist(const std::vector<std::string>& evtNames) override;
    void SetBlacklist(const std::vector<std::string>& evtNames) override;
    void SetUserProperty(const std::string& key, const std::string& value) override;
    void SetUserAppId(const std::string& userAppId) override;
    void ReportSignUpSuccess(const std::string& type) override;
    void ReportSignUpFailed(const std::string& type, const std::string& description) override;
    void ReportLogInSuccess(const std::string& type) override;
    void ReportLogInFailed(const std::string& type, const std::string& description) override;
    void ReportLogOutSuccess(const std::string& context) override;
    void ReportLogOutFailed(const std::string& description) override;
    void ReportUserADReward(const std::string& itemId, const std::string& itemType,
                            const std::string& description, const std::string& value) override;
    void ReportCustomEvent(const std::string& eventName, const EventTexts& eventValues) override;
    void SetEventProperty(const std::string& key, const std::string& value) override;
    void RemoveEventProperty(const std::string& key) override;

private:
    // With the application before the arguments.
    void Report(const char* method, Outside::AndroidArgs args) const;

    Outside::AndroidClass mEmbedMgrClass;
    Outside::AndroidObject mEmbedMgrInstance;
    Outside::AndroidObject mContext; // the application
};

} // namespace Tovin
