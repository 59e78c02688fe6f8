#include "framework/core/maths/random_helper.h"

#include <gtest/gtest.h>

#include <limits>

using namespace Tovin;

TEST(RandomHelper, RepeatsItsSequenceFromASeed) {
    RandomHelper::seed = 31;
    EXPECT_EQ(RandomHelper::Range(0, 100), 81);
    EXPECT_EQ(RandomHelper::seed, 9165414);
    EXPECT_EQ(RandomHelper::Range(0, 100), 81);
    EXPECT_EQ(RandomHelper::seed, -1279776879);
    EXPECT_EQ(RandomHelper::Range(0, 100), 67);
    EXPECT_EQ(RandomHelper::seed, 1177791504);

    RandomHelper::seed = 31;
    EXPECT_EQ(RandomHelper::Range(0, 10), 1);
    RandomHelper::seed = 31;
    EXPECT_FLOAT_EQ(RandomHelper::Range(0.0f, 1.0f), 139 * RandomHelper::precisionFactor);
}

TEST(RandomHelper, EmptyRangesGiveTheirStartAndUseUpANumber) {
    RandomHelper::seed = 31;
    EXPECT_EQ(RandomHelper::Range(5, 5), 5);
    EXPECT_EQ(RandomHelper::seed, 9165414);
    EXPECT_EQ(RandomHelper::Range(7, 3), 7);
    EXPECT_EQ(RandomHelper::seed, -1279776879);
    EXPECT_EQ(RandomHelper::Range(2.0f, std::numeric_limits<float>::quiet_NaN()), 2.0f);
    EXPECT_EQ(RandomHelper::seed, 1177791504);
}

TEST(RandomHelper, StaysInRange) {
    RandomHelper::seed = 7;
    constexpr int kMin = std::numeric_limits<int>::min(), kMax = std::numeric_limits<int>::max();
    for (int i = 0; i < 200'000; ++i) {
        const int n = RandomHelper::Range(-3, 4);
        ASSERT_TRUE(n >= -3 && n < 4);
        ASSERT_EQ(RandomHelper::Range(0, 1), 0);
        ASSERT_LT(RandomHelper::Range(kMin, kMax), kMax);
        const int64_t big = RandomHelper::Range(int64_t{1} << 40, (int64_t{1} << 40) + 5);
        ASSERT_TRUE(big >= int64_t{1} << 40 && big < (int64_t{1} << 40) + 5);
        const float f = RandomHelper::Range(0.0f, 1.0f);
        ASSERT_TRUE(f >= 0 && f <= 1);
    }

    int topSeed = 0;
    while (static_cast<uint32_t>(RandomHelper::CalSeed(topSeed)) < 0xFFFF0000) ++topSeed;
    EXPECT_EQ(RandomHelper::Range(0.0f, 1.0f, topSeed), 1);
}

TEST(RandomHelper, ADrawFromItsOwnSeedLeavesTheSharedSequenceAlone) {
    RandomHelper::seed = 31;
    const int first = RandomHelper::Range(0, 1000, 42);
    EXPECT_EQ(RandomHelper::Range(0, 1000, 42), first);
    EXPECT_EQ(RandomHelper::Range(0.0f, 1.0f, 42), RandomHelper::Range(0.0f, 1.0f, 42));
    EXPECT_EQ(RandomHelper::seed, 31);
}
