#pragma once

#include "framework/core/config/sdk_adapter.h"
#include "sdk/analytics/data_analysis_adapter.h"

namespace Tovin {

// Experiments that a native service sorts the player into.
class TTEventSender {
public:
    // Events aren't passed on as yet.
    static void TTEventSendV3(const std::string& /*eventName*/, const EventTexts&) {}
    // As the service told in this run, else in an earlier one.
    static std::string GetABTestConf(const std::string& keyName, const std::string& defaultVal);
    // Hears the service: "a"="1"="b"="2". The first text of a run counts.
    static void abConfsCallback(const std::string& resultStr);
};

// Known by name, though the hub doesn't use it.
class TTEvtAdapter final : public AbstractSDKAdapter, public IDataAnalysisAdapter {
public:
    std::string Platform() const override { return "tea"; }

    void CustomEvent(const std::string& eventID, const Arg& label) override {
        TTEventSender::TTEventSendV3(eventID, {{"label", label.IsNothing() ? "null" : ToText(label)}});
    }
    void CustomEventDic(const std::string& eventID, const EventTexts& dic) override {
        TTEventSender::TTEventSendV3(eventID, dic);
    }
    void CustomEventDic(const std::string& eventID, const EventParams& dic) override {
        TTEventSender::TTEventSendV3(eventID, ToTexts(dic));
    }
};

} // namespace Tovin
