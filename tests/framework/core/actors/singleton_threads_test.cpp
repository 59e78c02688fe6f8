/*
 * Lets four threads ask for the same singleton at once, for 50 rounds with a reset after each, and
 * expects one instance that is ready for all of them.
 */
#include <array>
#include <thread>
#include <vector>

#include <gtest/gtest.h>

#include "framework/core/actors/singleton.h"

using namespace Tovin;

namespace {

class Slow : public TSingleton<Slow> {
public:
    int value = 0;

protected:
    void OnSingletonInit() override {
        std::this_thread::yield(); // lets others arrive half-way
        value = 7;
    }
};

} // namespace

TEST(SingletonThreads, SeeOneReadyInstance) {
    for (int round = 0; round < 50; ++round) {
        std::array<Slow*, 4> seen{};
        std::array<int, 4> values{};
        {
            // The threads are joined as this vector goes out of scope, so the arrays are complete
            // when they are compared below.
            std::vector<std::jthread> threads;
            for (size_t i = 0; i < seen.size(); ++i) {
                // i is copied because the loop goes on while the thread runs; each thread writes
                // to its own slot.
                threads.emplace_back([&, i] {
                    seen[i] = Slow::S.Get();
                    values[i] = Slow::S->value;
                });
            }
        }
        EXPECT_EQ(seen, (std::array{seen[0], seen[0], seen[0], seen[0]}));
        EXPECT_EQ(values, (std::array{7, 7, 7, 7}));
        Singletons::Reset();
    }
}
