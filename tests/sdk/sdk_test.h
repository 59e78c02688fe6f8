/*
 * Gives the SDK tests a game that can be started, played, closed and started again within one
 * test. Play() lets background work finish before each frame, which makes results arrive in a
 * fixed order, and StartAgain() moves the clock between two runs while settings stay as they are.
 * What the services were told is read back from an event log file that is emptied by reading.
 */
#pragma once

#include "engine/base/background.h"
#include "engine/storage/files.h"
#include "engine/storage/settings.h"
#include "framework/core/events/event_system.h"
#include "framework/core/threads/thread_mgr.h"
#include "outside/app_events.h"
#include "outside/event_log.h"
#include "outside/permissions.h"
#include "outside/remote_values.h"
#include "sdk/analytics/data_analysis_mgr.h"
#include "sdk/sdk_mgr.h"
#include "tests/support/framework_test.h"

using Texts = std::vector<std::string>;

// An install of its own per test, whose outside services are all there and answer at once.
class SdkTest : public FrameworkTest {
protected:
    // The outside services keep their state apart from the fixture, so it is put back before the
    // test as well as after it.
    SdkTest() { Forget(); }
    ~SdkTest() override { Forget(); }

    static void Start() {
        Tovin::ThreadMgr::S->Init();
        Tovin::SDKMgr::S->Init();
        Play(0.1);
    }
    static void Play(double seconds) {
        // Frames last a tenth of a second, and adding 0.5 rounds to the nearest count: 4.8 gives
        // 48 frames, and 0.1 gives one. Work started by one frame is finished before the next
        // begins.
        for (int i = 0; i < static_cast<int>(seconds * 10 + 0.5); ++i) {
            Engine::BackgroundWork::WaitForAll();
            Step(1, 0.1);
        }
    }
    static void Close() {
        Engine::FrameLoop::ShutDown();
        Tovin::Singletons::Reset();
        Outside::AppEvents::Pretend(true);
    }
    // The order matters: the old run is shut down before the clock jumps, so it doesn't see the
    // jump, and the new run begins at the later time.
    static void StartAgain(double secondsLater) {
        Close();
        Engine::Clock::Advance(secondsLater);
        Engine::Application::BeginRun();
        Start();
    }
    static void PassDays(int days) { StartAgain(days * kDay); }
    static constexpr double kDay = 24 * 3600;

    // What that service heard since the last question, without the times; of all of them with their names.
    static Texts Heard(const std::string& service = "embed") {
        Texts heard;
        // A log that doesn't exist yet reads as empty, which means that nothing was heard.
        std::istringstream lines(Engine::Files::ReadWhole(Outside::EventLog::File()).value_or(""));
        for (std::string line; std::getline(lines, line);) {
            // The sample stamp serves for its length of 20 characters alone. Every line has to
            // begin with a stamp that long; substr throws on a shorter line.
            line = line.substr(std::string("2026-12-25 12:00:00 ").size());
            if (service.empty()) heard.push_back(line);
            else if (line.starts_with(service + " ")) heard.push_back(line.substr(service.size() + 1));
        }
        // Deleting the file is what makes the next call return new lines only. Lines of other
        // services are dropped with it, even if they weren't asked for.
        Engine::Files::Delete(Outside::EventLog::File());
        return heard;
    }
    // Reads through Heard() and so empties the log too: a second count directly after the first
    // finds nothing. The start is compared with the line after the service's name.
    static int CountHeard(const std::string& start) {
        const Texts heard = Heard();
        return static_cast<int>(
            std::ranges::count_if(heard, [&](const std::string& line) { return line.starts_with(start); }));
    }

    static Tovin::DataAnalysisMgr& Hub() { return *Tovin::DataAnalysisMgr::S; }

private:
    static void Forget() {
        Outside::Permissions::Reset();
        Outside::RemoteValues::Forget();
        Outside::AppEvents::Pretend(true);
    }
};
