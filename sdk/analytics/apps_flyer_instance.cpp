/*
 * Settles once a run whether the player counts as organic, and tells the listeners. A test mode or
 * the first of the two service callbacks settles it; isAfInit then turns later callbacks away.
 */
#include "sdk/analytics/apps_flyer_instance.h"

#include "engine/storage/settings.h"
#include "framework/core/events/event_system.h"
#include "framework/core/log/log.h"
#include "framework/core/platform/custom_extensions_services.h"
#include "framework/core/text/helper_text.h"

namespace Tovin {

static constexpr const char* kKey = "AppsFlyersAttrs";

// Setting isAfInit makes both callbacks return early, and the stored text keeps the choice for the
// next run's success callback.
void AppsFlyerInstance::Decide(bool isOrganic, const char* stored) {
    isAfInit = true;
    m_IsOrganic = isOrganic;
    Engine::Settings::SetText(kKey, stored);
}

bool AppsFlyerInstance::IsAfOrganic() {
    // " Organic " counts as organic too; any other text doesn't.
    return Helper::LowerCase(Helper::Trim(Engine::Settings::GetText(kKey))) == "organic";
}

void AppsFlyerInstance::BeforeAfConversionDataSuccess() {
    // The exchange tests and sets in one go, so the event is sent at most once a run.
    if (std::exchange(isAfInit, true)) return;
    m_IsOrganic = IsAfOrganic();
    Log::i("QXN:接收到AF数据:" + Engine::Settings::GetText(kKey));
    EventSystem::S->Send(SDKEventID::OnIsControlChanged);
}

void AppsFlyerInstance::BeforeSDKConfFailFetched() {
    if (std::exchange(isAfInit, true)) return;
    Log::i("QXN:接收AF数据失败!");
    // Listeners are told of a failure as well, since they may be waiting for an answer;
    // m_IsOrganic keeps its value.
    EventSystem::S->Send(SDKEventID::OnIsControlChanged);
}

void AppsFlyerInstance::onAppOpenAttribution(const std::string& data) {
    Outside::Attribution::Log("onAppOpenAttribution", data);
}
void AppsFlyerInstance::onAppOpenAttributionFailure(const std::string& error) {
    Outside::Attribution::Log("onAppOpenAttributionFailure", error);
}
void AppsFlyerInstance::onOpenStoreLinkGenerated(const std::string& link) {
    CustomExtensions::OpenWebLink(link);
}

} // namespace Tovin
