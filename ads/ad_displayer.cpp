/*
 * Carries one request for a full-screen ad from the builder to its result, as a small state
 * machine on a panel. Show hands the request to the panel, Begin settles whether an ad is due, and
 * ShowFullAd waits for one or opens it. From then on the events of the ad's interface move the
 * state, while OnFrame retries, watches the deadline and closes the panel. Endings go through
 * TryCloseSelfPanel, and OnClose tells the result from the three flags gathered on the way.
 */
#include "ads/ad_displayer.h"

#include <algorithm>
#include <limits>

#include "ads/ads_analysis_mgr.h"
#include "ads/ads_mgr.h"
#include "engine/base/clock.h"
#include "engine/flow/tweens.h"
#include "engine/scene/scene_object.h"
#include "engine/storage/settings.h"
#include "engine/ui/canvas.h"
#include "framework/core/log/e_runner.h"
#include "framework/core/platform/data_analysis_define.h"
#include "framework/core/text/helper_text.h"
#include "framework/ui/ui_mgr.h"

namespace Tovin {

using Define = DataAnalysisDefine;

static const Engine::RegisterComponent<AdDisplayer> registeredAdDisplayer;

// --- a request ---

using AdDisplayerBuilder = AdDisplayer::AdDisplayerBuilder;

AdDisplayerBuilder& AdDisplayerBuilder::SetPlacementID(std::string id) {
    m_PlacementID = std::move(id);
    return *this;
}
AdDisplayerBuilder& AdDisplayerBuilder::SetRewardID(std::string id) {
    m_RewardID = std::move(id);
    return *this;
}
AdDisplayerBuilder& AdDisplayerBuilder::SetForceShow(bool force) {
    m_ForceShow = force;
    return *this;
}
AdDisplayerBuilder& AdDisplayerBuilder::SetOnAdShowResultCallback(AdShowResultDelegate callback) {
    m_OnAdShowResultCallback = std::move(callback);
    return *this;
}
// The builder is copied on its way to the panel, and its copies share one holder for the callback.
// It is emptied before the callback runs, so a second call does nothing, whichever copy it comes
// through and even from within the callback.
AdDisplayerBuilder& AdDisplayerBuilder::SetOnReward(Run<> callback) {
    const auto once = std::make_shared<Run<>>(std::move(callback));
    m_OnReward = [once] {
        if (const auto pay = std::exchange(*once, nullptr)) pay();
    };
    return *this;
}

AdPlacement::DataPtr AdDisplayerBuilder::placementData() const {
    return m_PlacementID.empty() ? nullptr : TDAdPlacementTable::GetData(m_PlacementID);
}

void AdDisplayerBuilder::Show(const std::string& tag) {
    const auto data = placementData();
    if (!data || data->adInterface0.empty()) return Log::e("Invalid First AD PlacementID.");
    m_AdTag = tag;
    if (const auto first = AdsMgr::S->GetAdInterfaceByPlacementID(m_PlacementID)) first->SetAdSceneId(tag);
    // The panel gets a copy of the request, so the builder may be a temporary at the end of a
    // chain of calls.
    UIMgr::S->OpenTopPanel(SDKUI::AdDisplayer, {}, {*this});
}

// --- from the request to the first ad ---

void AdDisplayer::OnOpen() {
    m_LoadingRoot->SetActive(false);
    m_MaskImg->SetEnabled(false);
}

// The panel is used again for later requests, so whatever the last one left is cleared first. An
// index of -1 means that no ad has its turn yet.
void AdDisplayer::OnPanelOpen(Args args) {
    m_Builder = {};
    m_Placement.Reset();
    m_AdIndex = -1;
    m_Seconds = m_StateBegin = 0;
    m_State = State::None;
    m_IsShowSuccess = m_IsRewardSuccess = m_IsClickAd = false;
    if (args.Count() == 0 || !args[0].Is<AdDisplayerBuilder>()) return OnAdShowFailed();
    m_Builder = args.Get<AdDisplayerBuilder>(0);
    Begin();
}

void AdDisplayer::Begin() {
    const auto endWithoutAd = [this](bool isRewarded) {
        m_IsShowSuccess = m_IsRewardSuccess = isRewarded;
        TryCloseSelfPanel();
    };
    // The order of these checks decides the result. Players without ads count as shown and
    // rewarded, even before the placement is looked up; a disabled placement answers with
    // rewardWhenDisable for both flags; one that was shown too recently gives false for both.
    if (!m_Builder.forceShow() && AdsMgr::S->isNoAdsMode()) return endWithoutAd(true);
    const auto data = m_Builder.placementData();
    m_Placement = data ? AdsMgr::S->GetAdPlacement(data->id) : nullptr;
    if (!m_Placement) return OnAdShowFailed();
    if (!m_Placement->data().isEnable) return endWithoutAd(m_Placement->data().rewardWhenDisable);
    if (!m_Placement->IsTimeShowAble()) {
        ServicesAbove::Analysis().CustomEvent(Define::AD_IN_CD, m_Builder.adTag());
        return endWithoutAd(false);
    }
    // Reported only now, so requests that were settled without trying for an ad aren't counted.
    LogTag("request");
    if (!m_Builder.adTag().empty())
        ServicesAbove::Analysis().CustomEventDic(Define::TT_AD_CLICK,
                                                 {{Define::TT_AD_POSITION, m_Builder.adTag()}});
    m_AdIndex = 0;
    ShowAD();
}

void AdDisplayer::ShowAD() {
    const std::string name = currentAdName();
    if (name.empty() || !ShowFullAd(name)) OnAdShowFailed();
}

// True means that the request goes on, be it waiting or opening, and not that an ad is visible.
// False makes ShowAD end the request.
bool AdDisplayer::ShowFullAd(const std::string& interfaceName) {
    const Ref<AdInterface> adInterface = AdsMgr::S->GetAdInterface(interfaceName);
    if (!adInterface) {
        Log::e("Not Find ADInterface:" + interfaceName);
        return false;
    }
    if (!adInterface->isAdReady()) {
        // OnFrame comes back here in each frame of the wait; Deadline puts an end to it.
        if (m_State == State::Loading) return true;
        // Nobody waits again after an ad that couldn't be shown. Nor where another request shows its ad or
        // waits for it, which must hear how that ends.
        const bool mayWait = m_State != State::Opening && m_Placement->data().maxWaitTime >= 1;
        // maxWaitTime is only a switch here: 1 and 5 allow the same wait, 0 allows none. How long
        // it lasts is up to Deadline.
        if (!mayWait || adInterface->adEventListener()) return false;
        Enter(State::Loading);
        Listen(adInterface);
        adInterface->PreLoadAd();
        return true;
    }

    if (adInterface->adType() == AdType::Interstitial) {
        // A first interstitial counts as rewarded without a reward event. If it can't be shown,
        // OnAdShowFailed takes that back.
        if (m_AdIndex <= 0) m_IsRewardSuccess = true;
        AdsAnalysisMgr::S->AddInterShowCount();
    }
    if (adInterface->shownAd()) return false; // another request hears of that one
    // Before the ad is asked for, as some services tell at once how it goes.
    Listen(adInterface);
    // OnAdOpenEvent is heard only in Opening, so the state must change before ShowAd, which may
    // tell of the opening before it returns.
    Enter(State::Opening);
    // Only the first ad is rewarded.
    adInterface->SetOnReward(m_AdIndex == 0 ? m_Builder.onReward() : nullptr);
    if (!adInterface->ShowAd(m_Builder.rewardID())) return false;
    AdsMgr::S->SetAdPause(true);
    adInterface->SetAdTag(m_Builder.adTag());
    m_IsShowSuccess = true;
    LogTag(std::to_string(m_AdIndex));
    LogShow();
    adInterface->SetAdSceneId(m_Builder.adTag());
    m_Placement->RecordShowTime();
    return true;
}

// --- time ---

void AdDisplayer::Enter(State state) {
    // The clock of a state starts only when the state changes. If a unit that began opening at
    // second 3 fails at 7 and another is tried, the begin stays 3 and both share the deadline at
    // 13.
    if (std::exchange(m_State, state) != state) m_StateBegin = m_Seconds;
}

// Counted in seconds since the request, like m_Seconds. A rewarded ad that starts opening at
// second 55 has until 65; an interstitial only until 60. A second ad that starts loading at 70,
// after a rewarded one, has until 80.
double AdDisplayer::Deadline() const {
    constexpr double kSecondsToOpen = 10, kSecondsOfInterstitial = 60;
    // Nobody has asked for the second one.
    const double secondsToLoad = m_AdIndex == 0 ? 60 : 10;
    const double end = m_State == State::Loading   ? m_StateBegin + secondsToLoad
                       : m_State == State::Opening ? m_StateBegin + kSecondsToOpen
                                                   : std::numeric_limits<double>::infinity();
    // These may take no longer in all, whether somebody watches or not.
    const bool isInterstitial = m_Placement && m_Placement->data().adInterface0.starts_with("Inter");
    return isInterstitial ? std::min(end, kSecondsOfInterstitial) : end;
}

void AdDisplayer::OnFrame() {
    // The panel closes here, outside the calls that ended the request, as these often come from an
    // event of the ad's own interface.
    if (m_State == State::Over) {
        m_State = State::None;
        return CloseSelfPanel();
    }
    if (m_State == State::None) return;
    m_Seconds += Engine::Clock::UnscaledFrameTime();
    if (m_Seconds > Deadline()) return OnTimeIsUp();
    // Once the ad is ready, this same call shows it and moves on to Opening.
    if (m_State == State::Loading) ShowAD();
    UpdateSpinner();
}

void AdDisplayer::OnTimeIsUp() {
    // While loading, no ad has been asked to show, so there is none to give up.
    if (m_State == State::Opening) m_AdInterface->GiveUpOnAd();
    OnAdShowFailed();
}

// It stays away from ads that come at once.
void AdDisplayer::UpdateSpinner() {
    constexpr double kSecondsToOpen = 0.4;
    // Loading shows the spinner at once, opening only after 0.4 seconds. An ad that was waited for
    // therefore hides it first, and it comes back if the ad is slow to appear.
    const bool isSlow = m_State == State::Opening && m_Seconds - m_StateBegin > kSecondsToOpen;
    const bool isWanted = m_State == State::Loading || isSlow;
    if (isWanted == m_LoadingRoot->IsActiveSelf()) return;
    m_LoadingRoot->SetActive(isWanted);
    // Ends the endless rotation too; otherwise each new showing would add another one.
    Engine::Tweens::KillAll(m_LoadingRoot);
    if (!isWanted) return;
    const auto look = m_LoadingRoot->Get<Engine::CanvasGroup>();
    look->SetAlpha(0);
    Engine::Tweens::Fade(look, 1, 0.3f).SetUnscaled();
    Engine::Tweens::Rotate(m_LoadingRoot, {0, 0, -360}, 5)
        .SetRelative()
        .SetEase(Engine::Ease::Linear)
        .SetLoops(Engine::Tween::kEndless)
        .SetUnscaled();
}

// --- what the ad tells ---

void AdDisplayer::OnAdOpenEvent() {
    // An opening told in another state is ignored, so it can't revive a request that has ended or
    // restart the clock of an open ad.
    if (m_State == State::Opening) Enter(State::Open);
}

// A failure while opening tries the interface again. With no other unit ready, ShowFullAd refuses
// to wait in this state, and the request ends.
void AdDisplayer::OnAdShowFailedEvent() {
    // The next best one, if there is any.
    if (m_State == State::Opening) return ShowAD();
    if (m_State != State::Open) return;
    // It broke off. What it earned until then stays earned.
    if (m_IsRewardSuccess) TryCloseSelfPanel();
    else OnAdShowFailed();
}

void AdDisplayer::OnAdRewardEvent() {
    if (!IsAdShown()) return;
    // This is only for the result. The payment itself goes with the unit, through the callback
    // that ShowFullAd handed over.
    m_IsRewardSuccess = true;
    AdsAnalysisMgr::S->AddRewardShowCount();
}

void AdDisplayer::OnAdClickEvent() { m_IsClickAd |= IsAdShown(); }

void AdDisplayer::OnAdCloseEvent() {
    if (!IsAdShown()) return;
    // Also needed for a second ad: in Opening, ShowFullAd would not wait for it to load.
    Enter(State::Open); // some never said so
    m_MaskImg->SetEnabled(true);
    // Raised before the check, as IsSecondAdDue and currentAdName read it: 1 stands for the second
    // interface, 2 means that both had their turn.
    ++m_AdIndex;
    if (IsSecondAdDue()) ShowAD();
    else TryCloseSelfPanel();
    // The placement is still held here, even if the request just ended: OnClose lets go of it in a
    // later frame.
    m_Placement->RecordShowTime();
}

// An open ad lies above this panel. When a finger reaches it, the ad is gone and its service forgot to say
// so. Not in the first moment, when the finger may still be on its way from the button.
void AdDisplayer::OnPointerClick(const Engine::PointerEvent&) {
    constexpr double kSecondsToAppear = 0.5;
    // With an ad open since second 2, a tap at 2.3 is ignored and one at 2.5 counts. It then takes
    // the path of a real close, so a second ad may still follow.
    if (m_State != State::Open || m_Seconds - m_StateBegin < kSecondsToAppear) return;
    m_AdInterface->GiveUpOnAd();
    OnAdCloseEvent();
}

bool AdDisplayer::IsSecondAdDue() const {
    if (m_AdIndex > 1 || !AdsMgr::S->GetAdInterface(currentAdName())) return false;
    const std::string attribution = Engine::Settings::GetText("AppsFlyerAttrNew");
    // AppsFlyer calls installs that came through advertising non-organic. Case and outer spaces
    // don't matter; a missing or different value means no second ad.
    return Helper::LowerCase(Helper::Trim(attribution)) == "non-organic" &&
           AdsAnalysisMgr::S->IsSecInterAvaliable();
}

std::string AdDisplayer::currentAdName() const {
    if (!m_Placement || m_AdIndex < 0 || m_AdIndex > 1) return {};
    return m_AdIndex == 0 ? m_Placement->data().adInterface0 : m_Placement->data().adInterface1;
}

std::string AdDisplayer::adPlacementID() const { return m_Placement ? m_Placement->data().id : ""; }

void AdDisplayer::Listen(const Ref<AdInterface>& adInterface) {
    // Takes itself off the old interface only if it is still the listener there, so another
    // request that has taken that place keeps it.
    if (m_AdInterface && m_AdInterface->adEventListener() == this) m_AdInterface->SetAdEventListener(nullptr);
    m_AdInterface = adInterface;
    if (adInterface) adInterface->SetAdEventListener(this);
}

// --- the end ---

void AdDisplayer::OnAdShowFailed() {
    // What the first ad earned stays earned if a second one fails.
    if (m_AdIndex < 1) m_IsShowSuccess = m_IsRewardSuccess = m_IsClickAd = false;
    TryCloseSelfPanel();
}

// Only marks the end, so calling it twice does no harm. Late events of the ad no longer reach the
// panel.
void AdDisplayer::TryCloseSelfPanel() {
    m_State = State::Over;
    Listen(nullptr);
}

void AdDisplayer::OnClose() {
    m_State = State::None;
    // A request that ran out of time skips the update in OnFrame, so the spinner and its tweens
    // are put away here.
    UpdateSpinner();
    Listen(nullptr);
    // The callback may ask for the next ad, which reuses this panel.
    const AdDisplayerBuilder request = std::exchange(m_Builder, {});
    const Ref<AdPlacement> placement = std::exchange(m_Placement, nullptr);
    if (const auto& callback = request.onAdShowResultCallback())
        ERunner::Run(callback, m_IsShowSuccess, m_IsRewardSuccess, m_IsClickAd, request.rewardID());
    // Uses the local copy, as m_Placement may already belong to a request that the callback made.
    if (placement) placement->RecordShowTime();
}

// --- reports; requests without a tag aren't reported ---

void AdDisplayer::LogTag(const std::string& what) const {
    if (m_Builder.adTag().empty()) return;
    // For the tag "AddMoves" this gives "AddMoves-request", then "AddMoves-0" for the first ad and
    // "AddMoves-1" for the second.
    ServicesAbove::Analysis().CustomEventWithAppsflyer(Define::AD_DISPLAY,
                                                       Format("{0}-{1}", m_Builder.adTag(), what));
}

void AdDisplayer::LogShow() const {
    if (m_Builder.adTag().empty()) return;
    ServicesAbove::Analysis().CustomEventDic(Define::TT_AD_SHOW, {{Define::TT_AD_POSITION, m_Builder.adTag()},
                                                                  {Define::TT_IS_AD_SUCCESS, "success"}});
}

} // namespace Tovin
