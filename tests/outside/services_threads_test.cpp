/*
 * Uses the event log from several threads at once, and the remote values while their background
 * work runs beside the calling thread. The first test counts and checks the lines in the file; the
 * second repeats one fetch fifty times to catch answers that come early, twice or not at all.
 */
#include <sstream>
#include <thread>

#include "engine/base/background.h"
#include "engine/storage/files.h"
#include "outside/event_log.h"
#include "outside/remote_values.h"
#include "tests/support/engine_test.h"

using namespace Outside;

namespace {

using ServiceThreads = EngineTest;

} // namespace

TEST_F(ServiceThreads, WriteWholeLinesIntoOneLog) {
    constexpr int kThreads = 4, kLines = 200;
    {
        // The threads are joined at the end of the block, so the file is complete when it is read.
        std::vector<std::jthread> threads;
        for (int i = 0; i < kThreads; ++i) {
            threads.emplace_back([i] {
                const std::string service = "service" + std::to_string(i);
                // Each thread adds its own word while others are writing.
                EventLog::Hide("secret" + std::to_string(i));
                for (int line = 0; line < kLines; ++line)
                    EventLog::Write(service, "secret" + std::to_string(i), {});
            });
        }
    }
    std::istringstream lines(Engine::Files::ReadWhole(EventLog::File()).value_or(""));
    int count = 0;
    for (std::string line; std::getline(lines, line); ++count)
        EXPECT_TRUE(line.starts_with("2026-12-25 12:00:00 service") && line.ends_with(" ***")) << line;
    EXPECT_EQ(count, kThreads * kLines);
}

TEST_F(ServiceThreads, AnswerInOrderWhileTheGameGoesOn) {
    RemoteValues::Forget();
    std::atomic<int> fetched = 0;
    for (int run = 0; run < 50; ++run) {
        RemoteValues::Play({.values = {{"key", std::to_string(run)}}, .isHeld = true});
        RemoteValues::CheckDependencies([&](const std::string&) {
            RemoteValues::SetDefaults({{"key", "default"}});
            RemoteValues::Fetch([&] {
                RemoteValues::FetchAndActivate();
                ++fetched;
            });
        });
        // The run is held, so no callback may have come yet.
        EXPECT_EQ(fetched, run);
        RemoteValues::LetGo();
        // Only meant to read while the background is at work; the value isn't checked until that
        // is done.
        RemoteValues::Text("key");
        Engine::BackgroundWork::WaitForAll();
        EXPECT_EQ(fetched, run + 1);
        // A run shows the value of the one before: run 0 the default, run 1 the text "0".
        EXPECT_EQ(RemoteValues::Text("key"), run == 0 ? "default" : std::to_string(run - 1));
    }
}
