#include "game/ui/panel_root.h"

namespace Corvanta::Game {

static const Engine::RegisterComponent<PanelRoot> registeredPanelRoot;

void PanelRoot::OnWake() {
    for (const auto& background : m_ObjMaskBg) background->SetActive(false);
}

} // namespace Corvanta::Game
