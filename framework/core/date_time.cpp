/*
 * Converts between tick counts and calendar dates, with std::chrono doing the calendar work. Both
 * directions go through whole days since the Unix epoch, and the date parts, the text form and the
 * parser build on that.
 */
#include "framework/core/date_time.h"

#include <charconv>

#include "framework/core/formatting.h"

namespace Tovin {
namespace {

using Engine::Clock;

std::chrono::year_month_day Calendar(DateTime time) {
    // Before 1970 the difference is negative and the division rounds toward zero, which is right
    // just for whole days; hence Date() first.
    const int64_t days = (time.Date().ticks - Clock::kUnixEpochTicks) / Clock::kTicksPerDay;
    return std::chrono::sys_days(std::chrono::days(days));
}

DateTime FromCalendar(std::chrono::year_month_day date) {
    return {Clock::kUnixEpochTicks +
            std::chrono::sys_days(date).time_since_epoch().count() * Clock::kTicksPerDay};
}

std::chrono::year_month_day YearMonthDay(int year, int month, int day) {
    return {std::chrono::year(year), std::chrono::month(static_cast<unsigned>(month)),
            std::chrono::day(static_cast<unsigned>(day))};
}

} // namespace

// Doesn't check the day: 30 February 2023 comes out as 2 March. ParseDate does check.
DateTime DateTime::Of(int year, int month, int day) { return FromCalendar(YearMonthDay(year, month, day)); }

int DateTime::Year() const { return static_cast<int>(Calendar(*this).year()); }
int DateTime::Month() const { return static_cast<int>(static_cast<unsigned>(Calendar(*this).month())); }
int DateTime::Day() const { return static_cast<int>(static_cast<unsigned>(Calendar(*this).day())); }
int DateTime::DayOfYear() const {
    // Any hour of 1 January gives 0 + 1 = 1, and 1 February gives 32.
    return static_cast<int>((ticks - Of(Year(), 1, 1).ticks) / Clock::kTicksPerDay) + 1;
}

std::string DateTime::DateText() const { return Format("{0:D4}-{1:D2}-{2:D2}", Year(), Month(), Day()); }

std::optional<DateTime> DateTime::ParseDate(std::string_view text) {
    if (text.size() != 10 || text[4] != '-' || text[7] != '-') return std::nullopt;
    const auto number = [&](size_t from, size_t count) {
        int value = 0;
        const char* end = text.data() + from + count;
        const auto read = std::from_chars(text.data() + from, end, value);
        // The whole field must be read, so "1a" gives -1, which the test below rejects along with
        // zero and negative numbers.
        return read.ec == std::errc() && read.ptr == end ? value : -1;
    };
    const int year = number(0, 4), month = number(5, 2), day = number(8, 2);
    if (year < 1 || month < 1 || day < 1) return std::nullopt;
    const auto date = YearMonthDay(year, month, day);
    // Catches days the month lacks: "2023-02-29" fails, "2024-02-29" passes.
    return date.ok() ? std::optional(FromCalendar(date)) : std::nullopt;
}

} // namespace Tovin
