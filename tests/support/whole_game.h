#pragma once

#include "engine/base/background.h"
#include "engine/input/input.h"
#include "engine/render/camera.h"
#include "engine/render/renderer.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/scenes.h"
#include "engine/storage/settings.h"
#include "framework/core/config/sdk_config.h"
#include "framework/ui/ui_mgr.h"
#include "tests/support/game_test.h"
#include "tests/support/known_guides.h"

// The game as a player has it, from its first scene on. Each test is a new player.
class WholeGameTest : public GameTest {
protected:
    ~WholeGameTest() override { Engine::Input::Clear(); }

    // Most tests are about a game without play money, where nothing comes between a won level and the next.
    static inline bool s_HasCashRewards = false;

    static void Start() {
        Tovin::SDKConfig::S->richOXConfig.isEnable = s_HasCashRewards;
        Engine::Scenes::Load("First");
    }
    // Frames as on a machine that is never too slow for its own threads.
    static void Play(double seconds) {
        for (int i = 0; i < static_cast<int>(seconds * 60 + 0.5); ++i) {
            Engine::BackgroundWork::WaitForAll();
            Step();
        }
    }
    static void StartAndGoHome() {
        Start();
        Play(3);
    }
    // As the window's close button does it.
    static void Close() {
        Engine::Application::AnnouncePause(true);
        Engine::Application::AnnounceFocus(false);
        Kill();
        Engine::Settings::Save();
    }
    static void StartAgain(double secondsLater = 0) {
        Engine::Clock::Advance(secondsLater);
        Engine::Application::BeginRun();
        Start();
    }

    // What is there and to be seen; nothing otherwise.
    static Tovin::Ref<Tovin::AbstractPanel> Shown(Tovin::AnyUIID id) {
        const auto panel = Tovin::UIMgr::S->FindPanel(id);
        return panel && panel->customVisibleFlag() && panel->Node().IsActive() ? panel : nullptr;
    }

    // In the middle of an element, which takes two frames.
    static void Tap(const Tovin::SceneObject& element) {
        const Engine::Vec2 place = ToScreen(*element.Rect(), element.Rect()->LocalRect().Center(),
                                            Tovin::UIMgr::S->uiRoot()->uiCamera());
        Engine::Input::Feed(Engine::Touch::Phase::Began, place, 0);
        Step();
        Engine::Input::Feed(Engine::Touch::Phase::Ended, place, 0);
        Step();
    }
};
