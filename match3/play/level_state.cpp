/*
 * Announces changes of the level's state as events, so that listeners needn't ask the level. The
 * states shown keep no data and leave the level they are handed untouched.
 */
#include "match3/play/level_state.h"

#include "framework/core/events/event_system.h"
#include "framework/ui/ui_mgr.h"
#include "match3/board/match3_event_id.h"

namespace Match3Engine {

using Tovin::EventSystem;

void LevelStateNone::Enter(Match3LevelMgr&) {}

void LevelStatePrepare::Enter(Match3LevelMgr&) { EventSystem::S->Send(Match3EventID::OnLevelPreparing); }
void LevelStatePrepare::Exit(Match3LevelMgr&) {
    EventSystem::S->Send(Match3EventID::OnLevelPreparingFinished);
}

void LevelStateTutorial::Enter(Match3LevelMgr&) {
    // LevelStatePlaying sends the same event, so a level that passes through both states announces
    // its start twice.
    EventSystem::S->Send(Match3EventID::OnLevelStart);
    Tovin::UIMgr::S->OpenTopPanel(Tovin::UIID::Match3TutorialPanel);
}

void LevelStatePlaying::Enter(Match3LevelMgr&) { EventSystem::S->Send(Match3EventID::OnLevelStart); }
void LevelStateWin::Enter(Match3LevelMgr&) { EventSystem::S->Send(Match3EventID::OnLevelSuccess); }
void LevelStateFailed::Enter(Match3LevelMgr&) { EventSystem::S->Send(Match3EventID::OnLevelFailed); }

} // namespace Match3Engine
