#include "app/game_run.h"

#include <signal.h>

#include <chrono>
#include <cstdio>
#include <random>
#include <thread>

#include "app/data_folder.h"
#include "app/frame_pacer.h"
#include "engine/base/console.h"
#include "engine/flow/background.h"
#include "engine/flow/clock.h"
#include "engine/input/input.h"
#include "engine/scene/application.h"
#include "engine/scene/frame_loop.h"

using Engine::Application;
using Engine::Clock;

namespace {

constexpr double kDefaultHeadlessSeconds = 10;
// A Monday, 2026-01-05 10:00.
constexpr int64_t kFirstDay = 639'032'040'000'000'000;
constexpr double kFrameTime = 1.0 / 60;

volatile sig_atomic_t s_WasInterrupted = 0;

// The first Ctrl-C or polite kill ends the game as closing its window does; the next one ends it at once.
void ListenToSignals() {
    struct sigaction action {};
    action.sa_handler = [](int) { s_WasInterrupted = 1; };
    action.sa_flags = SA_RESETHAND | SA_RESTART;
    sigaction(SIGINT, &action, nullptr);
    sigaction(SIGTERM, &action, nullptr);
}

void Rest(double seconds) { std::this_thread::sleep_for(std::chrono::duration<double>(seconds)); }

uint64_t ChooseSeed(const CommandLine& line) {
    if (line.seed) return *line.seed;
    return line.isHeadless ? 1 : std::random_device()() * uint64_t{1} << 32 | std::random_device()();
}

double EndTime(const CommandLine& line) {
    if (line.seconds) return *line.seconds;
    return line.isHeadless ? kDefaultHeadlessSeconds : 1e300;
}

} // namespace

int RunGame(const CommandLine& line) {
    ListenToSignals();
    const DataFolder dataFolder(line.dataFolder.empty() && !line.isHeadless ? DataFolder::OfPlayer()
                                                                            : line.dataFolder);
    Application::SetDataFolder(dataFolder.Path());
    Application::SetSeed(ChooseSeed(line));
    Engine::Input::AllowAllKeys(line.hasDeveloperKeys);

    const bool isByHand = line.isHeadless && !line.isRealTime;
    if (isByHand) Clock::DriveByHand(kFirstDay);
    Application::BeginRun();

    const double start = Clock::RealTime();
    const double end = EndTime(line);
    FramePacer pacer;
    while (!Application::WantsToQuit() && !s_WasInterrupted && Clock::RealTime() - start < end) {
        if (isByHand) {
            Engine::BackgroundWork::WaitForAll();
            Clock::Advance(kFrameTime);
        }
        Engine::FrameLoop::Step();
        if (!isByHand) Rest(pacer.RestAfterFrame(Clock::RealTime(), 1.0 / Application::TargetFrameRate()));
    }

    Application::AnnouncePause(true);
    Application::AnnounceFocus(false);
    Engine::FrameLoop::ShutDown();
    return 0;
}
