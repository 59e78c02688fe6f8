#pragma once

#include "game/data/game_data_mgr.h"
#include "game/time/offline_reward_mgr.h"
#include "game/time/time_update_mgr.h"
#include "tests/support/framework_test.h"

// A player of its own per test, with a fresh save.
class GameTest : public FrameworkTest {
protected:
    ~GameTest() override { Kill(); }

    // Loads the save and lets time pass, in the order of a real start.
    static void StartGame() {
        Corvanta::Game::GameDataMgr::S->Init();
        Corvanta::Game::OfflineRewardMgr::S->Init();
        Corvanta::Game::TimeUpdateMgr::S->Start();
        Step();
    }
    // As if the process were killed and, after so many seconds, started again.
    static void KillAndRestart(double secondsLater = 0) {
        Kill();
        Engine::Application::BeginRun();
        Step(1, secondsLater);
        StartGame();
    }
    static void PassSeconds(int count) { Step(2 * count, 0.501); }

    static void Kill() {
        Engine::FrameLoop::ShutDown();
        Tovin::Singletons::Reset();
        Corvanta::Game::GameDataHandler::Forget();
        Corvanta::Game::GameDataHandler::s_DataDirtyRecorder.SetIsDirty(false);
    }
};
