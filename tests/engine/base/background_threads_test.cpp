/*
 * Checks that waiting for background work also waits for what that work writes.
 */
#include <gtest/gtest.h>

#include <thread>
#include <vector>

#include "engine/base/background.h"

TEST(BackgroundWork, IsWaitedForWithWhatItWrote) {
    for (int round = 0; round < 50; ++round) {
        std::vector<int> results(3);
        std::vector<std::jthread> threads;
        for (int& result : results) {
            // The work is created here on the starting thread, so WaitForAll can't come before it
            // is counted.
            threads.emplace_back([&result, work = Engine::BackgroundWork("test")] { result = 1; });
        }
        Engine::BackgroundWork::WaitForAll();
        EXPECT_EQ(results, std::vector<int>({1, 1, 1}));
    }
}
