/*
 * Shows an ad at a place given in the screen's units and tries again while there is none.
 * BindAdInterface has to come first, since showing, moving and hiding do nothing without an
 * interface. ShowAd hands over the converted place and tries at once; if that fails, a timer
 * repeats the same TryShow until it succeeds or the count is used up. HideAd and the end of the
 * component both stop that timer.
 */
#include "ads/views/ad_mix_view_view.h"

#include "ads/ads_mgr.h"
#include "engine/render/renderer.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "framework/core/events/event_system.h"
#include "framework/core/platform/custom_extensions_services.h"
#include "framework/core/time/timer.h"
#include "framework/ui/ui_mgr.h"

namespace Tovin {

static const Engine::RegisterComponent<AdMixViewView> registeredAdMixViewView;

void AdMixViewView::BindAdInterface(const std::string& placementID) {
    m_AdPlacementName = placementID;
    m_AdPlacement = AdsMgr::S->GetAdPlacement(placementID);
    m_AdInterface.Reset();
    if (!placementID.empty())
        m_AdInterface = AdsMgr::S->GetAdInterfaceByPlacementID(placementID).As<AdMixAdInterface>();
    if (m_AdInterface) m_AdInterface->SetAdSceneId(placementID);
    ShowBackground(false);
}

void AdMixViewView::SetRetryParams(int duration, int count) {
    m_RetryDuration = duration;
    m_RetryCount = count;
}

void AdMixViewView::OnGone() {
    // The timer service may be gone before this component when the game ends.
    if (Timer::S) CancelRetry();
    if (m_IsShowingAd && m_AdInterface) m_AdInterface->HideAd();
}

// --- place ---

void AdMixViewView::Place(int x, int y, int position) {
    const auto toDp = [](int pixels) {
        return static_cast<int>(CustomExtensions::Pixel2DP(static_cast<float>(pixels)));
    };
    m_AdInterface->SetAdMixPos(position);
    m_AdInterface->SetAdCustomGrid({toDp(x), toDp(AppropDifferScreenY(y))});
}

// To pixels. On long screens the panels begin below the camera.
int AdMixViewView::AppropDifferScreenY(int y) const {
    constexpr float kLongScreen = 2;
    const Engine::Vec2 screen = Engine::Renderer::ScreenSize();
    const auto root = UIMgr::S->uiRoot();
    if (screen.y / screen.x > kLongScreen) {
        const Engine::RectTransform& rect = *root->panelRoot()->Rect();
        // Takes off how far the top edge of the panels lies from its anchor. With a pivot of 0.5,
        // a position of -40 and a size delta of -80 that is -80, so y grows by 80.
        y -= static_cast<int>(rect.AnchoredPosition().y + (1 - rect.Pivot().y) * rect.SizeDelta().y);
    }
    const auto scaler = root->rootCanvas()->Node().Get<Engine::CanvasScaler>();
    // The width alone sets the scale: at a reference width of 750 and a screen 1080 wide, 100
    // becomes 144.
    return static_cast<int>(static_cast<float>(y) * screen.x / scaler->ReferenceResolution().x);
}

void AdMixViewView::SetMixViewAdPosY(int x, int y, int position) {
    if (!m_AdInterface) return;
    Place(x, y, position);
    m_AdInterface->SyncAdPosition();
}

// --- showing ---

void AdMixViewView::ShowAd(int x, int y, int position) {
    if (!m_AdInterface) return;
    Place(x, y, position);
    DoShowAd();
}

void AdMixViewView::DoShowAd() {
    // A timer left from an earlier call would run on beside the new one, with its id lost.
    CancelRetry();
    ShowBackground(true);
    // With a duration and a count of 2, the tries come at once, after 2 seconds and after 4.
    if (!TryShow() && m_RetryDuration > 0 && m_RetryCount > 0)
        m_RetryTimer = Timer::S->Post2Scale(Bind<&AdMixViewView::OnRetry>(this),
                                            static_cast<float>(m_RetryDuration), m_RetryCount);
}

bool AdMixViewView::TryShow() {
    if (!m_AdInterface->ShowAd("")) return false;
    m_IsShowingAd = true;
    EventSystem::S->Send(SDKEventID::OnMixViewViewShowed);
    // Recorded only for an ad that really showed, so failed tries don't count as a showing.
    if (m_AdPlacement) m_AdPlacement->RecordShowTime();
    return true;
}

void AdMixViewView::OnRetry(int) {
    if (TryShow()) CancelRetry();
}

// The id is back at -1 before the timer is cancelled, so no later call cancels the same one twice.
void AdMixViewView::CancelRetry() { Timer::S->Cancel(std::exchange(m_RetryTimer, -1)); }

void AdMixViewView::HideAd() {
    if (!m_AdInterface) return;
    CancelRetry();
    m_IsShowingAd = false;
    m_AdInterface->HideAd();
    ShowBackground(false);
}

void AdMixViewView::ShowBackground(bool isShown) {
    if (m_ObjViewbg) m_ObjViewbg->SetActive(isShown);
}

} // namespace Tovin
