/*
 * Answers at each poll whether a routine has to wait longer, by asking the level's managers or
 * looking for effects in flight. WaitFor polls keepWaiting until it is false. Some conditions only
 * read the present state, while others fix something when they are constructed or add up time
 * between polls, so each wait needs a fresh object.
 */
#include "match3/play/board_waits.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/scene/scene_object.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/global_state_mgr.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/destruction/effects/animate_target_element.h"
#include "match3/destruction/effects/monkey_missile.h"
#include "match3/play/game_shell.h"
#include "match3/play/match3_level_mgr.h"

namespace Match3Engine {
namespace {

// No once the engine is gone or being destroyed, so these waits end with the board.
bool HaveAnyItem(bool (ElementItemController::*is)() const) {
    return Match3EngineMgr::S && !Match3EngineMgr::S->IsDestroying() &&
           Match3EngineMgr::S->Match3LevelMgr()->HaveAnyItem(is);
}

} // namespace

bool WaitWhileFall::keepWaiting() const { return HaveAnyItem(&ElementItemController::IsFalling); }
bool WaitWhileLocked::keepWaiting() const { return HaveAnyItem(&ElementItemController::IsLocked); }
bool WaitWhileHaveBomb::keepWaiting() const { return HaveAnyItem(&ElementItemController::IsBomb); }
bool WaitWhileFallBlocked::keepWaiting() const {
    return Match3EngineMgr::S->GlobalStateMgr()->IsFallBlocked();
}

// Collected once: effects that start later don't prolong the wait, and with none in flight it ends
// at once.
WaitWhileCollect::WaitWhileCollect() : items(Engine::FindComponents<AnimateTargetElement>()) {}
bool WaitWhileCollect::keepWaiting() const {
    return std::any_of(items.begin(), items.end(), [](const auto& item) { return bool(item); });
}

bool WaitWhileMonkeyMissileFlying::keepWaiting() const {
    return bool(Engine::FindComponent<MonkeyMissile>());
}

WaitPowerUmbrellaRelease::WaitPowerUmbrellaRelease()
    : m_HasPlayingPanel(GameShell::S->IsPlayingPanelOpen()) {}
bool WaitPowerUmbrellaRelease::keepWaiting() const {
    return !m_HasPlayingPanel || GameShell::S->IsShowingPowerUmbrella() ||
           GameShell::S->LaunchItemLightEffectCount() != 0;
}

bool WaitUntilStill::keepWaiting() {
    const auto level = Match3EngineMgr::S->Match3LevelMgr();
    const bool isStill =
        !level->HaveAnyItemLocked() && !level->HaveAnyItemFalling() && !level->IsLevelRegen();
    // One restless frame starts the count again. For 0.5 seconds at 0.25 a frame, 0.25 and 0.5
    // still wait and 0.75 ends it.
    m_StillTime = isStill ? m_StillTime + Engine::Clock::FrameTime() : 0;
    return m_StillTime <= m_Seconds;
}

} // namespace Match3Engine
