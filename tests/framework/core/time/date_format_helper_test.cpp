/*
 * Checks how spans, clock times and day numbers are turned into text. As words appear as their
 * sheet keys, the expected texts show which units were chosen, and the log tells which keys were
 * looked up.
 */
#include "framework/core/time/date_format_helper.h"

#include "tests/support/framework_test.h"

using namespace Tovin;

namespace {

// Without a language sheet each word is its key.
class DateFormatTest : public FrameworkTest {};

constexpr int64_t kDay = 86400;

} // namespace

TEST_F(DateFormatTest, ShowsSpansByTheirLargestUnits) {
    const struct {
        int64_t s;
        // The digits depend on the largest unit: days:hours from a day on, hours:minutes from an
        // hour on, else minutes:seconds. So kDay + 3661, which is 1 day, 1 hour, 1 minute and 1
        // second, gives "1:01", while 3700 gives "01:01" for 1 hour and 1 minute.
        const char *one, *two, *digits, *all;
    } cases[] = {
        {kDay + 3661, "1Day", "1Day1Hours", "1:01", "1Day1HoursEx1Minute1Second"},
        {kDay, "1Day", "1Day0Hours", "1:00", "1Day0HoursEx0Minute0Second"},
        {90000, "1Day", "1Day1Hours", "1:01", "1Day1HoursEx0Minute0Second"},
        {kDay - 1, "23Hours", "23Hours59Minute", "23:59", "23HoursEx59Minute59Second"},
        {3700, "1Hours", "1Hours1Minute", "01:01", "1HoursEx1Minute40Second"},
        {3600, "1Hours", "1Hours0Minute", "01:00", "1HoursEx0Minute0Second"},
        {61, "1Minute", "1Minute1Second", "01:01", "1Minute1Second"},
        {59, "59Second", "0Minute59Second", "00:59", "59Second"},
        {0, "0Second", "0Minute0Second", "00:00", "0Second"},
    };
    for (const auto& [s, one, two, digits, all] : cases) {
        EXPECT_EQ(DateFormatHelper::FormatMaxUnitDayOutOne(s), one);
        EXPECT_EQ(DateFormatHelper::FormatMaxUnitDayOutTwo(s), two);
        EXPECT_EQ(DateFormatHelper::FormatMaxUnitTimeOutTwo(s), digits);
        EXPECT_EQ(DateFormatHelper::FormatRemainTime(s), all);
    }
    EXPECT_EQ(DateFormatHelper::FormatColorMaxUnitDayOutTwo(61), "[a1ee3e]1[-]Minute[a1ee3e]1[-]Second");
    // Colours the whole text once instead of each number, and leaves out the odd second of 3661.
    EXPECT_EQ(DateFormatHelper::FormatColorMaxUnitDayOutTwoEx(3661), "[a1ee3e]1HoursEx1Minute[-]");
}

TEST_F(DateFormatTest, ShowsClockTimes) {
    const struct {
        int s;
        bool showHour;
        const char* text;
    } cases[] = {{59, false, "00:59"},
                 {3599, false, "59:59"},
                 {3600, false, "01:00:00"},
                 {59, true, "00:00:59"},
                 {360000, false, "100:00:00"}};
    // Hours appear from 3600 seconds on, or earlier if asked for, and never turn into days: 360000
    // / 3600 = 100.
    for (const auto& [s, showHour, text] : cases) EXPECT_EQ(DateFormatHelper::FormatTime(s, showHour), text);
}

TEST_F(DateFormatTest, SpellsDays) {
    const struct {
        int n;
        const char* text;
    } cases[] = {{0, ""},         {1, "One"},     {10, "Ten"},    {11, "TenOne"},
                 {19, "TenNine"}, {20, "TwoTen"}, {25, "TwoFive"}};
    // Up to 20 the word for ten is spoken, but 25 drops it and lists its digits.
    for (const auto& [n, text] : cases) EXPECT_EQ(DateFormatHelper::FormatCaseDayNum(n), text);
    EXPECT_EQ(DateFormatHelper::FormatDateDayNum(1), "UI_Summon_Today");
    EXPECT_EQ(DateFormatHelper::FormatDateDayNum(2), "UI_Summon_Tomorrow");
    // The calls above may have logged keys too, so only those of the next call are to count.
    log.clear();
    // Today is day 1, so 12 means in eleven days, spelled from "Ten" and "One".
    EXPECT_EQ(DateFormatHelper::FormatDateDayNum(12), "UI_Summon_Days");
    EXPECT_TRUE(Logged("key Ten") && Logged("key One")) << "the words of eleven";
}
