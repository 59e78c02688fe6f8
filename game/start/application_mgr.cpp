/*
 * Sets the frame rate, starts the outside services, keeps the screen awake and then wakes GameMgr,
 * while AppLoader sets all this off from the first scene.
 */
#include "game/start/application_mgr.h"

#include "engine/assets/assets.h"
#include "engine/backend/machine.h"
#include "engine/base/application.h"
#include "engine/scene/scene_object.h"
#include "framework/core/log/log.h"
#include "game/game_services.h"
#include "game/start/game_mgr.h"

namespace Corvanta::Game {

static const Engine::RegisterComponent<AppLoader> registeredAppLoader;

void ApplicationMgr::InitThirdLibConfig() {
    Engine::Application::SetTargetFrameRate(60);
    GameServices::StartOutsideServices();
}

void ApplicationMgr::InitAppEnvironment() {
    Engine::Machine::SetScreenMaySleep(false);
    // Optional: without this asset the start simply goes on. The copy must outlive the scene it is
    // made in.
    if (const auto beside = Engine::Assets::Load<Engine::SceneObject>("UI/Home/Beside"))
        Engine::Instantiate(beside)->KeepAcrossScenes();
}

void ApplicationMgr::StartGame() { GameMgr::S->InitGameMgr(); }

void AppLoader::OnWake() {
    // Asking for S is what brings the application root into being.
    if (ApplicationMgr::S) Tovin::Log::i("Init[{0}]", Engine::ShortTypeName<ApplicationMgr>());
}

// The loader's work was done in OnWake(), so its node can go.
void AppLoader::OnFirstFrame() { Engine::Destroy(Tovin::Ref<Tovin::SceneObject>(&Node())); }

} // namespace Corvanta::Game
