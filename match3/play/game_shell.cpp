/*
 * Stands in for a game when the board runs alone, and hands out the installed shell if there is
 * one. Callers get a usable shell either way.
 */
#include "match3/play/game_shell.h"

#include "engine/render/camera.h"
#include "engine/storage/settings.h"

namespace Match3Engine {
namespace {

std::shared_ptr<IGameShell> s_Installed;

} // namespace

int IGameShell::GetLevelId() const { return Engine::Settings::GetInt("Current_level_key", 1); }

void IGameShell::PlayEffectByBoostType(const Tovin::Ref<ElementItemController>&, BoostType,
                                       std::vector<Tovin::Run<>> actions) {
    // With no show to wait for, the actions run at once; dropping them would leave the skill
    // without its hit.
    for (const Tovin::Run<>& action : actions) action();
}

void IGameShell::SetCameraSize(float size) {
    if (const auto camera = Engine::Camera::Main()) camera->SetOrthographicSize(size);
}

void GameShell::Install(std::shared_ptr<IGameShell> shell) { s_Installed = std::move(shell); }

IGameShell& GameShell::Get() {
    static IGameShell nobody;
    return s_Installed ? *s_Installed : nobody;
}

} // namespace Match3Engine
