#include "game/ui/level/target_finished_tip_panel.h"

#include "engine/scene/routine.h"
#include "engine/scene/scene_object.h"
#include "game/play/level_mgr_extend.h"
#include "match3/destruction/match3_audio_mgr.h"
#include "match3/play/event_id.h"
#include "match3/play/match3_level_mgr.h"

namespace Corvanta::Game {

static const Engine::RegisterComponent<TargetFinishedTipPanel> registeredTargetFinishedTipPanel;

void TargetFinishedTipPanel::OnOpen() {
    Match3Engine::Match3AudioMgr::S->PlaySound(Match3Engine::Match3AudioEnum::Sound_TargetFinished);
    SendEvent(EventID::OnOpenTargetFinishedTipPanel);
    OpenDependPanel(Tovin::EngineUI::MaskPanel, -1);
    StartRoutine(CloseSelfWithDelay(3));
}

Engine::Routine TargetFinishedTipPanel::CloseSelfWithDelay(float delay) {
    co_await Engine::Seconds(delay);
    // The level may have been left meanwhile.
    if (const auto level = LevelMgrExtend::S->GetLevelmanager())
        level->SetGameState(Match3Engine::LevelStateID::Prewin);
    CloseSelfPanel();
}

} // namespace Corvanta::Game
