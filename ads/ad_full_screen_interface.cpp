/*
 * Splits the units of a slot among waterfalls, one for each service, and shows the first ready
 * unit of them all. Setup runs in order: room for the waterfalls, each unit to the one of its
 * service, then sorting. PreLoadAd starts a timer in each waterfall, and these load independently
 * but heed what the whole slot has loaded.
 */
#include "ads/ad_full_screen_interface.h"

#include <algorithm>

#include "ads/ad_adapter.h"
#include "ads/ads_mgr.h"
#include "framework/core/log/log.h"
#include "framework/core/time/timer.h"

namespace Tovin {

void AdWaterfall::Rebuild() { AdFullScreenInterface::SortByRevenue(m_AdHandler); }

void AdWaterfall::PreLoadAd() {
    // Calls after the first must not start a second repeating timer.
    if (m_ReloadTimer > 0) return;
    m_ReloadTimer = Timer::S->Post2Really(Bind<&AdWaterfall::OnLoadTimeTick>(this),
                                          AdInterface::FULLSCREEN_AD_LOAD_OFFSET, -1);
}

void AdWaterfall::DoPreLoadWork() {
    if (m_AdHandler.empty()) return;
    if (m_AdInterface.GetAlreadyLoadCount() >= AdInterface::MAX_LOADED_AD_COUNT) return;
    m_AdInterface.CheckAdState();

    // Loading and failed units are passed over, so while the best one loads, the next tick may ask
    // the second best.
    const auto next = std::find_if(m_AdHandler.begin(), m_AdHandler.end(), [](const auto& handler) {
        const AdState state = handler->adState();
        return handler->isAdHandleEnable() && (state == AdState::NONE || state == AdState::Loaded);
    });
    // A loaded one is as good as any that could be loaded now.
    if (next == m_AdHandler.end() || (*next)->adState() == AdState::Loaded) return;
    // Counts over all services of the slot. For a candidate of 500, loaded units of 800 and 600
    // make 2 and nothing is loaded; with the 800 alone it is 1, and the candidate loads.
    if (m_AdInterface.CalcualteHandlerSortInLoadedAd((*next)->ecpm()) > 1) return;
    (*next)->PreLoadAd();
}

bool AdFullScreenInterface::ShowAd(const std::string& rewardID) {
    if (m_ShownAd) return false;
    m_RewardID = rewardID;
    m_HasReward = false;
    // Taken out at once, so a callback belongs to this attempt alone and can't pass to a later ad.
    const Run<> onReward = std::exchange(m_OnReward, nullptr);
    for (const Ref<AdHandler>& handler : m_AdHandler) {
        if (!handler->isAdReady()) continue;
        // All is in place before it is shown, as its service may tell of it at once.
        m_ShownAd = handler;
        handler->ExpectReward(onReward);
        if (!handler->ShowAd()) continue;
        CheckAdState();
        return true;
    }
    // No unit could be shown. A unit left here would make each later ShowAd return false at the
    // top.
    m_ShownAd.Reset();
    return false;
}

void AdFullScreenInterface::PreLoadAd() {
    for (const auto& waterfall : m_AdWaterfalls)
        if (waterfall) waterfall->PreLoadAd();
}

void AdFullScreenInterface::OnAdLoad(const ConfigPtr& config) {
    AdInterface::OnAdLoad(config);
    CheckAdState();
}

int AdFullScreenInterface::GetAlreadyLoadCount() const {
    return static_cast<int>(std::count_if(m_AdHandler.begin(), m_AdHandler.end(), [](const auto& handler) {
        return handler->adState() == AdState::Loaded;
    }));
}

int AdFullScreenInterface::CalcualteHandlerSortInLoadedAd(int ecpm) const {
    int count = 0;
    for (const Ref<AdHandler>& handler : m_AdHandler) {
        // Relies on m_AdHandler being sorted by falling revenue: nothing after the first lower
        // unit can count. Equal revenue counts.
        if (handler->ecpm() < ecpm) break;
        count += handler->adState() == AdState::Loaded;
    }
    return count;
}

void AdFullScreenInterface::BeforeAdHandlerInit() {
    // Sized once, with empty places that GetAdWaterfall fills when a service brings its first
    // unit.
    if (m_AdWaterfalls.empty()) m_AdWaterfalls.resize(static_cast<size_t>(AdsMgr::S->platformCount()));
}

void AdFullScreenInterface::ProcessNewAdHandler(const Ref<AdHandler>& handler) {
    if (AdWaterfall* const waterfall = GetAdWaterfall(handler->adAdapter())) waterfall->AddAdHandler(handler);
    else Log::e("AD-Not Find Waterfall For handler");
}

void AdFullScreenInterface::AfterAdHandlerInit() {
    for (const auto& waterfall : m_AdWaterfalls)
        if (waterfall) waterfall->Rebuild();
}

AdWaterfall* AdFullScreenInterface::GetAdWaterfall(const IAdAdapter* adapter) {
    if (!adapter || m_AdWaterfalls.empty()) return nullptr;
    const auto index = static_cast<size_t>(adapter->platformIndex());
    // A negative index becomes a huge number in the cast, so this one check catches both ends.
    if (index >= m_AdWaterfalls.size()) {
        Log::e("AD-Invalid AdWaterfall Index");
        return nullptr;
    }
    if (!m_AdWaterfalls[index]) m_AdWaterfalls[index] = std::make_unique<AdWaterfall>(*this);
    return m_AdWaterfalls[index].get();
}

} // namespace Tovin
