/*
 * Builds the managers of a level, starts them, drives them frame by frame and takes them down.
 * LoadConfig has to come before the first level, since the pools and effects used from OnWake on
 * are filled there. OnWake creates the managers and then initialises them, OnFirstFrame puts up
 * the board and starts the match check, and OnFrame and OnLateFrame pass the updates on in a fixed
 * order. OnGone stops the routines before it destroys what they work on.
 */
#include "match3/board/match3_engine_mgr.h"

#include "engine/assets/assets.h"
#include "engine/base/clock.h"
#include "engine/base/console.h"
#include "engine/input/input.h"
#include "engine/scene/scene_object.h"
#include "framework/core/events/event_system.h"
#include "framework/ui/ui_mgr.h"
#include "match3/board/elements/combine_manager.h"
#include "match3/board/elements/element_config_mgr.h"
#include "match3/board/elements/element_spawner.h"
#include "match3/board/fences/teleport_spawner.h"
#include "match3/board/global_state_mgr.h"
#include "match3/board/match3_event_id.h"
#include "match3/board/match3_pool_mgr.h"
#include "match3/board/match_check_mgr.h"
#include "match3/destruction/effects/match3_effect_mgr.h"
#include "match3/destruction/element_destroy_pipeline_mgr.h"
#include "match3/destruction/explosion_config_mgr.h"
#include "match3/destruction/explosion_pipeline_mgr.h"
#include "match3/play/autoplay/auto_play_mgr.h"
#include "match3/play/difficulty_adjust_mgr.h"
#include "match3/play/match3_input_mgr.h"
#include "match3/play/match3_level_mgr.h"
#include "match3/play/match3_move_tip_mgr.h"
#include "match3/play/skills/prop_mgr.h"
#include "match3/play/skills/skill_mgr.h"
#include "match3/play/targets/match3_target_mgr.h"

namespace Match3Engine {

static const Engine::RegisterComponent<Match3EngineMgr> registeredMatch3EngineMgr;

void Match3EngineMgr::LoadConfig() {
    // Has to be first: Match3PoolMgr::LoadObjects walks the element configs to make a pool for
    // each kind, and would find none.
    ElementConfigMgr::S->LoadAllConfigs();
    ExplosionConfigMgr::S->LoadObjects();
    Match3EffectMgr::S->LoadObjects();
    Match3PoolMgr::S->LoadObjects();
    // Its large pictures take a moment, which the first level's loading screen doesn't have.
    Engine::Assets::Load<SceneObject>("Scenes/Match3Engine");
}

void Match3EngineMgr::OnWake() {
    // Set before any manager exists, so that code run from the calls below can already reach this
    // object through S.
    m_Instance = this;

    Match3EffectMgr::S.Get();
    Match3PoolMgr::S->Init();
    PropMgr::S->Init();
    CombineManager::S->Init();
    ExplosionConfigMgr::S->Init();

    // The member's own type picks the component: m_SkillMgr, a Ref to SkillMgr, leads to
    // Add<SkillMgr>(). The reference has to be stripped because decltype(*manager) yields one.
    const auto add = [this](auto& manager) {
        manager = Node().Add<std::remove_reference_t<decltype(*manager)>>();
    };
    add(m_Match3LevelMgr);
    add(m_ElementSpawner);
    add(m_SkillMgr);
    add(m_GlobalStateMgr);
    add(m_Match3InputMgr);
    add(m_TeleportSpawner);
    add(m_MatchCheckMgr);
    add(m_Match3TargetMgr);
    add(m_ElementDestroyPipelineMgr);
    add(m_ExplosionPipelineMgr);
    add(m_AutoPlayMgr);
    add(m_Match3MoveTipMgr);
    add(m_DifficultyAdjustMgr);

    // Starts only after the last add, so an Init may look up any other manager. The element
    // spawner is absent here: its Init waits for OnFirstFrame.
    m_SkillMgr->Init();
    m_GlobalStateMgr->Init();
    m_TeleportSpawner->Init();
    m_Match3LevelMgr->Init();
    m_Match3InputMgr->Init();
    m_MatchCheckMgr->Init();
    m_Match3TargetMgr->Init();
    m_ElementDestroyPipelineMgr->Init();
    m_ExplosionPipelineMgr->Init();
    m_AutoPlayMgr->Init();
    m_Match3MoveTipMgr->Init();
    m_DifficultyAdjustMgr->Init();
}

void Match3EngineMgr::OnFirstFrame() {
    // The spawner is made ready right before the board is spawned, and the match check starts only
    // when there is a board to check.
    m_ElementSpawner->Init();
    m_Match3LevelMgr->SpawnFieldBoard();
    m_MatchCheckMgr->StartCheck();
    m_Match3LevelMgr->SetCameraAndBackground();
    // The bot waits for nobody to close the start panel.
    if (m_Match3LevelMgr->CurPlayMode() == PlayMode::AutoInstantly) {
        // In every other mode, AutoWithAnim among them, these three steps are skipped here.
        Tovin::UIMgr::S->OpenPanel(Tovin::UIID::PlayingPanel);
        Tovin::EventSystem::S->Send(Match3EventID::OnGameStartShowPanelHiddle);
        m_Match3MoveTipMgr->StartTip();
    }
}

// The order counts: what input changes can be seen by the match check in the same frame, while
// what the bot changes in its update waits for the next. Developer keys come last, so a new mode
// reaches these updates one frame later.
void Match3EngineMgr::OnFrame() {
    m_Match3LevelMgr->OnUpdate();
    m_Match3InputMgr->OnUpdate();
    m_MatchCheckMgr->OnUpdate();
    m_AutoPlayMgr->OnUpdate();
    m_Match3MoveTipMgr->OnUpdate();
    HandleDeveloperKeys();
}

void Match3EngineMgr::HandleDeveloperKeys() {
    const auto handOver = [this](PlayMode mode) {
        // The mode is set before Begin, so the bot starts with the new one. If both keys go down
        // in one frame, both branches run and AutoWithAnim stays.
        m_Match3LevelMgr->SetPlayMode(mode);
        m_AutoPlayMgr->Begin();
    };
    if (Engine::Input::KeyWentDown(Engine::KeyOf('A'))) handOver(PlayMode::AutoInstantly);
    if (Engine::Input::KeyWentDown(Engine::KeyOf('B'))) {
        Engine::Clock::SetTimeScale(0.5f);
        // Remembered for OnGone, because the clock's scale belongs to the whole program and would
        // outlast the level.
        m_HasChangedTimeScale = true;
        handOver(PlayMode::AutoWithAnim);
    }
}

void Match3EngineMgr::OnLateFrame() {
    // Explosions first: they hand over what they hit.
    m_ExplosionPipelineMgr->OnUpdate();
    m_ElementDestroyPipelineMgr->OnUpdate();
}

void Match3EngineMgr::OnGone() {
    // Raised before anything is taken down, so that code called on the way can ask IsDestroying().
    m_IsDestroying = true;
    StopAllRoutines();
    if (m_HasChangedTimeScale) Engine::Clock::SetTimeScale(1);

    // The list sets the order of taking down, which isn't that of creation. A new manager needs
    // its place here as well as in both lists of OnWake.
    for (IMatch3Mgr* const manager : std::initializer_list<IMatch3Mgr*>{
             m_Match3MoveTipMgr.Get(), m_MatchCheckMgr.Get(), m_SkillMgr.Get(), m_GlobalStateMgr.Get(),
             m_Match3InputMgr.Get(), m_ElementSpawner.Get(), m_TeleportSpawner.Get(), m_Match3LevelMgr.Get(),
             m_Match3TargetMgr.Get(), m_ElementDestroyPipelineMgr.Get(), m_ExplosionPipelineMgr.Get(),
             m_AutoPlayMgr.Get(), m_DifficultyAdjustMgr.Get()}) {
        // Each manager has a guard of its own instead of one around the loop, so that a failure in
        // one needn't keep the rest from being destroyed.
        Engine::Guarded([&] { manager->Destroy(); }, [&] { return "Taking down the level"; });
    }
    // The shared managers follow those of the level, which may still need pools and effects while
    // they go.
    CombineManager::S->Destroy();
    Match3EffectMgr::S->Destroy();
    Match3PoolMgr::S->Destroy();
    PropMgr::S->Destroy();
    // Cleared last, so S still leads here during every Destroy above.
    m_Instance = nullptr;
}

} // namespace Match3Engine
