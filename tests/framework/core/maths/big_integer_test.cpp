#include "framework/core/maths/big_integer.h"

#include <gtest/gtest.h>

#include <limits>
#include <stdexcept>

using namespace Tovin;

TEST(BigInteger, ReadsAndWritesDigits) {
    EXPECT_EQ(BigInteger("-0012").ToString(), "-12");
    EXPECT_EQ(BigInteger(" ff ", 16).ToString(), "255");
    EXPECT_EQ(BigInteger("-zz", 36).ToString(36), "zz");
    EXPECT_EQ(BigInteger(std::numeric_limits<int64_t>::min()).ToString(), "-9223372036854775808");
    EXPECT_EQ(BigInteger(std::numeric_limits<uint64_t>::max()).ToString(), "18446744073709551615");
    EXPECT_EQ(BigInteger(-1).ToHexString(), "FFFFFFFF");
    EXPECT_EQ(BigInteger(int64_t{1} << 32).ToHexString(), "100000000");
    EXPECT_EQ(BigInteger(std::vector<uint8_t>{0xFF, 0, 0, 0, 1}).ToString(), "1095216660481");
    EXPECT_THROW(BigInteger("12a"), std::out_of_range);
    EXPECT_THROW(BigInteger(1).ToString(37), std::out_of_range);
    EXPECT_EQ(static_cast<int>(BigInteger(-7)), -7);
}

TEST(BigInteger, CalculatesBeyond64Bits) {
    const BigInteger a("123456789012345678901234567890"), b("-987654321098765432109876543210");
    EXPECT_EQ((a * b).ToString(), "-121932631137021795226185032733622923332237463801111263526900");
    EXPECT_EQ((a * b / a), b);
    EXPECT_EQ((b / a).ToString(), "-8");
    EXPECT_EQ((b % a).ToString(), "-9000000000900000000090");
    EXPECT_EQ((a + b).ToString(), "-864197532086419753208641975320");
    EXPECT_EQ((a - a), BigInteger());
    EXPECT_EQ((a / 1000).ToString(), "123456789012345678901234567");
    EXPECT_EQ((a << 70 >> 70), a);
    EXPECT_EQ((BigInteger(-5) >> 1), BigInteger(-3));
    EXPECT_EQ((BigInteger(-5) << 33).ToString(), "-42949672960");
    EXPECT_EQ((BigInteger(1) << 31).ToString(), "2147483648");
    EXPECT_EQ((~a & a), BigInteger());
    EXPECT_EQ((~a | a), BigInteger(-1));
    EXPECT_TRUE(b < a && BigInteger(-2) < BigInteger(-1) && a > 5);
    EXPECT_THROW(a / 0, std::domain_error);
}

TEST(BigInteger, GroupsDigits) {
    EXPECT_EQ(BigIntHelper::Convert2CurrencyFormat("1234567", 3), "1,234,567");
    EXPECT_EQ(BigIntHelper::Convert2CurrencyFormat("123", 3), "123");
}
