/*
 * Turns the place of a scene object into a banner's place in dp, and gives the object's rectangle
 * the banner's size in return. ShowAd first settles which interface serves the placement, then
 * asks AdsMgr to show it; from then on the frame update moves it, if its position is dynamic. The
 * showing flag keeps a second ShowAd from asking again and lets a load that ends after HideAd pass
 * without effect.
 */
#include "ads/views/ad_banner_view.h"

#include <cmath>

#include "ads/ads_mgr.h"
#include "engine/render/renderer.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "framework/core/platform/custom_extensions_services.h"
#include "framework/ui/ui_mgr.h"

namespace Tovin {

using Engine::Vec2;

static const Engine::RegisterComponent<AdBannerView> registeredAdBannerView;

void AdBannerView::OnEnabled() {
    if (m_AutoShowOnEnable) ShowAd();
}

void AdBannerView::ShowAd(const std::string& placementID) {
    const std::string name = placementID.empty() ? m_AdPlacementName : placementID;
    if (name.empty()) return;
    // Has to come before the binding, which lets go of the old interface and with it the way to
    // hide the old banner. It also clears the showing flag, so the new placement gets past the
    // check below.
    if (name != m_AdPlacementName) HideAd();
    BindAdInterface(name);
    if (!m_AdInterface || m_IsShowingAd) return;
    m_IsShowingAd = true;
    const Vec2 place = GetBannerDPPosition();
    AdsMgr::S->ShowBannerAd(m_AdPlacementName, m_AdSize, AdPosition::CustomDefine, static_cast<int>(place.x),
                            static_cast<int>(place.y));
    SyncViewSize();
}

void AdBannerView::HideAd() {
    m_IsShowingAd = false;
    if (m_AdInterface) m_AdInterface->HideAd();
}

void AdBannerView::BindAdInterface(const std::string& placementID) {
    // A placement that found no interface is looked up again on the next call.
    if (placementID == m_AdPlacementName && m_AdInterface) return;
    if (m_AdInterface) m_AdInterface->SetAdEventListener(nullptr);
    m_AdInterface.Reset();
    m_AdPlacementName = placementID;
    const auto placement = TDAdPlacementTable::GetData(placementID);
    if (!placement || placement->adInterface0.empty()) return;
    m_AdInterface = AdsMgr::S->GetAdInterface(placement->adInterface0);
    if (m_AdInterface) m_AdInterface->SetAdEventListener(this);
}

// --- place and size ---

Vec2 AdBannerView::GetBannerDPPosition() const {
    const SceneObject& centre = m_CenterRoot ? *m_CenterRoot : Node();
    const Vec2 onScreen = Engine::ToScreen(centre.Position(), UIMgr::S->uiRoot()->uiCamera());
    // Screen points count from the bottom, the banner's from the top: on a screen 1334 high, 1000
    // becomes 334.
    const Vec2 fromTop(onScreen.x, Engine::Renderer::ScreenSize().y - onScreen.y);
    // The banner is placed by its corner, so half its size comes off: a middle at 180 dp and a
    // width of 300 give 30.
    return Vec2(CustomExtensions::Pixel2DP(fromTop.x), CustomExtensions::Pixel2DP(fromTop.y)) -
           Vec2(m_AdSize.width, m_AdSize.height) * 0.5f;
}

void AdBannerView::SyncAdPosition() {
    if (!m_IsDynamicPosition || !m_IsShowingAd || !m_AdInterface) return;
    const Vec2 place = GetBannerDPPosition();
    AdsMgr::S->SetBannerPosition(m_AdPlacementName, AdPosition::CustomDefine, static_cast<int>(place.x),
                                 static_cast<int>(place.y));
}

void AdBannerView::OnAdLoadEvent() {
    if (m_IsShowingAd) SyncViewSize();
}

void AdBannerView::SyncViewSize() {
    const auto camera = UIMgr::S->uiRoot()->uiCamera();
    if (!Node().Rect() || !camera) return;
    const auto half = [](int dp) { return CustomExtensions::DP2Pixel(static_cast<float>(dp / 2)); };
    const Vec2 middle = Engine::ToScreen(Node().Position(), camera);
    // The corner is measured from the rectangle's own origin, so twice its distance is the full
    // size: (-150, 125) gives 300 by 250.
    const auto corner = Engine::FromScreen(
        *Node().Rect(), middle + Vec2(-half(m_AdSize.width), half(m_AdSize.height)), camera);
    if (corner) Node().Rect()->SetSize({2 * std::abs(corner->x), 2 * std::abs(corner->y)});
}

} // namespace Tovin
