/*
 * Starts the game on a clock driven by hand, with a pretended network and a given seed, and moves
 * it on one frame at a time. The constructor sets up clock, data folder and seed before it loads
 * the first scene, as the game may read them from there on. Step is what makes game time pass,
 * also while ComeTo waits for the start-up to finish. The destructor leaves as a closing window
 * would.
 */
#include "playtest/whole_game.h"

#include <cstdio>

#include "engine/backend/machine.h"
#include "engine/base/application.h"
#include "engine/base/background.h"
#include "engine/base/clock.h"
#include "engine/base/console.h"
#include "engine/frame_loop.h"
#include "engine/scene/scenes.h"
#include "engine/storage/settings.h"
#include "game/data/game_data_mgr.h"
#include "match3/play/skills/booster_debut.h"
#include "tests/support/known_guides.h"

using Engine::Application;

WholeGame::WholeGame(const std::string& dataFolder, uint64_t seed, int framesPerSecond)
    : m_FramesPerSecond(framesPerSecond) {
    Engine::Clock::DriveByHand(Engine::Clock::kUnixEpochTicks + 20'000 * Engine::Clock::kTicksPerDay);
    Engine::Machine::PretendNetwork(true);
    Engine::Console::SetPrinting(false);
    // Every exception is counted, but just the first 19 are printed, so that a fault in each frame
    // doesn't flood the output.
    m_Subscription = Engine::Console::Subscribe([this](Engine::Console::Kind kind, const std::string& text) {
        if (kind == Engine::Console::Kind::Exception && ++m_Faults < 20)
            std::fprintf(stderr, "%s\n", text.c_str());
    });
    Application::SetDataFolder(dataFolder);
    Application::SetSeed(seed);
    Application::BeginRun();
    Engine::Scenes::Load("First");
}

WholeGame::~WholeGame() {
    // The game hears of pause and lost focus while it still runs, and the settings are saved after
    // the shutdown so that they include what it changed. The subscription holds this object and
    // must end before it does.
    Application::AnnouncePause(true);
    Application::AnnounceFocus(false);
    Engine::FrameLoop::ShutDown();
    Engine::Settings::Save();
    Engine::Console::Unsubscribe(m_Subscription);
}

void WholeGame::ComeTo(int level, int tries) {
    using Corvanta::Game::GameDataMgr;
    if (tries > 1) KnowTheWay();
    // Three seconds of game time, not of waiting: 180 steps or so at 60 frames a second.
    for (const double start = Engine::Clock::RealTime(); Engine::Clock::RealTime() - start < 3;) Step();
    auto& levels = GameDataMgr::S->GetLevelInfoData();
    levels.currentLevel = level;
    // At the third try, two tries have gone before.
    levels.UpdatePassLevelCountData(level, tries - 1);
    for (const auto& debut : Match3Engine::kBoosterDebuts) {
        if (tries > 1 && debut.level <= level)
            GameDataMgr::S->GetPropsDbData().ReduceCountFromType(debut.type, debut.gift);
    }
    GameDataMgr::S->Save();
}

void WholeGame::Step() {
    // Background work is finished before time moves, so its speed doesn't decide in which frame
    // its results are there.
    Engine::BackgroundWork::WaitForAll();
    Engine::Clock::Advance(1.0 / m_FramesPerSecond);
    Engine::FrameLoop::Step();
}
