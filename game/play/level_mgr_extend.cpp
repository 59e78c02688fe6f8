#include "game/play/level_mgr_extend.h"

#include "engine/scene/scenes.h"
#include "framework/core/events/event_system.h"
#include "framework/core/log/log.h"
#include "framework/ui/ui_mgr.h"
#include "game/data/game_data_mgr.h"
#include "game/ui/ui_mgr_extend.h"
#include "match3/play/event_id.h"

namespace Corvanta::Game {

using Tovin::Bind;
using Tovin::EventSystem;
using Tovin::UIID;
using Tovin::UIMgr;

static constexpr const char* kScene = "Match3Engine";

int LevelMgrExtend::GetLevelId() const { return GameDataMgr::S->GetLevelInfoData().currentLevel; }

void LevelMgrExtend::StartLevel() {
    UIMgr::S->SetPanelVisible(UIID::MainGamePanel, false);
    UIMgr::S->ClosePanelAsUIID(UIID::TopPartPanel);
    LoadLevel();
    EventSystem::S->Send(EventID::OnStartLevel);
}

void LevelMgrExtend::LoadLevel() {
    m_IsSceneReady = false;
    if (Engine::Scenes::IsLoaded(kScene))
        Engine::Scenes::Unload(kScene, [this](bool) { LoadMatch3EngineScene(); });
    else LoadMatch3EngineScene();

    const Tovin::Run<> whenFull = Bind<&LevelMgrExtend::OnLoadingPanelFinish>(this);
    const Tovin::Delegate<bool()> isReady = Bind<&LevelMgrExtend::IsSceneReady>(this);
    UIMgr::S->OpenTopPanel(UIID::LoadingPanel, {}, {whenFull, isReady});
}

void LevelMgrExtend::LoadMatch3EngineScene() {
    Engine::Scenes::Load(kScene, [this](bool succeeded) { OnSceneLoaded(succeeded); });
}

void LevelMgrExtend::OnSceneLoaded(bool succeeded) {
    if (!succeeded) {
        Tovin::Log::e("Level {0} can't be loaded", GetLevelId());
        UIMgr::S->ClosePanelAsUIID(UIID::LoadingPanel);
        return Tovin::UIMgrExtend::S->UIBackHome();
    }
    UIMgr::S->OpenPanel(UIID::PlayingPanel);
    m_IsSceneReady = true;
    EventSystem::S->Send(EventID::OnUpdateLoadProgress, 0.5f, true);
}

void LevelMgrExtend::OnLoadingPanelFinish() {
    UIMgr::S->OpenTopPanel(UIID::GameStartShowPanel);
    EventSystem::S->Send(EventID::OnStartLevelWhenLoadingFinished);
}

} // namespace Corvanta::Game
