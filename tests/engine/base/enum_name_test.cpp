/*
 * Checks that enum values and their member names lead to each other, and that failed test
 * comparisons print the names of scoped enums. The enums differ in what makes this hard: a gap,
 * values far from zero, no scope.
 */
#include "engine/base/enum_name.h"

#include <gtest/gtest.h>

namespace {

enum class Fruit : unsigned char { Apple, Pear = 3 };
enum class Far { Start = 2000000, End = 2000045 };
// The unnamed pointer just picks the overload for Far. The upper bound is inclusive, since End
// itself must be found.
constexpr Engine::EnumRange RangeOf(Far*) { return {2000000, 2000045}; }
enum Old { kOldFirst, kOldLast = 127 };

} // namespace

TEST(EnumName, IsTheMembersOwn) {
    EXPECT_EQ(Engine::EnumName(Fruit::Apple), "Apple");
    EXPECT_EQ(Engine::EnumName(Fruit::Pear), "Pear");
    // 1 lies between Apple (0) and Pear (3), so no member has it and its digits come out instead.
    EXPECT_EQ(Engine::EnumName(static_cast<Fruit>(1)), "1");
    EXPECT_EQ(Engine::EnumName(Far::End), "End");
    EXPECT_EQ(Engine::EnumName(static_cast<Far>(7)), "7");
    EXPECT_EQ(Engine::EnumName(kOldLast), "kOldLast");
    EXPECT_EQ(Engine::EnumName(42), "42");
}

TEST(EnumName, StandsInFailedComparisons) {
    EXPECT_EQ(testing::PrintToString(Far::End), "End");
    EXPECT_EQ(testing::PrintToString(std::pair(1, std::vector{Fruit::Pear})), "(1, { Pear })");
    EXPECT_EQ(testing::PrintToString(kOldLast), "127");
}

TEST(EnumName, LeadsToItsMember) {
    EXPECT_EQ(Engine::EnumMembers::Of<Fruit>().Find("Pear"), 3);
    EXPECT_EQ(Engine::EnumMembers::Of<Far>().Find("End"), 2000045);
    for (const char* other : {"", "1", "pear", "Fruit::Pear"})
        EXPECT_FALSE(Engine::EnumMembers::Of<Fruit>().Find(other)) << other;
}
