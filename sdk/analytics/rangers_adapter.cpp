/*
 * Registers the adapter and passes events to the shared client, with every form of event brought
 * to one EventParams map before it is sent.
 */
#include "sdk/analytics/rangers_adapter.h"

#include "sdk/analytics/rangers_client.h"

namespace Tovin {

static const Engine::RegisterClass<RangersAdapter, ISDKAdapter> registeredRangersAdapter;

bool RangersAdapter::DoAdapterInit(const SDKConfig& config, const SDKAdapterConfig& adapterConfig) {
    const auto& record = static_cast<const RangersConfig&>(adapterConfig);
    if (record.appId.empty()) return false;
    // The record's own channel goes first, and the general one stands in when it is empty.
    RangersClientMgr::S->GetInstance().InitConf(record.appId,
                                                record.channel.empty() ? config.channelID : record.channel);
    return true;
}

void RangersAdapter::CustomEvent(const std::string& eventID, const Arg& label) {
    CustomEventDic(eventID,
                   label.IsNothing() ? EventParams{{"null", "null"}} : EventParams{{"label", label}});
}
void RangersAdapter::CustomEventDic(const std::string& eventID, const EventTexts& dic) {
    // The explicit EventParams picks the other overload; given dic as it is, this method would
    // call itself without end.
    CustomEventDic(eventID, EventParams(dic.begin(), dic.end()));
}
void RangersAdapter::CustomEventDic(const std::string& eventID, const EventParams& dic) {
    RangersClientMgr::S->GetInstance().SendEvent(eventID, &dic);
}

} // namespace Tovin
