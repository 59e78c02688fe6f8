/*
 * Turns what an ad service reports about one unit into state changes, and passes the news to the
 * unit's slot. Reports that change the state are posted and handled a frame later, while the
 * others run at once on the main thread. A failure puts the unit to rest on a timer, whose end
 * asks the slot to load again. Config, adapter and slot must be set before a unit is used, as they
 * are dereferenced unchecked.
 */
#include "ads/ad_handler.h"

#include <map>

#include "ads/ad_adapter.h"
#include "ads/ad_interface.h"
#include "ads/ads_mgr.h"
#include "engine/base/clock.h"
#include "framework/core/log/e_runner.h"
#include "framework/core/platform/services_above.h"
#include "framework/core/text/helper_text.h"
#include "framework/core/time/timer.h"

namespace Tovin {

AdHandler::AdHandler() : m_Notices(AdsMgr::S->notices()) {}

void AdHandler::SetAdConfig(ConfigPtr config) {
    m_Config = std::move(config);
    m_PlatformAdHandlerState = PlatformAdHandlerState::GetAdHandlerState(*m_Config);
    // Until its first success, whatever its format.
    m_FailedWaitDuration = AdInterface::AD_FAILED_WAIT_DURATION;
}

int AdHandler::ecpm() const { return m_Config->ecpm + m_Adapter->adPlatformScore(); }

// --- loading and showing ---

bool AdHandler::StartLoading(bool logsSuccess) {
    // Only a unit at NONE may load, so a Failed one has to wait until ResetAdState frees it.
    if (m_AdState != AdState::NONE || m_Config->unitID().empty()) return false;
    if (DoPreLoadAd()) {
        // Set after the call, which works because the service's answer is posted: even one given
        // inside DoPreLoadAd is handled later, so Loading can't overwrite Loaded.
        m_AdState = AdState::Loading;
        if (logsSuccess) Log::i("AD-PreLoadAd:{0} - Time:{1}", m_Config->id, Engine::Clock::RealTime());
    } else {
        Log::i("AD-PreLoadAd:{0} - Failed", m_Config->id);
    }
    return m_AdState == AdState::Loading;
}

bool AdHandler::StartShowing() {
    if (DoShowAd()) m_AdState = AdState::Showing;
    return m_AdState == AdState::Showing;
}

void AdHandler::ExpectReward(Run<> onReward) {
    // Holds two at most: with A and B waiting, adding C drops A.
    if (m_ExpectedRewards.size() > 1) m_ExpectedRewards.erase(m_ExpectedRewards.begin());
    m_ExpectedRewards.push_back(std::move(onReward));
}

// --- what the service tells ---

// Handlers live as long as the game, and notices run no longer than that.
void AdHandler::HandleOnAdLoaded() {
    m_Notices->Post([this] { ProcessAdLoadedAction(); });
}

void AdHandler::HandleOnAdFailedToLoad(const std::optional<std::string>& message) {
    Log::w("AD-AdLoadFailed:{0}-{1}", m_Config->id, message.value_or(""));
    if (CheckIsSeriousFailedError(message)) {
        // Comes before the post below, so this kind of ad is already paused when the failure makes
        // the slot look for something to load.
        m_Notices->Run([state = m_PlatformAdHandlerState] { PlatformAdHandlerState::Pause(state); });
    }
    m_Notices->Post([this] { ProcessAdFailedLoadAction(); });
}

void AdHandler::HandleOnAdFailedToShow(const std::string& message) {
    Log::w("AD-AdShowFailed:{0}-{1}", m_Config->id, message);
    m_Notices->Post([this] {
        // The slot doesn't load anew after a failed show; the timer started here sees to that.
        SetAdStateFailed();
        DoCleanAd();
        if (IsHeard()) m_AdInterface->OnAdShowFailed();
    });
}

void AdHandler::HandleOnAdClosed() {
    m_Notices->Post([this] { ProcessAdClosedAction(); });
}

void AdHandler::HandleOnAdOpened() {
    m_Notices->Run([this] {
        if (IsHeard()) m_AdInterface->OnAdOpen();
    });
}

void AdHandler::HandleOnAdClick() {
    m_Notices->Run([this] {
        if (IsHeard()) m_AdInterface->OnAdClick();
        // Counted even where the slot no longer listens to this unit.
        ServicesAbove::Analysis().CustomEvent("InterfaceClickCount", m_AdInterface->adInterfaceName());
    });
}

void AdHandler::HandleOnAdRewarded() {
    m_Notices->Run([this] {
        if (IsHeard()) m_AdInterface->OnAdReward();
        // Not tied to IsHeard: a late reward is still paid when another ad has taken the place.
        if (m_ExpectedRewards.empty()) return;
        const Run<> onReward = std::move(m_ExpectedRewards.back());
        // Taken out before it runs, so a second grant can't pay the same reward twice.
        m_ExpectedRewards.pop_back();
        if (onReward) ERunner::Run(onReward);
    });
}

void AdHandler::HandleOnOffwallBack(const std::string& rewardID, double count) {
    m_Notices->Run([this, rewardID, count] { m_AdInterface->OnOffwallClose(rewardID, count); });
}

bool AdHandler::IsHeard() const { return !m_AdInterface->IsShowingOther(this); }

void AdHandler::ProcessAdLoadedAction() {
    // The long wait from SetAdConfig ends with the first success: by default, later failures rest
    // 10 s instead of 50.
    m_FailedWaitDuration = failedWaitDuration();
    m_AdState = AdState::Loaded;
    m_AdInterface->OnAdLoad(m_Config);
}

void AdHandler::ProcessAdFailedLoadAction() {
    // The state must be Failed before the slot hears of it, since the slot then looks at once for
    // another unit and must pass over this one.
    SetAdStateFailed();
    DoCleanAd();
    m_AdInterface->OnAdLoadFailed();
}

void AdHandler::ProcessAdClosedAction() {
    // Leaves Showing before OnAdClose, which ends in PreLoadAd: StartLoading would refuse a unit
    // that isn't at NONE.
    if (isFrquencyControl()) SetAdStateFailed();
    else m_AdState = AdState::NONE;
    if (IsHeard()) m_AdInterface->OnAdClose(m_Config);
    DoCleanAd();
}

// --- rest after a failure ---

void AdHandler::SetAdStateFailed() {
    m_AdState = AdState::Failed;
    // One rest at a time: a new failure starts the wait over.
    Timer::S->Cancel(m_ResetTimer);
    m_ResetTimer =
        Timer::S->Post2Really(Bind<&AdHandler::ResetAdState>(this), static_cast<float>(m_FailedWaitDuration));
}

void AdHandler::ResetAdState(int) {
    m_ResetTimer = 0;
    // A unit that has reached another state during the rest keeps it, as nothing else cancels the
    // timer.
    if (m_AdState == AdState::Failed) m_AdState = AdState::NONE;
    m_AdInterface->PreLoadAd();
}

// "No fill" and "Network error" give false, "Invalid request" gives true. Case doesn't matter, and
// no message at all counts as not serious.
bool AdHandler::CheckIsSeriousFailedError(const std::optional<std::string>& message) {
    if (!message) return false;
    const std::string text = Helper::LowerCase(*message);
    return text.find("fill") == text.npos && text.find("net") == text.npos;
}

std::shared_ptr<AdHandler::PlatformAdHandlerState> AdHandler::PlatformAdHandlerState::GetAdHandlerState(
    const TDAdConfig& config) {
    static std::map<std::string, std::shared_ptr<PlatformAdHandlerState>> states;
    // Units with the same platform and type get the same object, so a pause caused by one holds
    // for all of them.
    auto& state = states[Format("{0}-{1}", config.adPlatform, config.adType)];
    if (!state) state = std::make_shared<PlatformAdHandlerState>();
    return state;
}

void AdHandler::PlatformAdHandlerState::Pause(const std::shared_ptr<PlatformAdHandlerState>& state) {
    constexpr float kSeconds = 35;
    // A pause under way isn't extended: failures at 0 s and 20 s both end at 35 s.
    if (!std::exchange(state->isEnable, false)) return;
    Timer::S->Post2Really([state](int) { state->isEnable = true; }, kSeconds);
}

} // namespace Tovin
