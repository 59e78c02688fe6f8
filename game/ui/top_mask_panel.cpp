#include "game/ui/top_mask_panel.h"

#include "engine/scene/scene_object.h"
#include "framework/ui/ui_mgr.h"
#include "game/helpers/game_extensions.h"

namespace Corvanta::Game {

static const Engine::RegisterComponent<TopMaskPanel> registeredTopMaskPanel;

void TopMaskPanel::OnPanelOpen(Tovin::Args args) {
    if (args.Count() > 0) m_CloseDelayTime = args.Get<float>(0);
    GameExtensions::CallWithDelay(Tovin::Ref<Tovin::Component>(this),
                                  Tovin::Bind<&TopMaskPanel::Finish>(this), m_CloseDelayTime);
}

void TopMaskPanel::Finish() {
    CloseSelfPanel();
    Tovin::UIMgr::S->ResetCurrentSelectedObj();
}

} // namespace Corvanta::Game
