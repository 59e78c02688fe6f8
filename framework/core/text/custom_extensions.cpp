/*
 * Shortens numbers, parses colours, times a call and converts between DateTime and decimal time
 * stamps. The stamps of the current time are written by Stamp and read back by
 * GetTimeFromTimestamp; CheckedTime turns the latter's empty result into an exception for the
 * functions that can't go on without a time. CheckIsNewDay keeps its day in the stored settings,
 * so calling it can change what the next call returns.
 */
#include "framework/core/text/custom_extensions.h"

#include <charconv>

#include "engine/storage/settings.h"
#include "framework/core/maths/math_helper.h"
#include "framework/core/text/helper_text.h"

namespace Tovin::CustomExtensions {
namespace {

using Engine::Clock;

constexpr int64_t kTicksPerMillisecond = Clock::kTicksPerSecond / 1000;

// To the nearest one, halves to the even one.
int64_t Round(int64_t ticks, int64_t unit) {
    // With a unit of 10, 25 ticks give whole 2 and rest 5, a half that stays at the even 2, while
    // 35 go up to 4.
    const int64_t whole = ticks / unit, rest = ticks % unit;
    return whole + (rest * 2 > unit || (rest * 2 == unit && whole % 2 == 1) ? 1 : 0);
}
std::string Stamp(DateTime time, int64_t unit) {
    return std::to_string(Round((time - DateTime::UnixEpoch()).count(), unit));
}

DateTime CheckedTime(std::string_view timestamp) {
    const auto time = GetTimeFromTimestamp(timestamp);
    if (!time) throw std::invalid_argument("No time stamp: " + std::string(timestamp));
    return *time;
}

} // namespace

std::string GetScienceValueString(float originValue, int floatnum) {
    const bool isLarge = originValue >= 1000;
    const double value = isLarge ? originValue / 1000.0 : originValue;
    // With floatnum 10, 1234.5 becomes 1.2345, is cut from 12.345 to 12 and reads "1.2k".
    return Format(isLarge ? "{0}k" : "{0}",
                  static_cast<float>(MathHelper::CutOff(value * floatnum) / floatnum));
}

std::string TrimHeadChar(std::string_view str, std::string_view item) {
    while (!item.empty() && str.starts_with(item)) str.remove_prefix(item.size());
    return std::string(str);
}

Engine::Color HexToColor(std::string_view hex, bool alpha) {
    if (hex.starts_with('#')) hex = hex.substr(1, hex.find('#', 1) - 1);
    const auto part = [&](size_t i) {
        // Checked for each part as it is read, so 6 digits suffice without alpha, and 8 are needed
        // with it.
        if (hex.size() < 2 * i + 2) throw std::invalid_argument("Not a colour: " + std::string(hex));
        return static_cast<float>(Helper::ParseHex(hex.substr(2 * i, 2))) / 255;
    };
    return {part(0), part(1), part(2), alpha ? part(3) : 1};
}

void ProcessFuncRunTime(std::string_view tag, const Run<>& run) {
    // In seconds, hence the factor 1000 below. If run throws, nothing is logged and the exception
    // goes on to the caller.
    const double start = Clock::RealTime();
    run();
    Engine::Console::Info(Format("{0} 运行用时 : {1} ", tag, (Clock::RealTime() - start) * 1000));
}

int64_t CurrentTimeMillis() { return CurrentTimeMillis(DateTime::UtcNow().ticks); }
// Drops the fraction of a millisecond, whereas Stamp rounds, so the two can differ by one for the
// same moment.
int64_t CurrentTimeMillis(int64_t ticks) { return (ticks - Clock::kUnixEpochTicks) / kTicksPerMillisecond; }
std::string GetTimeStamp() { return Stamp(DateTime::Now(), kTicksPerMillisecond); }
std::string GetTimeStampSec() { return Stamp(DateTime::Now(), Clock::kTicksPerSecond); }
std::string GetTimeStampUni() { return Stamp(DateTime::UtcNow(), kTicksPerMillisecond); }
std::string GetTimeStampUniSec() { return Stamp(DateTime::UtcNow(), Clock::kTicksPerSecond); }
std::string GetTimeStamp(DateTime dt) {
    return std::to_string((dt - DateTime::UnixEpoch()).count() / Clock::kTicksPerSecond);
}

std::optional<DateTime> GetTimeFromTimestamp(std::string_view timestamp) {
    int64_t milliseconds = 0;
    const char* end = timestamp.data() + timestamp.size();
    const auto read = std::from_chars(timestamp.data(), end, milliseconds);
    if (read.ec != std::errc() || read.ptr != end) return std::nullopt;
    // What the calendar holds: the years 1 to 9999.
    constexpr int64_t kFirst = -62'135'596'800'000, kLast = 253'402'300'799'999;
    if (milliseconds < kFirst || milliseconds > kLast) return std::nullopt;
    return DateTime::UnixEpoch() + std::chrono::milliseconds(milliseconds);
}

int64_t GetSecFromTimestamps(std::string_view timestamp) {
    // Now is local time, so the stamp must be a local one, as from GetTimeStamp; with a UTC stamp
    // the zone's offset would end up in the result.
    return (DateTime::Now() - CheckedTime(timestamp)).count() / Clock::kTicksPerSecond;
}

std::string GetTimeStampAfterSec(std::string_view timestamp, int sec) {
    return Stamp(CheckedTime(timestamp) + std::chrono::seconds(sec), kTicksPerMillisecond);
}

int CheckIsNewDay(const std::string& dayKey) {
    const std::string stored = Engine::Settings::GetText(dayKey);
    const auto last = DateTime::ParseDate(stored);
    const int days = stored.empty() ? 999999
                     : !last        ? -1
                                    : static_cast<int>((DateTime::Today() - *last) / std::chrono::days(1));
    // An unreadable date is replaced too, while the same day, or one still ahead with its negative
    // count, leaves the store as it is.
    if (!last || days >= 1) {
        Engine::Settings::SetText(dayKey, DateTime::Today().DateText());
        Engine::Settings::Save();
    }
    return days;
}

} // namespace Tovin::CustomExtensions
