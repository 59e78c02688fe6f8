/*
 * Prepares the managers in two stages, then sets up what the player sees on entering the world:
 * camera, top panel and main panel. LoadMgr2 initialises EffectsMgr and belongs before Init,
 * because from Init on Update passes each call on to EffectsMgr. Init also registers for the end
 * of a level, and UnregisterEvents takes that back.
 */
#include "game/start/game_world_mgr.h"

#include "engine/render/camera.h"
#include "engine/render/renderer.h"
#include "engine/scene/scenes.h"
#include "framework/core/events/event_system.h"
#include "framework/core/log/log.h"
#include "framework/ui/ui_mgr.h"
#include "game/data/game_data_mgr.h"
#include "game/helpers/engine_extensions.h"
#include "game/play/boost_mgr.h"
#include "game/play/effects_mgr.h"
#include "game/play/gameplay_mgr.h"
#include "game/time/offline_reward_mgr.h"
#include "game/time/time_update_mgr.h"
#include "game/ui/save_notice.h"
#include "match3/play/event_id.h"

namespace Corvanta::Game {

using Tovin::Bind;
using Tovin::UIID;
using Tovin::UIMgr;

// How far away from the world the camera stands.
static constexpr Engine::Vec3 kCameraPosition{0, 0, -10};

void GameWorldMgr::LoadMgr() {
    OfflineRewardMgr::S->Init();
    TimeUpdateMgr::S->Start();
}

void GameWorldMgr::LoadMgr2() {
    BoostMgr::S->Init();
    EffectsMgr::S->Init();
}

void GameWorldMgr::Init() {
    Tovin::Log::i("--------------World init--------------");
    m_IsInited = true;
    // The camera is set through a delayed call with a delay of 0. SetMainCameraSize is static, so
    // the binding holds no pointer to this object.
    EngineExtensions::CallWithDelay(Tovin::Ref<Tovin::Component>(GameplayMgr::S.Get()),
                                    Bind<&GameWorldMgr::SetMainCameraSize>(), 0);
    UIMgr::S->OpenTopPanel(UIID::TopPartPanel);
    UIMgr::S->OpenPanel(UIID::MainGamePanel);
    SaveNotice::Start();
    // UnregisterEvents has to name the same event and the same method, or this registration stays.
    Tovin::EventSystem::S->Register(EventID::OnEndLevel, Bind<&GameWorldMgr::HandleEvent>(this));
}

void GameWorldMgr::Update() {
    if (m_IsInited) EffectsMgr::S->Update();
}

void GameWorldMgr::OnReset() { GameDataMgr::S->OnReset(); }

void GameWorldMgr::LoadScene() { Engine::Scenes::Load("Match3Engine"); }

void GameWorldMgr::UnregisterEvents() {
    Tovin::EventSystem::S->UnRegister(EventID::OnEndLevel, Bind<&GameWorldMgr::HandleEvent>(this));
}

void GameWorldMgr::SetCameraSize(float size) {
    const auto camera = Engine::Camera::Main();
    const Engine::Vec2 screen = Engine::Renderer::ScreenSize();
    // Half the visible width is size * 750 / 1334 whatever the screen. For 11.4 on 1080 x 2400
    // that is 6.41, and times 2400 / 1080 it gives a half height of about 14.24; on 750 x 1334 it
    // stays 11.4.
    if (camera) camera->SetOrthographicSize(size * 750 / 1334 * (screen.y / screen.x));
}

void GameWorldMgr::SetMainCameraSize() {
    SetCameraSize(kCameraSize);
    if (const auto camera = Engine::Camera::Main()) camera->Node().SetPosition(kCameraPosition);
}

// A level may have moved the camera.
void GameWorldMgr::HandleEvent(int, Tovin::Args) {
    const auto camera = Engine::Camera::Main();
    if (!camera) return;
    camera->SetOrthographicSize(kCameraSize);
    camera->Node().SetPosition(kCameraPosition);
}

} // namespace Corvanta::Game
