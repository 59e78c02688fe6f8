/*
 * Registers the adapter and turns each event into a call of the mobile analytics service: a single
 * value becomes the label, while several values go along under one fixed label.
 */
#include "sdk/analytics/talking_data_adapter.h"

#include "outside/mobile_analytics.h"

namespace Tovin {

using Outside::MobileAnalytics;

static const Engine::RegisterClass<TalkingDataAdapter, ISDKAdapter> registeredTalkingDataAdapter;

// What all events with several values are labelled.
static constexpr const char* kEventLabel = "label";

bool TalkingDataAdapter::DoAdapterInit(const SDKConfig&, const SDKAdapterConfig& adapterConfig) {
    // The cast is unchecked, so the record must be a TalkingDataConfig. The channel is fixed here
    // and not taken from the SDK configuration.
    MobileAnalytics::Start(static_cast<const TalkingDataConfig&>(adapterConfig).appId, "GP");
    MobileAnalytics::SetExceptionReportEnabled(true);
    return true;
}

void TalkingDataAdapter::CustomEvent(const std::string& eventID, const Arg& label) {
    MobileAnalytics::OnEvent(eventID, ToText(label));
}
void TalkingDataAdapter::CustomEventDic(const std::string& eventID, const EventTexts& dic) {
    MobileAnalytics::OnEvent(eventID, kEventLabel, {dic.begin(), dic.end()});
}
void TalkingDataAdapter::CustomEventDic(const std::string& eventID, const EventParams& dic) {
    MobileAnalytics::OnEvent(eventID, kEventLabel, ToValues(dic));
}

} // namespace Tovin
