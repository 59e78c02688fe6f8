/*
 * Turns the coming and going of most level states into events, so that listeners do the work and
 * the states keep no data of their own. Only None acts on the level directly, by stopping its
 * routines, and Tutorial also opens a panel.
 */
#include "match3/play/states/level_state.h"

#include "framework/core/events/event_system.h"
#include "framework/ui/ui_mgr.h"
#include "match3/board/match3_event_id.h"
#include "match3/play/match3_level_mgr.h"
#include "match3/play/tutorial/match3_tutorial_panel.h"

namespace Match3Engine {

using Tovin::EventSystem;
using Tovin::UIID;
using Tovin::UIMgr;

void LevelStateNone::Enter(Match3LevelMgr& owner) { owner.StopLevelRoutines(); }

void LevelStatePrepare::Enter(Match3LevelMgr&) { EventSystem::S->Send(Match3EventID::OnLevelPreparing); }
void LevelStatePrepare::Exit(Match3LevelMgr&) {
    // Sent on leaving, whichever state comes next.
    EventSystem::S->Send(Match3EventID::OnLevelPreparingFinished);
}

void LevelStateTutorial::Enter(Match3LevelMgr&) {
    EventSystem::S->Send(Match3EventID::OnLevelStart);
    UIMgr::S->OpenTopPanel(UIID::Match3TutorialPanel);
    // Without its panel there is no tutorial, but the level begins all the same.
    if (!UIMgr::S->FindPanel(UIID::Match3TutorialPanel)) Match3TutorialPanel::LetLevelBegin();
}

// Tutorial sends this event too, and Regen leads back to Playing, so a listener must bear hearing
// it more than once in a level.
void LevelStatePlaying::Enter(Match3LevelMgr&) { EventSystem::S->Send(Match3EventID::OnLevelStart); }
void LevelStateWin::Enter(Match3LevelMgr&) { EventSystem::S->Send(Match3EventID::OnLevelSuccess); }
void LevelStateFailed::Enter(Match3LevelMgr&) { EventSystem::S->Send(Match3EventID::OnLevelFailed); }

} // namespace Match3Engine
