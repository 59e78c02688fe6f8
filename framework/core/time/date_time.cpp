/*
 * Converts between ticks and calendar dates, and between these and text. Dates go through a count
 * of days from the Unix epoch, which the chrono calendar turns into year, month and day. Parsing
 * needs the fixed layout, numbers within their ranges and a day that exists, and gives nothing if
 * one of these fails.
 */
#include "framework/core/time/date_time.h"

#include <charconv>

#include "framework/core/text/formatting.h"

namespace Tovin {
namespace {

using Engine::Clock;

std::chrono::year_month_day Calendar(DateTime time) {
    // Date() cuts to midnight first, so the division is exact. Otherwise times before 1970 would
    // round toward zero, to the next day.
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

DateTime DateTime::Of(int year, int month, int day) { return FromCalendar(YearMonthDay(year, month, day)); }

std::optional<DateTime> DateTime::OfValid(int year, int month, int day) {
    // The calendar's own types hold less than an int.
    if (year < 1 || year > 9999 || month < 1 || month > 12 || day < 1 || day > 31) return std::nullopt;
    const auto date = YearMonthDay(year, month, day);
    // Knows the length of each month: 2024-02-29 passes, 2023-02-29 does not.
    return date.ok() ? std::optional(FromCalendar(date)) : std::nullopt;
}

int DateTime::Year() const { return static_cast<int>(Calendar(*this).year()); }
int DateTime::Month() const { return static_cast<int>(static_cast<unsigned>(Calendar(*this).month())); }
int DateTime::Day() const { return static_cast<int>(static_cast<unsigned>(Calendar(*this).day())); }
int DateTime::DayOfYear() const {
    // January 1 is 0 days after itself, hence the added 1; February 1 gives 32.
    return static_cast<int>((ticks - Of(Year(), 1, 1).ticks) / Clock::kTicksPerDay) + 1;
}

std::string DateTime::DateText() const { return Format("{0:D4}-{1:D2}-{2:D2}", Year(), Month(), Day()); }

std::string DateTime::Text() const {
    const int64_t seconds = ticks % Clock::kTicksPerDay / Clock::kTicksPerSecond;
    // 66605 seconds since midnight give 18:30:05.
    return Format("{0} {1:D2}:{2:D2}:{3:D2}", DateText(), seconds / 3600, seconds / 60 % 60, seconds % 60);
}

// Digits only; -1 for anything else.
static int Number(std::string_view text, size_t from, size_t count) {
    int value = 0;
    const char* end = text.data() + from + count;
    const auto read = std::from_chars(text.data() + from, end, value);
    // The read must also reach the end, so "1x" gives -1, not 1.
    return read.ec == std::errc() && read.ptr == end ? value : -1;
}

std::optional<DateTime> DateTime::Parse(std::string_view text) {
    // The length is tested first, so the positions read here and below exist.
    if (text.size() != 19 || text[10] != ' ' || text[13] != ':' || text[16] != ':') return std::nullopt;
    const auto date = ParseDate(text.substr(0, 10));
    const int hours = Number(text, 11, 2), minutes = Number(text, 14, 2), seconds = Number(text, 17, 2);
    const auto isPart = [](int number, int end) { return number >= 0 && number < end; };
    if (!date || !isPart(hours, 24) || !isPart(minutes, 60) || !isPart(seconds, 60)) return std::nullopt;
    return *date + std::chrono::seconds(hours * 3600 + minutes * 60 + seconds);
}

std::optional<DateTime> DateTime::ParseDate(std::string_view text) {
    if (text.size() != 10 || text[4] != '-' || text[7] != '-') return std::nullopt;
    // A part that is no number comes as -1, which OfValid refuses.
    return OfValid(Number(text, 0, 4), Number(text, 5, 2), Number(text, 8, 2));
}

} // namespace Tovin
