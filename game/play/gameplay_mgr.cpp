/*
 * Prepares the game over several frames and then drives it. InitGameplay installs the level shell
 * and starts Load, which does a step, reports progress and waits a frame, until FinishLoad sets
 * m_IsInitFinished. OnFrame holds the world back until the loading bar, this preparation and the
 * asset preloaders are done, then inits it once and updates it from the next frame on. StartLevel
 * makes sure that a level's data can be read before LevelMgrExtend opens it, and the event
 * handlers react to pauses, lost focus, a new date and ads.
 */
#include "game/play/gameplay_mgr.h"

#include "engine/render/particle_system.h"
#include "engine/scene/scene_object.h"
#include "engine/storage/settings.h"
#include "framework/core/events/event_system.h"
#include "framework/core/log/log.h"
#include "framework/core/platform/services_above.h"
#include "framework/resources/audio/audio_mgr.h"
#include "framework/tables/remote_config_mgr.h"
#include "framework/tables/sheets/td_map_config_table.h"
#include "game/cash_missions.h"
#include "game/data/game_data_mgr.h"
#include "game/game_services.h"
#include "game/play/level_mgr_extend.h"
#include "game/play/level_shell.h"
#include "game/start/asset_preloader_mgr.h"
#include "game/start/game_world_mgr.h"
#include "game/start/home_preloader.h"
#include "game/time/offline_reward_mgr.h"
#include "game/time/time_update_mgr.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/destruction/match3_audio_mgr.h"
#include "match3/play/event_id.h"

namespace Corvanta::Game {

using Engine::NextFrame;
using Match3Engine::Match3AudioMgr;
using Tovin::Bind;
using Tovin::EngineEventID;
using Tovin::EventSystem;
using Tovin::SDKEventID;

// --- the start ---

void GameplayMgr::InitGameplay() {
    // Installed before loading begins, and taken out again in OnGone.
    Match3Engine::GameShell::Install(std::make_shared<LevelShell>());
    EventSystem::S->Register(SDKEventID::OnAdECPM, Bind<&GameplayMgr::OnAdECPM>(this));
    GameServices::MarkInstallNonOrganic();
    EventSystem::S->Send(SDKEventID::OnIsControlChanged);
    StartLoad();
}

static void TellProgress(float progress) { EventSystem::S->Send(EventID::OnUpdateLoadProgress, progress); }

Engine::Routine GameplayMgr::Load() {
    AssetPreloaderMgr::S->Init();
    AssetPreloaderMgr::S->AddAssetPreloader(HomePreloader::S.Get());
    TellProgress(0.2f);
    // Gives the frame back, so the new progress can be drawn before the next step blocks the
    // thread.
    co_await NextFrame();
    Match3Engine::Match3EngineMgr::LoadConfig();
    TellProgress(0.4f);
    co_await NextFrame();
    GameWorldMgr::S->LoadMgr();
    TellProgress(0.6f);
    co_await NextFrame();
    LoadMgr2();
    TellProgress(0.8f);
    co_await NextFrame();
    FinishLoad();
}

void GameplayMgr::LoadMgr2() {
    GameWorldMgr::S->LoadMgr2();
    Tovin::AudioMgr::S->OnSingletonInit();
    Match3AudioMgr::S->Init();
    Match3AudioMgr::S->LoadObjects();
    EventSystem::S->Register(EngineEventID::OnApplicationPauseChange,
                             Bind<&GameplayMgr::OnGamePauseChange>(this));
    EventSystem::S->Register(EngineEventID::OnApplicationFocusChange,
                             Bind<&GameplayMgr::OnGameFocusChange>(this));
    EventSystem::S->Register(EngineEventID::OnDateUpdate, Bind<&GameplayMgr::OnDateUpdate>(this));
    GameServices::StartGuide();
}

void GameplayMgr::FinishLoad() {
    Tovin::RemoteConfigMgr::S->StartChecker({});
    // Set before the last progress event goes out, so whoever hears it already finds
    // IsInitFinished true.
    m_IsInitFinished = true;
    EventSystem::S->Send(EventID::OnUpdateLoadProgress, 1.0f, true);

    PlayerInfoData& player = GameDataMgr::S->GetPlayerInfoData();
    player.SetFirstLoginTime();
    // Covers a day that changed while the game was closed. OnDateUpdate does the same for one that
    // changes while it runs.
    if (OfflineRewardMgr::S->IsNewDay()) player.SetPlayAdCount(0);
}

void GameplayMgr::OnFrame() {
    // Until LoadingEnd is called neither the world nor the match audio is updated.
    if (!m_IsLoadingBarFinished) return;
    if (m_IsGameStart) {
        GameWorldMgr::S->Update();
    } else if (m_IsInitFinished && AssetPreloaderMgr::S->IsPreloaderDone()) {
        // From the next frame on the first branch is taken, so Init runs once and the first Update
        // follows a frame later.
        m_IsGameStart = true;
        GameWorldMgr::S->Init();
        HomePreloader::S->LetGo();
    }
    Match3AudioMgr::S->OnUpdate();
}

void GameplayMgr::OnGone() {
    Match3AudioMgr::S->Destroy();
    Match3Engine::GameShell::Install({});
}

// --- what the game hears ---

void GameplayMgr::OnGamePauseChange(int, Tovin::Args args) {
    if (args.Get<bool>(0)) TimeUpdateMgr::S->Pause();
    else TimeUpdateMgr::S->Resume();
}

void GameplayMgr::OnGameFocusChange(int, Tovin::Args args) {
    // Saved when the focus is lost, as the system may end an app in the background without another
    // call.
    if (!args.Get<bool>(0)) GameDataMgr::S->Save();
}

void GameplayMgr::OnDateUpdate(int, Tovin::Args) { GameDataMgr::S->GetPlayerInfoData().SetPlayAdCount(0); }

void GameplayMgr::OnAdECPM(int, Tovin::Args args) {
    CashMissions::Complete("10006");
    // The event may come without a value, and then the second mission is left as it is.
    if (args.Count() > 0) CashMissions::Complete("10007", args.Get<float>(0));
}

// --- levels and maps ---

bool GameplayMgr::StartLevel() {
    // Only reported to the caller: having no lives doesn't stop the start below.
    const bool canPlay = GameDataMgr::S->GetLifeInfoData().CanContinueLevel();
    const int level = LevelMgrExtend::S->GetLevelId();
    // Found out here, it costs the player nothing.
    if (!LevelMgrExtend::S->LoadDataNowWithOutOpenScene()) {
        // Nothing has been opened or counted yet, so going home is enough to undo the attempt.
        LevelMgrExtend::S->CancelLevel();
        return canPlay;
    }
    // The board looks here for the level to build.
    Engine::Settings::SetInt("Current_level_key", level);
    LevelMgrExtend::S->ResetMoveCount();
    LevelMgrExtend::S->StartLevel();

    LevelInfoData& levels = GameDataMgr::S->GetLevelInfoData();
    // Read before this try is added, so the event below tells how many came before it.
    const int earlierTries = levels.GetPassLevelCount(level);
    levels.UpdatePassLevelCountData(level, 1);
    Tovin::ServicesAbove::Analysis().CustomEventDic(
        "LevelStart", {{"LevelID", std::to_string(level)}, {"EnterCount", earlierTries}});
    return canPlay;
}

void GameplayMgr::UpdateMapID() {
    LevelInfoData& levels = GameDataMgr::S->GetLevelInfoData();
    const int mapID = GetMapIDFromLevelID(levels.currentLevel);
    // Listeners hear of the map only when it changes, so this can be called after any change of
    // level.
    if (mapID == levels.mapID) return;
    levels.mapID = mapID;
    EventSystem::S->Send(EventID::OnMapIDUpdate);
}

int GameplayMgr::GetMapIDFromLevelID(int level) {
    // The answer when no row holds the level. Both ends of a row's range belong to it: if map 102
    // ran from 21 to 40, levels 21 and 40 would give 102, and a level past the last row falls back
    // to 101. The loop doesn't stop at a match, so where ranges overlap the later row wins.
    int mapID = 101;
    for (const auto& map : Tovin::TDMapConfigTable::dataList()) {
        if (map->levelStart <= level && level <= map->levelEnd) mapID = map->mapID;
    }
    return mapID;
}

// --- the player ---

bool GameplayMgr::IsPlayAdMaxCountOneDay() const {
    // The limit itself is excluded: at 499 ads one more is allowed, at 500 none.
    return GameDataMgr::S->GetPlayerInfoData().playAdCountOneDay < kAdsADay;
}

void GameplayMgr::CheckIsFirstSign() { GameDataMgr::S->GetPlayerInfoData().firstSign = true; }

void GameplayMgr::SetParticalSortOrder(const Tovin::Ref<Tovin::SceneObject>& object,
                                       const Tovin::Ref<Tovin::AbstractPanel>& panel) {
    // Inactive ones are included, so particles switched on later have the right order too. With
    // the panel at 10 they get 11.
    for (const auto& particles :
         object->GetAllInChildren<Engine::ParticleSystem>(Engine::Inactive::Include)) {
        particles->SetSortingOrder(panel->GetSortOrder() + 1);
    }
}

} // namespace Corvanta::Game
