/*
 * Passes events on to the attribution service, but just those whose names are on a list.
 * InitWithConfig fills that list, sets what may be read from the device, and then starts the
 * service with AppsFlyerInstance as its listener. After that each event method asks IsWanted first
 * and drops what isn't listed, while Pay sends without asking. Values and labels are turned into
 * texts on the way, as the service gets its parameters as a map of texts.
 */
#include "sdk/analytics/appsflyer_data_adapter.h"

#include <algorithm>

#include "engine/base/application.h"
#include "engine/scene/scene_object.h"
#include "framework/core/platform/android_permission_define.h"
#include "framework/core/platform/consent.h"
#include "framework/core/platform/custom_extensions_services.h"
#include "framework/core/platform/data_analysis_define.h"
#include "outside/attribution.h"
#include "sdk/analytics/apps_flyer_instance.h"

namespace Tovin {

using Define = DataAnalysisDefine;
using Outside::Attribution;

// Makes the class known by its name before main runs, so that DataAnalysisMgr can create it from
// the class name in the configuration.
static const Engine::RegisterClass<AppsflyerDataAdapter, ISDKAdapter> registeredAppsflyerDataAdapter;

bool AppsflyerDataAdapter::InitWithConfig(const SDKConfig&, const SDKAdapterConfig& adapterConfig) {
    constexpr int kSecondsBetweenLaunches = 2;
    if (adapterConfig.isDebugMode) Attribution::SetIsDebug(true);
    // This assignment replaces the whole list, so names added before InitWithConfig are lost.
    m_LstAFWhiteList = {Define::AdLTV_OneDay_Top10Percent,
                        Define::AdLTV_OneDay_Top20Percent,
                        Define::AdLTV_OneDay_Top30Percent,
                        Define::AdLTV_OneDay_Top40Percent,
                        Define::AdLTV_OneDay_Top50Percent,
                        Define::FirstDay_LevelEvents_ThirtyPercent,
                        Define::FirstDay_LevelEvents_FortyPercent,
                        Define::FirstDay_LevelEvents_ThirtyFivePercent,
                        Define::FirstDay_RewardVideo_ThirtyPercent,
                        Define::FirstDay_RewardVideo_FortyPercent,
                        Define::FirstDay_RewardVideo_ThirtyFivePercent,
                        Define::FirstDay_withdraw_success,
                        Define::Daily_withdraw_success,
                        Define::W_AD_IMP,
                        Define::af_purchase,
                        Define::af_app_opened,
                        Define::c_end_play_ox,
                        Define::Pass_Level_10,
                        Define::Pass_Level_15};

    // The limits on identifiers must stand before Init and Start, or the service could begin
    // without them.
    OnConsentChange();
    Attribution::SetMinTimeBetweenSessions(kSecondsBetweenLaunches);
    // The cast is unchecked: the caller must pass the AppsFlyer record, as DataAnalysisMgr does
    // for the class named in it.
    Attribution::Init(static_cast<const AppsflyerConfig&>(adapterConfig).appKey,
                      Engine::Application::Identifier(), Ref<AppsFlyerInstance>(AppsFlyerInstance::S));
    // The service finds its listener by the name of the scene node, so it is taken from the node
    // itself rather than written out here.
    Attribution::GetConversionData(AppsFlyerInstance::S->Node().Name());
    Attribution::Start();
    return true;
}

// Identifiers of the device are read with the player's leave only.
void AppsflyerDataAdapter::OnConsentChange() {
    // Both are needed, the player's consent and the phone permission. The answer is worked out
    // anew at each call, so consent taken back switches all three off again.
    const bool mayIdentify = Consent::IsGiven() &&
                             CustomExtensions::IsPermissionGranted(AndroidPermissionDefine::READ_PHONE_STATE);
    Attribution::SetCollectIMEI(mayIdentify);
    Attribution::SetCollectOaid(mayIdentify);
    Attribution::SetCollectAndroidID(mayIdentify);
}

void AppsflyerDataAdapter::SetUserId(const std::string& userId) { Attribution::SetCustomerUserId(userId); }

void AppsflyerDataAdapter::AddAfWhiteListEvent(const std::vector<std::string>& eventIDs) {
    m_LstAFWhiteList.insert(m_LstAFWhiteList.end(), eventIDs.begin(), eventIDs.end());
}
bool AppsflyerDataAdapter::IsWanted(const std::string& eventID) const {
    // The whole name must match, in upper and lower case too; a name listed twice does no harm.
    return std::ranges::count(m_LstAFWhiteList, eventID) > 0;
}

// A label "7" arrives as description = "7"; without a label the event goes out with an empty map.
void AppsflyerDataAdapter::CustomEvent(const std::string& eventID, const Arg& label) {
    if (!IsWanted(eventID)) return;
    Attribution::SendEvent(eventID,
                           label.IsNothing() ? EventTexts() : EventTexts{{"description", ToText(label)}});
}

// An unlisted event leaves the map untouched. Otherwise try_emplace adds revenue and description
// only where the caller hasn't set these keys, and the additions stay in the caller's map, where
// the services told later see them.
void AppsflyerDataAdapter::CustomValueEvent(const std::string& eventID, float value, const std::string& label,
                                            EventTexts& dic) {
    if (!IsWanted(eventID)) return;
    dic.try_emplace(Define::RevenueKey(eventID), ToText(value));
    if (!label.empty()) dic.try_emplace("description", label);
    Attribution::SendEvent(eventID, dic);
}
void AppsflyerDataAdapter::CustomValueEvent(const std::string& eventID, float value, const std::string& label,
                                            EventParams& dic) {
    // The additions go into this copy, so here, unlike above, the caller's map stays as it was.
    EventTexts texts = ToTexts(dic);
    CustomValueEvent(eventID, value, label, texts);
}

void AppsflyerDataAdapter::CustomEventDic(const std::string& eventID, const EventTexts& dic) {
    if (IsWanted(eventID)) Attribution::SendEvent(eventID, dic);
}
void AppsflyerDataAdapter::CustomEventDic(const std::string& eventID, const EventParams& dic) {
    // The parameters are converted after the check, which spares that work for events that are
    // dropped.
    if (IsWanted(eventID)) Attribution::SendEvent(eventID, ToTexts(dic));
}

// Sends directly, so a purchase is reported whatever the list holds. The currency is fixed, so
// cash has to be in US dollars.
void AppsflyerDataAdapter::Pay(double cash, double coin) {
    Attribution::SendEvent(
        Define::af_purchase,
        {{Define::AF_SDK_VALUE, ToText(cash)}, {"af_content_id", ToText(coin)}, {"af_currency", "USD"}});
}

} // namespace Tovin
