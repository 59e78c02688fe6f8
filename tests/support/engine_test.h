#pragma once

#include <gtest/gtest.h>

#include <algorithm>
#include <chrono>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

#include "engine/base/application.h"
#include "engine/base/clock.h"
#include "engine/base/console.h"
#include "engine/frame_loop.h"
#include "engine/input/input.h"
#include "tests/support/temporary_folder.h"

// A game of its own per test, whose time passes only by Step.
class EngineTest : public testing::Test {
protected:
    EngineTest() {
        Engine::Clock::DriveByHand(kStart);
        Engine::Application::SetDataFolder(dataFolder);
        Engine::Application::BeginRun();
        Engine::Input::Clear();
        m_Subscription = Engine::Console::Subscribe([this](Engine::Console::Kind, const std::string& text) {
            const std::lock_guard guard(m_LogLock);
            log.push_back(text);
        });
    }
    ~EngineTest() override {
        Engine::FrameLoop::ShutDown();
        Engine::Console::Unsubscribe(m_Subscription);
    }

    // 2026-12-25 12:00
    static constexpr int64_t kStart = 639'337'968'000'000'000;

    static void Step(int frames = 1, double frameTime = 1.0 / 60) {
        for (int i = 0; i < frames; ++i) {
            Engine::Clock::Advance(frameTime);
            Engine::FrameLoop::Step();
        }
    }
    // For what takes real time, such as an answer from a server: goes through frames that last no time until
    // the condition holds. False when it doesn't within 20 seconds.
    template <class Condition> static bool StepUntil(Condition&& condition) {
        const auto end = std::chrono::steady_clock::now() + std::chrono::seconds(20);
        while (!condition()) {
            if (std::chrono::steady_clock::now() > end) return false;
            Step(1, 0);
            std::this_thread::yield();
        }
        return true;
    }
    static void StepSeconds(double seconds) { Step(static_cast<int>(seconds * 60 + 0.5)); }

    bool Logged(const std::string& part) {
        const std::lock_guard guard(m_LogLock);
        for (const std::string& text : log)
            if (text.find(part) != std::string::npos) return true;
        return false;
    }

    // How many lines of the log say so.
    int CountLogged(const std::string& part) {
        const std::lock_guard guard(m_LogLock);
        return static_cast<int>(std::count_if(
            log.begin(), log.end(), [&](const auto& text) { return text.find(part) != text.npos; }));
    }

    // The player's files, none at first.
    const TemporaryFolder dataFolder;
    // Everything written to the console since the test began.
    std::vector<std::string> log;

private:
    std::mutex m_LogLock; // other threads write as well
    int m_Subscription;
};
