/*
 * Passes the board's questions and requests on to the game's singletons and keeps no state of its
 * own. Level numbers and the playing flag come from LevelMgrExtend, pass counts and props from
 * GameDataMgr, and effects go to EffectsMgr. What is asked of the level's screen itself goes
 * through Panel(), which looks it up anew each time, so that no reference to a closed panel is
 * held here.
 */
#include "game/play/level_shell.h"

#include "framework/ui/ui_mgr.h"
#include "game/data/game_data_mgr.h"
#include "game/game_services.h"
#include "game/play/effects_mgr.h"
#include "game/play/gameplay_mgr.h"
#include "game/play/level_mgr_extend.h"
#include "game/start/game_world_mgr.h"
#include "game/ui/playing/playing_panel.h"
#include "game/ui/ui_mgr_extend.h"

namespace Corvanta::Game {

// Nothing while it is closed, and once the game is on its way out.
static Tovin::Ref<PlayingPanel> Panel() {
    return Tovin::UIMgr::S ? Tovin::UIMgr::S->FindPanel<PlayingPanel>(Tovin::UIID::PlayingPanel) : nullptr;
}

// After a win LevelMgrExtend::GetLevelId() already names the next level, while the board still
// shows the old one. With level 12 just won, that would be 13, and this answers 12.
int LevelShell::GetLevelId() const { return LevelMgrExtend::S->GetPlayedLevelId(); }
int LevelShell::GetPassLevelCount(int level) const {
    return GameDataMgr::S->GetLevelInfoData().GetPassLevelCount(level);
}
bool LevelShell::IsPlayingMatch3() const { return LevelMgrExtend::S->IsPlayingMatch3(); }
void LevelShell::StartLevel() {
    if (GameplayMgr::S) GameplayMgr::S->StartLevel();
}
bool LevelShell::IsGuiding(int guide) const { return GameServices::IsGuiding(guide); }

void LevelShell::ReduceCountFromType(BoostType type, int count) {
    GameDataMgr::S->GetPropsDbData().ReduceCountFromType(type, count);
}
void LevelShell::PlayEffectByBoostType(const Tovin::Ref<Match3Engine::ElementItemController>& item,
                                       BoostType type, std::vector<Tovin::Run<>> actions) {
    EffectsMgr::S->PlayEffectByBoostType(item, type, std::move(actions));
}
void LevelShell::PlayFreeMoveEffects(Engine::Vec3 direction,
                                     const Tovin::Ref<Match3Engine::SquareController>& cell) {
    EffectsMgr::S->PlayFreeMoveEffects(direction, cell);
}

void LevelShell::SetCameraSize(float size) { GameWorldMgr::SetCameraSize(size); }

bool LevelShell::IsPlayingPanelOpen() const { return bool(Panel()); }
bool LevelShell::IsSettingBtnClick() const {
    const auto panel = Panel();
    // Without a panel the && stops before Settings() is reached, so a closed screen answers false.
    return panel && panel->Settings()->IsSettingBtnClick();
}
bool LevelShell::IsShowingPowerUmbrella() const {
    const auto panel = Panel();
    return panel && panel->Umbrella()->IsShowingPowerUmbrella();
}
int LevelShell::LaunchItemLightEffectCount() const {
    const auto panel = Panel();
    // A closed screen counts as one with no effects.
    return panel ? panel->Umbrella()->LaunchItemLightEffectCount() : 0;
}
Tovin::Ref<Tovin::SceneObject> LevelShell::TargetAnimationParent() const {
    const auto panel = Panel();
    return panel ? panel->TargetAnimationParent() : nullptr;
}
Engine::Vec3 LevelShell::GetPlayingPanelTargetUIPos(Match3Engine::ElementSubType kind, int subId) const {
    // The position on the screen has no depth, so z is filled with 0.
    return Engine::Vec3(Tovin::UIMgrExtend::S->GetPlayingPanelTargetUIPos(kind, subId), 0);
}

} // namespace Corvanta::Game
