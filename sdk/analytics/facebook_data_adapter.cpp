/*
 * Passes levels, custom events and purchases on to Facebook's app events. Custom events come down
 * to a map of values that keeps numbers as numbers, and are dropped while AppEvents isn't
 * initialized. Labels and reasons travel under fb_description, levels under fb_level.
 */
#include "sdk/analytics/facebook_data_adapter.h"

#include "framework/core/platform/data_analysis_define.h"
#include "outside/app_events.h"

namespace Tovin {

using Define = DataAnalysisDefine;
using Outside::AppEvents;

static const Engine::RegisterClass<FacebookDataAdapter, ISDKAdapter> registeredFacebookDataAdapter;

static constexpr const char* kDescription = "fb_description";
static constexpr const char* kLevel = "fb_level";

bool FacebookDataAdapter::InitWithConfig(const SDKConfig&, const SDKAdapterConfig&) {
    // Init is called only if nobody has done it yet. The answer is true without waiting for it to
    // be ready.
    if (!AppEvents::IsInitialized()) AppEvents::Init();
    return true;
}

void FacebookDataAdapter::LevelBegin(const std::string& levelID) {
    AppEvents::LogAppEvent(Define::EVENTID_STARTLEVEL, 1, {{kLevel, levelID}});
}
void FacebookDataAdapter::LevelComplate(const std::string& levelID) {
    AppEvents::LogAppEvent(Define::EVENTID_OVERLEVEL, 1, {{kLevel, levelID}});
}
void FacebookDataAdapter::LevelFailed(const std::string& levelID, const std::string& reason) {
    AppEvents::LogAppEvent(Define::EVENTID_DYING, 1, {{kLevel, levelID}, {kDescription, reason}});
}

void FacebookDataAdapter::CustomEvent(const std::string& eventID, const Arg& label) {
    // With no label an empty map goes along. Naming EventParams picks the overload that keeps a
    // number as a number.
    CustomEventDic(eventID, label.IsNothing() ? EventParams() : EventParams{{kDescription, label}});
}
void FacebookDataAdapter::CustomEventDic(const std::string& eventID, const EventTexts& dic) {
    if (AppEvents::IsInitialized()) AppEvents::LogAppEvent(eventID, 1, {dic.begin(), dic.end()});
}
void FacebookDataAdapter::CustomEventDic(const std::string& eventID, const EventParams& dic) {
    if (AppEvents::IsInitialized()) AppEvents::LogAppEvent(eventID, 1, ToValues(dic));
}

void FacebookDataAdapter::CustomValueEvent(const std::string& eventID, float value, const std::string& label,
                                           EventTexts& dic) {
    // A copy, so that the label added by the other overload doesn't show up in the caller's texts.
    EventParams params(dic.begin(), dic.end());
    CustomValueEvent(eventID, value, label, params);
}
void FacebookDataAdapter::CustomValueEvent(const std::string& eventID, float value, const std::string& label,
                                           EventParams& dic) {
    if (!AppEvents::IsInitialized()) return;
    // A description already in the map wins over the label, and a new one stays in the caller's
    // map. The value itself goes as the event's sum, not as an entry.
    if (!label.empty()) dic.try_emplace(kDescription, label);
    AppEvents::LogAppEvent(eventID, value, ToValues(dic));
}

void FacebookDataAdapter::Pay(double cash, double coin) {
    // The cash is the sum of the purchase, narrowed to float; the coins only go along as a text.
    AppEvents::LogPurchase(static_cast<float>(cash), "USD", {{kDescription, ToText(coin)}});
}

} // namespace Tovin
