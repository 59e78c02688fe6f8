/*
 * Checks the calendar arithmetic of DateTime and its conversion to and from text. Parsing is
 * strict: a text must have the exact layout and name a real moment, or there is no result.
 */
#include "framework/core/time/date_time.h"

#include <gtest/gtest.h>

using namespace Tovin;

TEST(DateTime, KnowsTheCalendar) {
    const DateTime noon = DateTime::Of(2024, 12, 31) + std::chrono::hours(12);
    EXPECT_EQ(noon.DayOfYear(), 366);
    EXPECT_EQ(noon.DateText(), "2024-12-31");
    EXPECT_EQ(noon.Date(), DateTime::ParseDate("2024-12-31"));
    EXPECT_EQ(DateTime().DateText(), "0001-01-01");
    EXPECT_EQ(DateTime::Of(1970, 1, 1), DateTime::UnixEpoch());
    // 2024 is a leap year, so February has 29 days and the year 366.
    EXPECT_EQ(DateTime::Of(2024, 3, 1) - DateTime::Of(2024, 2, 1), std::chrono::days(29));
    // Years begin at 1, and single digits or trailing characters aren't tolerated.
    for (const char* text :
         {"", "2024-12-32", "2023-02-29", "0000-01-01", "12/31/2024", "2024-1-1", "2024-12-3x"}) {
        EXPECT_FALSE(DateTime::ParseDate(text)) << text;
    }

    const DateTime evening = DateTime::Of(2026, 12, 25) + std::chrono::seconds(18 * 3600 + 30 * 60 + 5);
    EXPECT_EQ(evening.Text(), "2026-12-25 18:30:05");
    EXPECT_EQ(DateTime::Parse("2026-12-25 18:30:05"), evening);
    for (const char* text : {"", "2026-12-25", "2026-12-25 24:00:00", "2026-12-25 18:60:00",
                             "2026-12-25 18:30:-5", "2026-13-25 18:30:05", "25.12.2026 18:30:05"}) {
        EXPECT_FALSE(DateTime::Parse(text)) << text;
    }
}
