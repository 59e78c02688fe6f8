#pragma once

#include <cstdint>
#include <string_view>

#include "framework/core/time/date_time.h"

namespace Tovin {

// Questions about the time since and until. Times that are kept as text are ticks in decimal.
class TimeHelper {
public:
    // The earliest date for an empty text.
    static DateTime TicksToDateTime(std::string_view ticks);
    // Whole seconds since then, negative for a time to come. An empty text is an age ago: 2147483647.
    static int64_t PassSecond(std::string_view ticks);
    static TimeSpan GetSurplusTime(DateTime target) { return target - DateTime::Now(); }
    static TimeSpan GetPastTime(DateTime target) { return DateTime::Now() - target; }
    static bool IsToday(DateTime target) { return target.Date() == DateTime::Today(); }
    static bool IsYesterday(DateTime target) {
        return DateTime::Today() - target.Date() == std::chrono::days(1);
    }
};

} // namespace Tovin
