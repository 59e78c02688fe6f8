/*
 * Runs a game from its start options to an exit code. RunGame sets up signals, folder, seed and
 * settings, then a headless run or a window with sound, asks for the first scene and enters
 * PlayFrames. That loop feeds events and scripted touches to the engine before it steps a frame,
 * until a signal, a quit or the end time stops it. Settings are saved after the frame loop has
 * shut down, and audio and window close last.
 */
#include "app/game_run.h"

#include <signal.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <random>
#include <thread>

#include "app/data_folder.h"
#include "app/frame_pacer.h"
#include "app/script.h"
#include "engine/audio/mixer.h"
#include "engine/backend/audio_device.h"
#include "engine/backend/machine.h"
#include "engine/backend/window.h"
#include "engine/base/application.h"
#include "engine/base/background.h"
#include "engine/base/clock.h"
#include "engine/base/console.h"
#include "engine/frame_loop.h"
#include "engine/input/input.h"
#include "engine/scene/scenes.h"
#include "engine/storage/settings.h"
#include "game/start/input_module.h"
#include "outside/cash/cash_service.h"

using Engine::Application;
using Engine::Clock;

namespace {

constexpr double kDefaultHeadlessSeconds = 10;
// A Monday, 2026-01-05 10:00.
constexpr int64_t kFirstDay = 639'032'040'000'000'000;
constexpr double kFrameTime = 1.0 / 60;
const Engine::Vector2Int kWindowSize(750, 1334);

// The handler does nothing but set this flag, as little else is allowed inside one; IsOver reads
// it between frames.
volatile sig_atomic_t s_WasInterrupted = 0;

// The first Ctrl-C or polite kill ends the game as closing its window does; the next one ends it at once.
void ListenToSignals() {
    s_WasInterrupted = 0;
    struct sigaction action {};
    action.sa_handler = [](int) { s_WasInterrupted = 1; };
    // SA_RESETHAND restores the default action after the first signal, so the second one kills.
    // SA_RESTART resumes interrupted system calls instead of letting them fail with EINTR.
    action.sa_flags = SA_RESETHAND | SA_RESTART;
    sigaction(SIGINT, &action, nullptr);
    sigaction(SIGTERM, &action, nullptr);

    // A closed terminal hangs up several times in a row, and nobody reads the log any more. Under nohup the
    // game goes on.
    struct sigaction hangUp {};
    sigaction(SIGHUP, nullptr, &hangUp);
    // Without SA_RESETHAND the handler stays, so repeated hang-ups just set the flag again and the
    // shutdown can finish.
    action.sa_flags = SA_RESTART;
    if (hangUp.sa_handler != SIG_IGN) sigaction(SIGHUP, &action, nullptr);
    // Writing to a closed pipe now returns an error instead of ending the process before it has
    // saved.
    signal(SIGPIPE, SIG_IGN);
}

bool IsOver() { return s_WasInterrupted || Application::WantsToQuit(); }

void Rest(double seconds) { std::this_thread::sleep_for(std::chrono::duration<double>(seconds)); }

uint64_t ChooseSeed(const CommandLine& line) {
    if (line.seed) return *line.seed;
    // The factor widens the first 32-bit number to 64 bits before the shift moves it to the upper
    // half. Headless runs share the seed 1, so that they can be repeated.
    return line.isHeadless ? 1 : std::random_device()() * uint64_t{1} << 32 | std::random_device()();
}

double EndTime(const CommandLine& line, const Script& script) {
    if (line.seconds) return *line.seconds;
    // The extra second leaves frames for the script's last action: a script that ends at 12 s runs
    // to 13 s, one that ends at 4 s to the default 10 s. With a window, 1e300 means no end.
    return line.isHeadless ? std::max(kDefaultHeadlessSeconds, script.End() + 1) : 1e300;
}

// A headless run reaches for nothing outside itself.
void StartHeadless(const CommandLine& line) {
    if (!line.isRealTime) Clock::DriveByHand(kFirstDay);
    Engine::Machine::PretendNetwork(true);
    Engine::Machine::SetLinkOpener([](const std::string& link) {
        Engine::Console::Info("Link: " + link);
        return true;
    });
    if (line.size) Engine::Window::OpenOffscreen(*line.size);
}

void StartWithWindow(const CommandLine& line) {
    Engine::Window::Open(Application::ProductName(), line.size.value_or(kWindowSize));
    Engine::AudioDevice::Open();
}

// A minimised game stands still, as it does on a phone.
void WaitWhilePaused() {
    if (!Application::IsPaused()) return;
    Engine::Settings::Save();
    Engine::Mixer::SetPaused(true);
    // Events must be pumped here, or the window could not report that it is back. IsOver lets a
    // signal or a quit end the wait.
    while (Application::IsPaused() && !IsOver()) {
        Rest(0.05);
        Engine::Window::PumpEvents();
    }
    Engine::Mixer::SetPaused(false);
}

void PlayFrames(const CommandLine& line, Script& script) {
    const bool isByHand = Clock::IsDrivenByHand();
    const double start = Clock::RealTime();
    FramePacer pacer;
    const double end = EndTime(line, script);
    while (!IsOver() && Clock::RealTime() - start < end) {
        if (isByHand) {
            // Work in the background finishes before time moves on, so its speed on this machine
            // doesn't decide in which frame the result is seen.
            Engine::BackgroundWork::WaitForAll();
            Clock::Advance(kFrameTime);
        }
        Engine::Window::PumpEvents();
        WaitWhilePaused();
        script.Play(Clock::RealTime() - start);
        Engine::FrameLoop::Step();
        if (!isByHand) Rest(pacer.RestAfterFrame(Clock::RealTime(), 1.0 / Application::TargetFrameRate()));
    }
}

} // namespace

int RunGame(const CommandLine& line) {
    ListenToSignals();
    // Declared first and so destroyed last: the lock holds until the settings are saved. An empty
    // path stays empty in a headless run, which gives it a fresh folder.
    const DataFolder dataFolder(line.dataFolder.empty() && !line.isHeadless ? DataFolder::OfPlayer()
                                                                            : line.dataFolder);
    Application::SetDataFolder(dataFolder.Path());
    Application::SetSeed(ChooseSeed(line));
    Application::BeginRun();
    Engine::Settings::SetInt(Corvanta::Game::InputModule::kTellsHowToQuit, 1);
    Engine::Input::AllowAllKeys(line.hasDeveloperKeys);
    Outside::CashService::SetCountry(line.country);
    line.isHeadless ? StartHeadless(line) : StartWithWindow(line);

    bool hasFailed = false;
    // The callback writes to a local of this function, which therefore has to outlive the load. A
    // failed load quits, and PlayFrames stops at its next check.
    Engine::Scenes::Load("First", [&hasFailed](bool succeeded) {
        hasFailed = !succeeded;
        if (hasFailed) Application::Quit();
    });
    Script script(line);
    PlayFrames(line, script);

    // Whatever saves when the player turns away saves now too.
    Application::AnnouncePause(true);
    Application::AnnounceFocus(false);
    Engine::FrameLoop::ShutDown();
    Engine::Settings::Save();
    Engine::AudioDevice::Close();
    Engine::Window::Close();

    // A missing screenshot turns an otherwise good run into exit code 1, so that scripts calling
    // the game notice.
    for (const std::string& file : script.MissingScreenshots()) {
        std::fprintf(stderr, "No screenshot was saved to %s\n", file.c_str());
        hasFailed = true;
    }
    return hasFailed ? 1 : 0;
}
