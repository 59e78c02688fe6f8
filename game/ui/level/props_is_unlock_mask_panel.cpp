#include "game/ui/level/props_is_unlock_mask_panel.h"

#include "framework/tables/sheets/td_language_table.h"

namespace Corvanta::Game {

static const Engine::RegisterComponent<PropsIsUnlockMaskPanel> registeredPropsIsUnlockMaskPanel;

void PropsIsUnlockMaskPanel::Init(int unlockLevel) {
    m_UnlockLevelText->SetText(Tovin::TDLanguageTable::GetFormat("UnlockLevelMask", unlockLevel));
}

} // namespace Corvanta::Game
