/*
 * Keeps the handlers of one ad slot in order of revenue, and stands between them and whoever shows
 * the ads. InitAdInterface fills the list from the sheet; from then on handlers report through the
 * On... methods, which update the shown ad, write the log, tell the listener and start the next
 * load. m_ShownAd links both sides: handlers ask for it to learn whether their news still counts.
 * What PreLoadAd and ShowAd do is left to derived slots.
 */
#include "ads/ad_interface.h"

#include <algorithm>

#include "ads/ad_adapter.h"
#include "ads/ads_analysis_mgr.h"
#include "ads/ads_mgr.h"
#include "framework/core/log/log.h"
#include "framework/core/text/helper_text.h"
#include "framework/tables/sheets/td_ad_view_tables.h"
#include "outside/ads/ad_mediation.h"

namespace Tovin {

void AdInterface::InitAdInterface(const std::string& name, int adType) {
    // Type and name come first, because the view setup, the logger and the search in the sheet all
    // depend on them.
    m_AdType = adType;
    m_AdInterfaceName = name;
    InitInterfaceView();
    m_AdLogger = AdEventLogger(adType, name, isLogEnable());
    m_AdLogger.LogIPUInit();
    InitAdHandlerList();
}

void AdInterface::InitAdHandlerList() {
    BeforeAdHandlerInit();
    const auto configs = TDAdConfigTable::GetAdDataByInterface(m_AdInterfaceName);
    // Leaves before AfterAdHandlerInit, so that hook can't be relied on for a slot without units.
    if (configs.empty()) return Log::w("Not Find AdConfig For Interface:" + m_AdInterfaceName);
    for (const ConfigPtr& config : configs) {
        const Ref<AdHandler> handler = AdsMgr::S->CreateAdHandler(config);
        // A unit for which no handler is made is passed over, and the rest still load.
        if (!handler) continue;
        m_AdHandler.push_back(handler);
        ProcessNewAdHandler(handler);
    }
    AfterAdHandlerInit();
    // Sorts old and new handlers together, as this method may run again when units are added.
    SortByRevenue(m_AdHandler);
    for (const Ref<AdHandler>& handler : m_AdHandler) handler->SetAdInterface(this);
}

void AdInterface::SortByRevenue(std::vector<Ref<AdHandler>>& handlers) {
    // Units of equal ecpm keep their order. The values are read only while sorting, so a later
    // change of score needs a new sort.
    std::stable_sort(handlers.begin(), handlers.end(),
                     [](const auto& a, const auto& b) { return a->ecpm() > b->ecpm(); });
}

Ref<AdHandler> AdInterface::BestNotFailed() const {
    // The first match is the best one because the list is sorted. It may still be loading or idle,
    // so callers can't take it as ready; null when all have failed or there are none.
    const auto found = std::ranges::find_if(
        m_AdHandler, [](const auto& handler) { return handler->adState() != AdState::Failed; });
    return found == m_AdHandler.end() ? nullptr : *found;
}

Ref<AdHandler> AdInterface::GetAdHandlerByPlatform(const std::string& platform) const {
    // Searches from the back of the sorted list, hence the lowest ranked. The name must match
    // exactly, unlike in CheckIsAdReady.
    const auto found = std::find_if(m_AdHandler.rbegin(), m_AdHandler.rend(), [&](const auto& handler) {
        return handler->adAdapter()->adPlatform() == platform;
    });
    return found == m_AdHandler.rend() ? nullptr : *found;
}

bool AdInterface::isAdReady() const {
    // Loaded interstitials are held back here until the interval has passed.
    if (m_AdType == AdType::Interstitial && !AdsAnalysisMgr::S->IsInterAvailable()) return false;
    return std::any_of(m_AdHandler.begin(), m_AdHandler.end(),
                       [](const auto& handler) { return handler->isAdReady(); });
}

bool AdInterface::CheckIsAdReady(const std::string& platform) const {
    // Only the argument is lowered, so the sheet has to hold its platform names in lower case. The
    // interval for interstitials plays no part here.
    const std::string wanted = Helper::LowerCase(platform);
    return std::any_of(m_AdHandler.begin(), m_AdHandler.end(), [&](const auto& handler) {
        return handler->isAdReady() && handler->adConfig()->adPlatform == wanted;
    });
}

void AdInterface::CheckAdState() {
    const bool isReady = isAdReady();
    // Reports changes only, and only when somebody calls this. The new state is stored before the
    // event runs, so a nested call doesn't report it again.
    if (std::exchange(m_PreAdState, isReady) != isReady && On_AdStateUpdateEvent)
        On_AdStateUpdateEvent(isReady);
}

void AdInterface::SetAdEventListener(const Ref<IAdInterfaceEventListener>& listener) {
    m_EventListener = listener;
    m_AdLogger.adPlacement = listener ? listener->adPlacementID() : "";
}

void AdInterface::SetAdSceneId(const std::string& id) {
    const auto scene = TDAdSceneConfigTable::GetData(id);
    // An ID that the scene sheet doesn't know is kept as it is.
    m_AdSceneId = scene ? scene->sceneId : id;
}

void AdInterface::ShowSplashAD() {
    Outside::AdMediation::Init(Outside::AdMediation::AppId());
    for (const Ref<AdHandler>& handler : m_AdHandler)
        if (handler->isAdReady() && handler->ShowAd()) m_ShownAd = handler;
}

// --- what the handlers tell ---

void AdInterface::OnAdLoad(const ConfigPtr&) { TellListener(&IAdInterfaceEventListener::OnAdLoadEvent); }

void AdInterface::OnAdLoadFailed() {
    TellListener(&IAdInterfaceEventListener::OnAdLoadFailedEvent);
    // The failed unit is resting by now, so this gives the other units their chance.
    PreLoadAd();
}

void AdInterface::OnAdOpen() {
    // Mix views are logged when they open, the other logged types when they close.
    if (m_AdType == AdType::MixView) m_AdLogger.LogIPU(nullptr);
    TellListener(&IAdInterfaceEventListener::OnAdOpenEvent);
}

void AdInterface::OnAdShowFailed() {
    // Cleared before the listener hears, so that an ad it shows in response isn't wiped from
    // m_ShownAd afterwards.
    m_ShownAd.Reset();
    TellListener(&IAdInterfaceEventListener::OnAdShowFailedEvent);
}

void AdInterface::OnAdClose(const ConfigPtr& config) {
    m_ShownAd.Reset();
    // A rewarded video counts only if its reward came before the close; interstitials and mixed
    // full-screen ads count without one.
    const bool isVideoWithReward = m_AdType == AdType::RewardedVideo && m_HasReward;
    if (isVideoWithReward || m_AdType == AdType::Interstitial || m_AdType == AdType::MixFullScreen)
        m_AdLogger.LogIPU(config);
    TellListener(&IAdInterfaceEventListener::OnAdCloseEvent);
    PreLoadAd();
}

void AdInterface::OnAdClick() { TellListener(&IAdInterfaceEventListener::OnAdClickEvent); }

void AdInterface::OnAdReward() {
    m_HasReward = true;
    TellListener(&IAdInterfaceEventListener::OnAdRewardEvent);
}

void AdInterface::OnOffwallClose(const std::string& rewardID, double count) {
    TellListener(&IAdInterfaceEventListener::OnOffwallCloseEvent, rewardID, count);
}

} // namespace Tovin
