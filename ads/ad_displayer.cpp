#include "ads/ad_displayer.h"

#include "ads/ads_analysis_mgr.h"
#include "ads/ads_mgr.h"
#include "engine/flow/tweens.h"
#include "engine/scene/scene_object.h"
#include "engine/storage/settings.h"
#include "framework/core/log/e_runner.h"
#include "framework/core/text/helper_text.h"
#include "framework/core/time/timer.h"
#include "framework/ui/ui_mgr.h"

namespace Tovin {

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

AdPlacement::DataPtr AdDisplayerBuilder::placementData() const {
    return m_PlacementID.empty() ? nullptr : TDAdPlacementTable::GetData(m_PlacementID);
}

void AdDisplayerBuilder::Show(const std::string& tag) {
    const auto data = placementData();
    if (!data || data->adInterface0.empty()) return Log::e("Invalid First AD PlacementID.");
    m_AdTag = tag;
    if (const auto first = AdsMgr::S->GetAdInterfaceByPlacementID(m_PlacementID)) first->SetAdSceneId(tag);
    UIMgr::S->OpenTopPanel(SDKUI::AdDisplayer, {}, {*this});
}

// --- from the request to the first ad ---

void AdDisplayer::OnOpen() {
    m_LoadingRoot->SetActive(false);
    m_MaskImg->SetEnabled(false);
}

void AdDisplayer::OnPanelOpen(Args args) {
    m_Builder = {};
    m_Placement.Reset();
    m_AdIndex = -1;
    m_IsShowSuccess = m_IsRewardSuccess = m_IsClickAd = m_IsFinish = m_IsAdOpen = false;
    if (args.Count() == 0 || !args[0].Is<AdDisplayerBuilder>()) return OnAdShowFailed();
    m_Builder = args.Get<AdDisplayerBuilder>(0);
    Begin();
}

void AdDisplayer::Begin() {
    constexpr float kLongestSeconds = 60;

    if (!m_Builder.forceShow() && AdsMgr::S->isNoAdsMode()) {
        m_IsShowSuccess = m_IsRewardSuccess = m_IsFinish = true;
        return;
    }
    const auto data = m_Builder.placementData();
    m_Placement = data ? AdsMgr::S->GetAdPlacement(data->id) : nullptr;
    if (!m_Placement) return OnAdShowFailed();
    if (!m_Placement->data().isEnable) {
        m_IsShowSuccess = m_IsRewardSuccess = m_Placement->data().rewardWhenDisable;
        m_IsFinish = true;
        return;
    }
    if (!m_Placement->IsTimeShowAble()) {
        ServicesAbove::Analysis().CustomEvent("c_ads_in_cd", m_Builder.adTag());
        m_IsFinish = true;
        return;
    }
    LogTag("request");
    if (!m_Builder.adTag().empty())
        ServicesAbove::Analysis().CustomEventDic("ad_button_click", {{"ad_position", m_Builder.adTag()}});
    m_AdIndex = 0;
    Timer::S->Cancel(m_ErrorTimer);
    m_ErrorTimer = Timer::S->Post2Really(Bind<&AdDisplayer::OnTimeIsUp>(this), kLongestSeconds);
    ShowAD();
}

void AdDisplayer::ShowAD() {
    // Other units of the slot go on loading while an ad is open.
    if (m_IsAdOpen || ((m_IsFinish || m_IsShowSuccess) && m_AdIndex <= 0)) return;
    Listen(nullptr);
    if (m_AdIndex > 1) {
        OnAdShowFailed();
        LogTag("failed");
        return LogShow("failed");
    }
    const std::string name = currentAdName();
    if (name.empty() || !ShowFullAd(name)) OnAdShowFailed();
}

bool AdDisplayer::ShowFullAd(const std::string& interfaceName) {
    const Ref<AdInterface> adInterface = AdsMgr::S->GetAdInterface(interfaceName);
    if (!adInterface) {
        Log::e("Not Find ADInterface:" + interfaceName);
        return false;
    }
    if (!adInterface->isAdReady()) {
        if (m_Placement->data().maxWaitTime < 1) return false;
        // Another request shows its ad or waits for it, and must hear how that ends.
        if (adInterface->adEventListener()) return false;
        WaitAdLoading();
        Listen(adInterface);
        adInterface->PreLoadAd();
        return true;
    }

    if (adInterface->adType() == AdType::Interstitial) {
        if (m_AdIndex <= 0) m_IsRewardSuccess = true;
        AdsAnalysisMgr::S->AddInterShowCount();
    }
    if (!adInterface->ShowAd(m_Builder.rewardID())) return false;
    AdsMgr::S->SetAdPause(true);
    adInterface->SetAdTag(m_Builder.adTag());
    m_IsShowSuccess = m_IsAdOpen = true;
    LogTag(std::to_string(m_AdIndex));
    LogShow("success");
    Listen(adInterface);
    adInterface->SetAdSceneId(m_Builder.adTag());
    m_Placement->RecordShowTime();
    return true;
}

// --- waiting for an ad ---

void AdDisplayer::WaitAdLoading() {
    if (m_WaitTimer > 0) return;
    m_WaitTimer = Timer::S->Post2Really(Bind<&AdDisplayer::OnWaitEnd>(this),
                                        static_cast<float>(m_Placement->data().maxWaitTime));
    if (m_LoadingRoot->IsActiveSelf()) return;
    m_LoadingRoot->SetActive(true);
    Engine::Tweens::Rotate(m_LoadingRoot, {0, 0, -360}, 5)
        .SetRelative()
        .SetEase(Engine::Ease::Linear)
        .SetLoops(Engine::Tween::kEndless)
        .SetUnscaled();
}

void AdDisplayer::CancelWaitAdLoading() {
    Timer::S->Cancel(std::exchange(m_WaitTimer, -1));
    Engine::Tweens::KillAll(m_LoadingRoot);
    m_LoadingRoot->SetActive(false);
}

void AdDisplayer::OnWaitEnd(int) {
    m_WaitTimer = -1;
    ShowAD();
}

// Interstitials may take no longer than this in all. A video that the player watches goes on.
void AdDisplayer::OnTimeIsUp(int) {
    m_ErrorTimer = -1;
    const bool isInterstitial = currentAdName().starts_with("Inter");
    const bool isWatched =
        m_IsAdOpen && (m_IsRewardSuccess || (m_AdInterface && m_AdInterface->isOnScreen()));
    if (!isInterstitial && isWatched) return;
    if (m_IsAdOpen && m_AdInterface && !m_AdInterface->isOnScreen()) m_AdInterface->GiveUpOnAd();
    OnAdShowFailed();
}

// --- what the ad tells ---

void AdDisplayer::OnAdLoadEvent() {
    CancelWaitAdLoading();
    ShowAD();
}
void AdDisplayer::OnAdLoadFailedEvent() {
    CancelWaitAdLoading();
    ShowAD();
}

void AdDisplayer::OnAdRewardEvent() {
    m_IsRewardSuccess = true;
    CancelWaitAdLoading();
    AdsAnalysisMgr::S->AddRewardShowCount();
}

void AdDisplayer::OnAdCloseEvent() {
    m_IsAdOpen = false;
    m_MaskImg->SetEnabled(true);
    ++m_AdIndex;
    if (IsSecondAdDue()) {
        Timer::S->Cancel(std::exchange(m_WaitTimer, -1));
        m_IsFinish = false;
        ShowAD();
    } else {
        CancelWaitAdLoading();
        TryCloseSelfPanel();
    }
    m_Placement->RecordShowTime();
}

// An open ad lies above this panel. When a finger reaches it, the ad is gone and its service forgot to say
// so.
void AdDisplayer::OnPointerClick(const Engine::PointerEvent&) {
    if (!m_IsAdOpen || !m_AdInterface || !m_AdInterface->isOnScreen()) return;
    m_AdInterface->GiveUpOnAd();
    OnAdCloseEvent();
}

bool AdDisplayer::IsSecondAdDue() const {
    if (m_AdIndex > 1 || !AdsMgr::S->GetAdInterface(currentAdName())) return false;
    const std::string attribution = Engine::Settings::GetText("AppsFlyerAttrNew");
    return Helper::LowerCase(Helper::Trim(attribution)) == "non-organic" &&
           AdsAnalysisMgr::S->IsSecInterAvaliable();
}

std::string AdDisplayer::currentAdName() const {
    if (!m_Placement || m_AdIndex < 0 || m_AdIndex > 1) return {};
    return m_AdIndex == 0 ? m_Placement->data().adInterface0 : m_Placement->data().adInterface1;
}

std::string AdDisplayer::adPlacementID() const { return m_Placement ? m_Placement->data().id : ""; }

void AdDisplayer::Listen(const Ref<AdInterface>& adInterface) {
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

void AdDisplayer::TryCloseSelfPanel() {
    if (std::exchange(m_IsFinish, true)) return;
    Listen(nullptr);
}

void AdDisplayer::OnFrame() {
    if (std::exchange(m_IsFinish, false)) CloseSelfPanel();
}

void AdDisplayer::OnClose() {
    Timer::S->Cancel(std::exchange(m_ErrorTimer, -1));
    CancelWaitAdLoading();
    Listen(nullptr);
    // The callback may ask for the next ad, which reuses this panel.
    const AdDisplayerBuilder request = std::exchange(m_Builder, {});
    const Ref<AdPlacement> placement = std::exchange(m_Placement, nullptr);
    if (const auto& callback = request.onAdShowResultCallback())
        ERunner::Run(callback, m_IsShowSuccess, m_IsRewardSuccess, m_IsClickAd, request.rewardID());
    if (placement) placement->RecordShowTime();
}

// --- reports; requests without a tag aren't reported ---

void AdDisplayer::LogTag(const std::string& what) const {
    if (m_Builder.adTag().empty()) return;
    ServicesAbove::Analysis().CustomEventWithAppsflyer("ShowAD", Format("{0}-{1}", m_Builder.adTag(), what));
}

void AdDisplayer::LogShow(const char* success) const {
    if (m_Builder.adTag().empty()) return;
    ServicesAbove::Analysis().CustomEventDic("ad_show",
                                             {{"ad_position", m_Builder.adTag()}, {"is_success", success}});
}

} // namespace Tovin
