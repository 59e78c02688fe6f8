/*
 * Checks that seeded random numbers keep to their range, spread evenly and repeat after the same
 * seed.
 */
#include "engine/base/random.h"

#include <gtest/gtest.h>

#include <climits>
#include <map>

using Engine::Random;

TEST(Random, StaysInItsRangeAndCoversItEvenly) {
    Random::SetSeed(7);
    std::map<int, int> counts;
    // The upper bound of integers is exclusive: -1, 0 and 1 can come, so 30000 draws give about
    // 10000 of each.
    for (int i = 0; i < 30000; ++i) ++counts[Random::Range(-1, 2)];
    ASSERT_EQ(counts.size(), 3u);
    for (const auto& [value, count] : counts) EXPECT_NEAR(count, 10000, 400) << value;
    EXPECT_EQ(Random::Range(5, 5), 5);
    EXPECT_EQ(Random::Range(5, 2), 5);
    for (int i = 0; i < 1000; ++i) {
        // The width of this range doesn't fit into an int, so subtracting the bounds as ints would
        // overflow.
        EXPECT_LT(Random::Range(INT_MIN, INT_MAX), INT_MAX);
        const float value = Random::Range(0.5f, 0.75f);
        EXPECT_TRUE(value >= 0.5f && value <= 0.75f);
    }
}

TEST(Random, RepeatsAfterTheSameSeed) {
    Random::SetSeed(3);
    const int first = Random::Range(0, 1 << 30), second = Random::Range(0, 1 << 30);
    Random::SetSeed(3);
    EXPECT_EQ(Random::Range(0, 1 << 30), first);
    EXPECT_EQ(Random::Range(0, 1 << 30), second);
    EXPECT_NE(first, second);
}
