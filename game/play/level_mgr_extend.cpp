/*
 * Takes the player into a level, through its end and back home. StartLevel loads the board's scene
 * behind the loading panel; OnSceneLoaded then opens the playing panel, or cancels if loading
 * failed. The board's events arrive in HandleEvent, where finished targets book the win at once
 * and the later success event just opens a result panel. GiveUp and CancelLevel both lead to
 * GoToHome, which unloads the scene. Two flags keep a load or an unload from being started twice,
 * and the scene callbacks clear them.
 */
#include "game/play/level_mgr_extend.h"

#include "engine/scene/scenes.h"
#include "framework/core/events/event_system.h"
#include "framework/core/log/log.h"
#include "framework/core/platform/services_above.h"
#include "framework/core/time/date_time.h"
#include "framework/ui/ui_mgr.h"
#include "game/data/game_data_mgr.h"
#include "game/game_services.h"
#include "game/play/temp_level_manager.h"
#include "game/ui/ui_mgr_extend.h"
#include "match3/board/levels/level_data.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/match3_event_id.h"
#include "match3/play/autoplay/auto_play_mgr.h"
#include "match3/play/event_id.h"
#include "match3/play/match3_input_mgr.h"
#include "match3/play/match3_level_mgr.h"
#include "match3/play/skills/prop_mgr.h"
#include "match3/play/targets/match3_target_mgr.h"

namespace Corvanta::Game {

using Match3Engine::LevelStateID;
using Match3Engine::Match3EngineMgr;
using Match3Engine::Match3EventID;
using Tovin::Bind;
using Tovin::EventSystem;
using Tovin::UIID;
using Tovin::UIMgr;
using Tovin::UIMgrExtend;

static constexpr const char* kScene = "Match3Engine";

void LevelMgrExtend::OnSingletonInit() {
    // One handler serves these four events and tells them apart by key.
    for (const auto event : {Match3EventID::OnAllTargetFinished, Match3EventID::OnLevelSuccess,
                             Match3EventID::OnLevelFailed, Match3EventID::OnShowTargetFinishedPanel}) {
        EventSystem::S->Register(event, Bind<&LevelMgrExtend::HandleEvent>(this));
    }
}

// --- the level ---

int LevelMgrExtend::GetLevelId() const { return GameDataMgr::S->GetLevelInfoData().currentLevel; }

int LevelMgrExtend::GetPlayedLevelId() const {
    // The board is asked first, and the saved current level answers only when there is no board.
    const auto level = GetLevelmanager();
    return level ? level->CurLevel() : GetLevelId();
}

std::shared_ptr<Match3Engine::LevelData> LevelMgrExtend::LoadDataNowWithOutOpenScene() {
    const int level = GetLevelId();
    // Kept as long as the level number is the same. A failed load leaves null behind, so the next
    // call tries again.
    if (LevelDatanow && LevelDatanow->level == level) return LevelDatanow;
    LevelDatanow = Match3Engine::Match3LevelMgr::LoadLevelData(level);
    if (!LevelDatanow) Tovin::Log::e("Level {0} is missing or damaged and can't be played", level);
    return LevelDatanow;
}

Tovin::Ref<Match3Engine::Match3LevelMgr> LevelMgrExtend::GetLevelmanager() const {
    // Empty while the engine's manager doesn't exist, as may be the case at home, so callers
    // outside a level have to check.
    return Match3EngineMgr::S ? Match3EngineMgr::S->Match3LevelMgr() : nullptr;
}

// --- into it ---

void LevelMgrExtend::StartLevel() {
    UIMgr::S->SetPanelVisible(UIID::MainGamePanel, false);
    UIMgr::S->ClosePanelAsUIID(UIID::TopPartPanel);
    LoadLevel();
    EventSystem::S->Send(EventID::OnStartLevel);
}

void LevelMgrExtend::LoadLevel() {
    // Tests and sets the flag in one step, so a second call during loading does nothing.
    // OnSceneLoaded clears it.
    if (std::exchange(m_IsLoadingScene, true)) return;
    // An earlier level's scene has the same name, so its unloading is asked for before the new
    // load.
    UnloadScene();
    LoadMatch3EngineScene();

    const Tovin::Run<> whenFull = Bind<&LevelMgrExtend::OnLoadingPanelFinish>(this);
    const Tovin::Delegate<bool()> isReady = Bind<&LevelMgrExtend::IsSceneReady>(this);
    UIMgr::S->OpenTopPanel(UIID::LoadingPanel, {}, {whenFull, isReady});
}

void LevelMgrExtend::UnloadScene() {
    // The order matters: the flag is set only when the scene is loaded and an unload really
    // follows. Set without one, it would have no callback to clear it and would block later
    // unloads.
    if (!Engine::Scenes::IsLoaded(kScene) || std::exchange(m_IsUnloadingScene, true)) return;
    Engine::Scenes::Unload(kScene, [this](bool) { m_IsUnloadingScene = false; });
}

void LevelMgrExtend::LoadMatch3EngineScene() {
    Engine::Scenes::Load(kScene, [this](bool succeeded) { OnSceneLoaded(succeeded); });
}

void LevelMgrExtend::OnSceneLoaded(bool succeeded) {
    // Cleared before the result is looked at, so a level can be tried again after a failure.
    m_IsLoadingScene = false;
    if (!succeeded) {
        Tovin::Log::e("Level {0} can't be loaded", GetLevelId());
        // Nothing will finish the loading now, so its panel is closed before the player is taken
        // home.
        UIMgr::S->ClosePanelAsUIID(UIID::LoadingPanel);
        return CancelLevel();
    }
    UIMgr::S->OpenPanel(UIID::PlayingPanel);
    EventSystem::S->Send(EventID::OnUpdateLoadProgress, 0.5f, true);
    TempLevelManager::ClearData();
}

void LevelMgrExtend::CancelLevel() {
    // Also called when a level's data can't be read and no scene was opened. GoToHome copes with
    // that, as it checks for a board and UnloadScene for a loaded scene.
    Match3Engine::PropMgr::S->ClearSelectPropData();
    GoToHome();
}

void LevelMgrExtend::OnLoadingPanelFinish() {
    UIMgr::S->OpenTopPanel(UIID::GameStartShowPanel);
    EventSystem::S->Send(EventID::OnStartLevelWhenLoadingFinished);
}

// --- in it ---

void LevelMgrExtend::AddMoveCountFromBuy(int deltaCount) {
    // Summed up over the level, because PassLevel needs the bought moves to work out how many were
    // used.
    m_AddedMoveCount += deltaCount;
    // Raised before the report below, so the purchase being made is counted in it.
    ++m_PurchaseCount;
    Match3EngineMgr::S->Match3InputMgr()->AddExtraMoveCount(deltaCount);
    EventSystem::S->Send(Match3EventID::OnMoveCountChanged, AddMoveCountType::Buying);

    const int level = GetLevelId();
    Tovin::ServicesAbove::Analysis().CustomEventDic(
        "AddMove", {{"LevelID", std::to_string(level)},
                    {"PurchaseCount", m_PurchaseCount},
                    {"TrialCount", GameDataMgr::S->GetLevelInfoData().GetPassLevelCount(level)},
                    {"Progress", Match3EngineMgr::S->Match3TargetMgr()->GetRemainTargetProgress()}});
}

// --- out of it ---

void LevelMgrExtend::HandleEvent(int key, Tovin::Args) {
    const auto level = GetLevelmanager();
    // The board goes on behind what the player opened after the last move. That no longer has anything to ask
    // or tell, and would else lie over the next window or still be there at home.
    UIMgr::S->ClosePanelsOf(Tovin::PanelRole::Errand);
    switch (static_cast<Match3EventID>(key)) {
        // The win is booked here and not at OnLevelSuccess, which comes later and just opens the
        // result panel.
        case Match3EventID::OnAllTargetFinished:
            // The board goes on for seconds, and then comes the bonus show. Who leaves meanwhile has won as
            // well. Only the bot, while it measures, stays in its level.
            if (level->CurPlayMode() != Match3Engine::PlayMode::AutoInstantly &&
                !Match3EngineMgr::S->AutoPlayMgr()->WillPlayAgain())
                PassLevel();
            return;
        case Match3EventID::OnShowTargetFinishedPanel:
            EventSystem::S->Send(EventID::OnOpenTargetFinishedTipPanel);
            level->SetGameState(LevelStateID::Prewin);
            return;
        case Match3EventID::OnLevelFailed:
            // In auto mode a failed level opens no panel.
            if (!level->IsAutoMode()) EndLevel(false);
            return;
        // Of the registered events OnLevelSuccess is the one left for this branch.
        default:
            EndLevel(true);
    }
}

void LevelMgrExtend::PassLevel() {
    const int level = GetLevelId();
    const auto input = Match3EngineMgr::S->Match3InputMgr();
    LevelInfoData& levels = GameDataMgr::S->GetLevelInfoData();
    // Moves used are those given plus those bought, less those left: 20 given, 5 bought and 3 left
    // make 22.
    const int steps =
        GetLevelmanager()->LevelData()->maxMoveCount + m_AddedMoveCount - input->LeftMoveCount();
    Tovin::IDataAnalysis& analysis = Tovin::ServicesAbove::Analysis();
    // Reported before levels.PassLevel() changes the progress, so the number and tries belong to
    // the level just won.
    analysis.CustomEventDic("LevelPass", {{"LevelID", std::to_string(level)},
                                          {"Steps", steps},
                                          {"TrialCount", levels.GetPassLevelCount(level)}});
    if (level == 20) {
        const auto played = Tovin::DateTime::Now() - GameDataMgr::S->GetPlayerInfoData().GetFirstLoginTime();
        // Whole days since the first login, rounded down: 2 days and 23 hours are sent as 2.
        analysis.CustomEventDic("LevelPass20",
                                {{"LoginDay", std::chrono::floor<std::chrono::days>(played).count()}});
    }
    levels.PassLevel();
    GameDataMgr::S->Save(); // whatever happens to the game before the next minute is over
}

void LevelMgrExtend::EndLevel(bool isPassLevel) {
    // A lost level gets the game-over panel. A won one gets the cash reward where cashing out is
    // active, else the plain success panel.
    if (!isPassLevel) UIMgr::S->OpenTopPanel(UIID::GameOverNoLimitsPanel);
    else if (GameServices::IsCashOutActive())
        UIMgr::S->OpenTopPanel(UIID::RewardCashPanel, {}, {RewardCashType::Level});
    else UIMgr::S->OpenTopPanel(UIID::GameSuccessPanel, {}, {true});
}

void LevelMgrExtend::ReportLevelEnd(const char* endType) const {
    Tovin::ServicesAbove::Analysis().CustomEventDic(
        "LevelEnd", {{"LevelID", std::to_string(GetLevelId())}, {"EndType", endType}});
}

bool LevelMgrExtend::GiveUp() {
    const auto board = Match3EngineMgr::S;
    // Once the targets are finished PassLevel may have booked the win already, so leaving then
    // isn't reported as quitting. Without a board the level counts as lost.
    const bool isLost = !board || !board->Match3TargetMgr()->IsAllTargetFinished();
    if (isLost) ReportLevelEnd("manual_quit");
    GoToHome();
    return isLost;
}

void LevelMgrExtend::GoToHome() {
    UIMgrExtend::S->UIBackHome();
    for (const UIID panel :
         {UIID::Match3TutorialPanel, UIID::PlayingPanel, UIID::MyGuidePanelTwoHighlightTarget}) {
        UIMgrExtend::S->TryClosePanel(panel);
    }
    // Done before the scene is unloaded, while the board is still there to take the new state.
    if (const auto level = GetLevelmanager()) level->SetGameState(LevelStateID::None);
    // Else it would go on behind the home screen.
    UnloadScene();
}

} // namespace Corvanta::Game
