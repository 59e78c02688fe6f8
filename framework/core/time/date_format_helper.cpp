/*
 * Turns spans of seconds and small day numbers into text, with words from the language table. Span
 * splits the seconds into days, hours, minutes and seconds, and a format picks the units it shows
 * by the size of the span. Smaller units that aren't shown are cut off, not rounded.
 */
#include "framework/core/time/date_format_helper.h"

#include <array>

#include "framework/core/text/formatting.h"
#include "framework/tables/sheets/td_language_table.h"

namespace Tovin {
namespace {

constexpr int64_t kMinute = 60, kHour = 60 * kMinute, kDay = 24 * kHour;

std::string Word(const char* key) { return TDLanguageTable::Get(key); }

struct Span {
    int64_t days, hours, minutes, secs;

    // Each part is what the larger units leave: 93784 gives 1 day, 2 hours, 3 minutes and 4
    // seconds.
    explicit Span(int64_t s)
        : days(s / kDay), hours(s % kDay / kHour), minutes(s % kHour / kMinute), secs(s % kMinute) {}
};

// Number, word, number, word: the largest unit that there is and the next smaller one, at least minutes and
// seconds.
std::string TwoUnits(const char* format, int64_t s, const char* hourKey) {
    const Span span(s);
    if (s >= kDay) return Format(format, span.days, Word("Day"), span.hours, Word(hourKey));
    if (span.hours > 0) return Format(format, span.hours, Word(hourKey), span.minutes, Word("Minute"));
    // Under a minute the minutes still show: 45 gives 0 minutes and 45 seconds.
    return Format(format, span.minutes, Word("Minute"), span.secs, Word("Second"));
}

} // namespace

std::string DateFormatHelper::FormatCaseOneToTen(int n) {
    constexpr std::array kWords{"One", "Two",   "Three", "Four", "Five",
                                "Six", "Seven", "Eight", "Nine", "Ten"};
    return n >= 1 && n <= 10 ? Word(kWords[static_cast<size_t>(n - 1)]) : "";
}

std::string DateFormatHelper::FormatCaseDayNum(int n) {
    // 0 and below get an empty text here.
    if (n <= 10) return FormatCaseOneToTen(n);
    const std::string tens = FormatCaseOneToTen(n < 20 ? 10 : n / 10);
    // A remainder of 0 has no word of its own, so the one for 10 stands in: 30 becomes "Three"
    // "Ten".
    return tens + FormatCaseOneToTen(n % 10 == 0 ? 10 : n % 10);
}

std::string DateFormatHelper::FormatDateDayNum(int n) {
    if (n == 1) return Word("UI_Summon_Today");
    if (n == 2) return Word("UI_Summon_Tomorrow");
    // Today counts as 1, so the days to wait are one fewer than n.
    return TDLanguageTable::GetFormat("UI_Summon_Days", FormatCaseDayNum(n - 1));
}

std::string DateFormatHelper::FormatMaxUnitDayOutOne(int64_t s) {
    const Span span(s);
    if (s >= kDay) return Format("{0}{1}", span.days, Word("Day"));
    if (span.hours > 0) return Format("{0}{1}", span.hours, Word("Hours"));
    if (span.minutes > 0) return Format("{0}{1}", span.minutes, Word("Minute"));
    return Format("{0}{1}", span.secs, Word("Second"));
}

std::string DateFormatHelper::FormatMaxUnitDayOutTwo(int64_t s) {
    return TwoUnits("{0}{1}{2}{3}", s, "Hours");
}
std::string DateFormatHelper::FormatColorMaxUnitDayOutTwo(int64_t s) {
    return TwoUnits("[a1ee3e]{0}[-]{1}[a1ee3e]{2}[-]{3}", s, "Hours");
}
std::string DateFormatHelper::FormatColorMaxUnitDayOutTwoEx(int64_t s) {
    return TwoUnits("[a1ee3e]{0}{1}{2}{3}[-]", s, "HoursEx");
}

std::string DateFormatHelper::FormatMaxUnitTimeOutTwo(int64_t s) {
    const Span span(s);
    if (s >= kDay) return Format("{0}:{1:D2}", span.days, span.hours);
    if (span.hours > 0) return Format("{0:D2}:{1:D2}", span.hours, span.minutes);
    return Format("{0:D2}:{1:D2}", span.minutes, span.secs);
}

std::string DateFormatHelper::FormatRemainTime(int64_t s) {
    const Span span(s);
    std::string text;
    // Tests the whole span, not its parts, so a zero between two units is kept: 86404 gives 1 day,
    // 0 hours, 0 minutes and 4 seconds.
    if (s >= kDay) text += Format("{0}{1}", span.days, Word("Day"));
    if (s >= kHour) text += Format("{0}{1}", span.hours, Word("HoursEx"));
    if (s >= kMinute) text += Format("{0}{1}", span.minutes, Word("Minute"));
    return text + Format("{0}{1}", span.secs, Word("Second"));
}

std::string DateFormatHelper::FormatTime(int s, bool showHour) {
    // Hours aren't cut at a day: 93784 gives 26:03:04.
    const int hours = s / 3600, minutes = s % 3600 / 60, secs = s % 60;
    // 184 gives 03:04, or 00:03:04 when the hour is wanted.
    if (showHour || hours != 0) return Format("{0:D2}:{1:D2}:{2:D2}", hours, minutes, secs);
    return Format("{0:D2}:{1:D2}", minutes, secs);
}

} // namespace Tovin
