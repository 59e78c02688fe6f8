#pragma once

#include <string>
#include <vector>

#include "sdk/analytics/event_params.h"

namespace Tovin {

// What an ISDKAdapter also is when it stands between the analytics hub and a service. A service ignores what
// its adapter doesn't override. Every valid call must be accepted; maps belong to the caller and last as long
// as the call.
class IDataAnalysisAdapter {
public:
    virtual ~IDataAnalysisAdapter() = default;

    // "appsflyer", for example.
    virtual std::string Platform() const = 0;
    virtual void OnApplicationFocus() {}
    // The player has changed their mind about personal data.
    virtual void OnConsentChange() {}
    // Who the player is, for services that know players. Empty where that is none of their business.
    virtual void SetUserId(const std::string& /*userId*/) {}

    virtual void LevelBegin(const std::string& /*levelID*/) {}
    virtual void LevelComplate(const std::string& /*levelID*/) {}
    virtual void LevelFailed(const std::string& /*levelID*/, const std::string& /*reason*/) {}

    // The label may be nothing.
    virtual void CustomEvent(const std::string& /*eventID*/, const Arg& /*label*/) {}
    // Some services write into the map what they add to it, and the next ones see that. An empty label is
    // none.
    virtual void CustomValueEvent(const std::string& /*eventID*/, float /*value*/,
                                  const std::string& /*label*/, EventTexts& /*dic*/) {}
    virtual void CustomValueEvent(const std::string& /*eventID*/, float /*value*/,
                                  const std::string& /*label*/, EventParams& /*dic*/) {}
    virtual void CustomEventDuration(const std::string& /*eventID*/, int64_t /*duration*/) {}
    virtual void CustomEventMapValue(const std::string& /*key*/, const std::string& /*value*/) {}
    virtual void CustomEventMapSend(const std::string& /*eventID*/) {}
    virtual void Pay(double /*cash*/, double /*coin*/) {}
    virtual void SetUserLevel(int /*level*/) {}
    virtual void CustomEventDic(const std::string& /*eventID*/, const EventTexts& /*dic*/) {}
    virtual void CustomEventDic(const std::string& /*eventID*/, const EventParams& /*dic*/) {}

    virtual void CheckRemoteConfig() {}
    // For the adapter of that class; the others ignore it.
    virtual void AddIgnoreEvent(const std::string& /*adapterClassName*/,
                                const std::vector<std::string>& /*eventIDs*/) {}
    virtual void AddWhiteListEvent(const std::string& /*adapterClassName*/,
                                   const std::vector<std::string>& /*eventIDs*/) {}
};

} // namespace Tovin
