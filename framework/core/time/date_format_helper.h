#pragma once

#include <cstdint>
#include <string>

namespace Tovin {

// Not used by the game yet.
// Days and spans of time as the player reads them, in the words of the player's language. Spans are in
// seconds. The examples are for 1 day, 2 hours, 3 minutes and 4 seconds, and the day is left out where there
// is none, and so on.
class DateFormatHelper {
public:
    // "Seven". Nothing outside 1 to 10.
    static std::string FormatCaseOneToTen(int n);
    // Numbers above 10 in two words: 12 is "Ten" "Two", 25 is "Two" "Five", 20 is "Two" "Ten".
    static std::string FormatCaseDayNum(int n);
    // 1 is today, 2 tomorrow, 3 in two days.
    static std::string FormatDateDayNum(int n);

    static std::string FormatMaxUnitDayOutOne(int64_t s); // 1d
    static std::string FormatMaxUnitDayOutTwo(int64_t s); // 1d2h
    // The same with the numbers, or all of it, in green.
    static std::string FormatColorMaxUnitDayOutTwo(int64_t s);
    static std::string FormatColorMaxUnitDayOutTwoEx(int64_t s);
    static std::string FormatMaxUnitTimeOutTwo(int64_t s); // 1:02, without a day 02:03
    static std::string FormatRemainTime(int64_t s);        // 1d2h3m4s
    // 02:03:04, and below an hour 03:04 unless the hour is wanted. Days are counted as hours.
    static std::string FormatTime(int s, bool showHour);
};

} // namespace Tovin
