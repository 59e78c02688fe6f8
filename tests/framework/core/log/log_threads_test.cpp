#include <atomic>
#include <thread>

#include <gtest/gtest.h>

#include "framework/core/log/log.h"

using namespace Tovin;

TEST(LogThreads, MayWriteAndChangeTheLevelAtOnce) {
    std::atomic<int> lines = 0;
    Engine::Console::SetPrinting(false);
    const int subscription = Engine::Console::Subscribe([&](auto, const std::string&) { ++lines; });
    {
        std::jthread other([] {
            for (int i = 0; i < 200; ++i) Log::w("sheet {0}", i);
        });
        for (int i = 0; i < 200; ++i) {
            Log::SetLevel(i % 2 ? LogLevel::Normal : LogLevel::Max);
            Log::w("game {0}", i);
        }
    }
    Engine::Console::Unsubscribe(subscription);
    Engine::Console::SetPrinting(true);
    EXPECT_EQ(lines, 400);
}
