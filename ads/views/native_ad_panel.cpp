/*
 * Opens a native ad from the panel's arguments, and makes the one object that native handlers
 * stand under.
 */
#include "ads/views/native_ad_panel.h"

#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "framework/ui/ui_mgr.h"

namespace Tovin {

static const Engine::RegisterComponent<NativeAdPanel> registeredNativeAdPanel;

void NativeAdPanel::OnPanelOpen(Args args) {
    if (args.Count() == 0) return CloseSelfPanel();
    if (!args[0].Is<std::string>()) return;
    // Loads unless told otherwise: a second argument that is missing or isn't a bool counts as
    // true.
    const bool isGiven = args.Count() > 1 && args[1].Is<bool>();
    m_NativeAdView->ShowAd(args.Get<std::string>(0), isGiven ? args.Get<bool>(1) : true);
}

void NativeAdHandlerPanel::Open() {
    if (adRoot) return;
    adRoot = SceneObject::Create("NativeAdHandler", UIMgr::S->uiRoot()->panelRoot()->Parent());
    adRoot->Add<Engine::RectTransform>();
    adRoot->SetLocalPosition({0, 0, 0});
    adRoot->SetLocalScale(1);
}

} // namespace Tovin
