/*
 * Turns numbers into short texts and texts into values, and compares the results with literals.
 * Most tests walk a table of inputs and expected texts. The three number shorteners start at
 * different sizes: MinifyFormat at 1000, BigToShortString above 1000 and DigitMgr at 100,000. The
 * amounts test alone builds on stored state: AddCount changes a total that the next row starts
 * from, so its rows must keep their order.
 */
#include "engine/storage/settings.h"
#include "game/helpers/big_int_to_short_helper.h"
#include "game/helpers/digit_mgr.h"
#include "game/helpers/measure_unit_helper.h"
#include "game/helpers/string_helper.h"
#include "match3/play/skills/boost_type.h"
#include "tests/support/framework_test.h"

using namespace Corvanta::Game;

using NumberTexts = FrameworkTest;

TEST_F(NumberTexts, AreMinified) {
    // Without a language sheet the letters are their own keys.
    const struct {
        // 999,999 is 999.999 thousand, which rounds up to 1000 and so carries into the next unit
        // as 1. After the letters from the sheet come pairs that step by 1000: aa stands at 1e15,
        // and 1e246 is 77 steps later, 2 * 26 + 25, hence cz. That is the last unit, so 1e249
        // grows to 1000cz. Negative numbers stay as they are.
        double number;
        const char* text;
    } cases[] = {
        {0, "0"},
        {-5000, "-5000"},
        {999, "999"},
        {1000, "1TopBarPanel_2"},
        {1234, "1.23TopBarPanel_2"},
        {999'999, "1TopBarPanel_3"},
        {2.5e12, "2.5TopBarPanel_5"},
        {2.5e15, "2.5aa"},
        {1e246, "1cz"},
        {1e249, "1000cz"},
    };
    for (const auto& c : cases) EXPECT_EQ(StringHelper::MinifyFormat(c.number), c.text);
    // The 3 counts significant digits; three decimal places would give 0.012.
    EXPECT_EQ(StringHelper::Round(0.012345, 3), 0.0123);
}

TEST_F(NumberTexts, ReadAsPeopleWriteThem) {
    EXPECT_EQ(StringHelper::FormatTime(125), "02:05");
    // Minutes run past 59, as this format has no hours.
    EXPECT_EQ(StringHelper::FormatTime(6000), "100:00");
    EXPECT_EQ(StringHelper::FormatWeight(12.34f), "12.3kg");
    // 2,500,000 kg are 2500 t, and that number is then shortened itself, to 2.5 with the letter
    // key for thousands.
    EXPECT_EQ(StringHelper::FormatWeight(2'500'000), "2.5TopBarPanel_2t");
    // Numerals end at VIII; 9 comes back as a digit.
    EXPECT_EQ(StringHelper::GetRomaNum(8) + StringHelper::GetRomaNum(9), "VIII9");
    EXPECT_EQ(StringHelper::TurnLine("a~b~"), "a\nb\n");
    // Empty pieces at the ends and between two bars are dropped.
    EXPECT_EQ(StringHelper::GetStringArror("|a||b|"), (std::vector<std::string>{"a", "b"}));
    using Match3Engine::BoostType;
    EXPECT_EQ(StringHelper::ParseStringToEnum<BoostType>(" Bomb "), BoostType::Bomb);
    // A text that is a number is taken as the value of the enumerator, while names must match in
    // case once outer blanks are trimmed.
    EXPECT_EQ(StringHelper::ParseStringToEnum<BoostType>("6"), BoostType::FreeMove);
    for (const char* text : {"", "  ", "bomb", "6 6"})
        EXPECT_THROW(StringHelper::ParseStringToEnum<BoostType>(text), std::invalid_argument) << text;
}

TEST_F(NumberTexts, OfAnySizeAreCutShort) {
    const struct {
        // The last number doesn't fit into 64 bits, so the inputs are texts. The single decimal is
        // cut, not rounded: 1999 gives 1.9K. A unit changes only above a full 1000, so 1,000,000
        // is still 1000.0K, and B, being the last, takes any length.
        const char *number, *text;
    } cases[] = {
        {"999", "999"},
        {"1000", "1000"},
        {"1001", "1.0K"},
        {"1999", "1.9K"},
        {"1000000", "1000.0K"},
        {"2500000", "2.5M"},
        {"123456789012345678901", "123456789012.3B"},
    };
    for (const auto& c : cases)
        EXPECT_EQ(BigIntToShortHelper::BigToShortString(Tovin::BigInteger(std::string_view(c.number))),
                  c.text);
}

TEST_F(NumberTexts, KeepTheirLeadingDigits) {
    const struct {
        // Up to five digits are shown. A longer number loses three digits at a time: 12,345,678
        // becomes 12345K, but 123,456,789 would still be 123456K and goes on to 123M. G is the
        // last unit here.
        int64_t number;
        const char *text, *grouped;
    } cases[] = {
        {12'345, "12345", "12,345"},       {99'999, "99999", "99,999"},
        {100'000, "100K", "100K"},         {1'234'567, "1234K", "1,234K"},
        {12'345'678, "12345K", "12,345K"}, {123'456'789, "123M", "123M"},
        {123'456'789'012, "123G", "123G"}, {1'000'000'000'000, "1000G", "1,000G"},
    };
    for (const auto& c : cases) {
        EXPECT_EQ(DigitMgr::S->GetShowDigitSumSign(c.number), c.text);
        EXPECT_EQ(DigitMgr::S->GetShowFormatDigitSumSign(c.number), c.grouped);
    }
    EXPECT_EQ(DigitMgr::S->GetInComeByFloatValue(1.5f), "x 1.5");
    EXPECT_EQ(DigitMgr::S->GetGameTimeByS(3725), "01:02:05");
    // Hours don't wrap into days: 90,000 s are 25 hours.
    EXPECT_EQ(DigitMgr::S->GetGameTimeByS(90'000), "25:00:00");
}

TEST_F(NumberTexts, AmountsCarryAndBorrow) {
    using namespace MeasureUnitHelper;
    // Taking from an empty total fails and stores nothing, so the key is still absent.
    EXPECT_FALSE(AddCount(0, 0, 0, -1));
    EXPECT_FALSE(Engine::Settings::Has("normal_count_key"));
    const struct {
        // Billions, millions, thousands and ones, each with its own sign. 999 + 1 carries to 1K,
        // and 2B less a million borrows to 1.999B. A refused row leaves the total alone: 13K can't
        // be taken from 12.345K, nor 2B from 1.999B.
        int b, m, k, n;
        bool isDone;
        const char* total;
    } steps[] = {
        {0, 0, 0, 999, true, "999"},      {0, 0, 0, 1, true, "1K"},         {0, 0, 0, -1, true, "999"},
        {0, 0, 11, 346, true, "12.345K"}, {0, 0, -13, 0, false, "12.345K"}, {2, 0, -12, -345, true, "2B"},
        {0, -1, 0, 0, true, "1.999B"},    {-2, 0, 0, 0, false, "1.999B"},   {0, -999, 0, 0, true, "1B"},
        {0, -1, 0, 0, true, "999M"}, // takes the last billion
    };
    for (const auto& s : steps) {
        EXPECT_EQ(AddCount(s.b, s.m, s.k, s.n), s.isDone) << s.total;
        EXPECT_EQ(GetTotalCount(), s.total);
    }
    // The total is 999M now. An equal amount is covered and one more is not. In the last check 5
    // million is less than 999 million, so the larger thousands and ones no longer matter.
    EXPECT_TRUE(CompareToTotal(0, 999, 0, 0));
    EXPECT_FALSE(CompareToTotal(0, 999, 0, 1));
    EXPECT_TRUE(CompareToTotal(0, 5, 999, 999));
}
