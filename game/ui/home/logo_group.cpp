/*
 * Looks up a sprite name in the language table, then the sprite itself, and changes the logo only
 * if both are found.
 */
#include "game/ui/home/logo_group.h"

#include "engine/scene/component_class.h"
#include "framework/tables/sheets/td_language_table.h"
#include "game/ui/ui_mgr_extend.h"

namespace Corvanta::Game {

static const Engine::RegisterComponent<LogoGroup> registeredLogoGroup;

void LogoGroup::SetLogo() {
    std::string name;
    if (!Tovin::TDLanguageTable::TryGet("LogoPanel_Logo", name)) return;
    if (const auto logo = Tovin::UIMgrExtend::FindLanguageSprite(name)) m_LogoTitle->SetSprite(logo);
}

} // namespace Corvanta::Game
