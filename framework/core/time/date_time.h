#pragma once

#include <chrono>
#include <compare>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/clock.h"

namespace Tovin {

// A span of time in 100-nanosecond ticks.
using TimeSpan = std::chrono::duration<int64_t, std::ratio<1, Engine::Clock::kTicksPerSecond>>;

// A clock reading, without a time zone: ticks of 100 nanoseconds since 0001-01-01 00:00.
struct DateTime {
    int64_t ticks = 0;

    static DateTime Now() { return {Engine::Clock::LocalTicks()}; }
    static DateTime UtcNow() { return {Engine::Clock::UtcTicks()}; }
    static DateTime Today() { return Now().Date(); }
    static DateTime Of(int year, int month, int day);
    // Nothing for what is no day of the years 1 to 9999.
    static std::optional<DateTime> OfValid(int year, int month, int day);
    static constexpr DateTime UnixEpoch() { return {Engine::Clock::kUnixEpochTicks}; }

    // Midnight of that day.
    DateTime Date() const { return {ticks - ticks % Engine::Clock::kTicksPerDay}; }
    int Year() const;
    int Month() const;
    int Day() const;
    int DayOfYear() const; // from 1

    // "2026-12-25". Stored settings keep days in this form, whatever the system's language.
    std::string DateText() const;
    // The same with the time of day: "2026-12-25 18:30:05".
    std::string Text() const;
    // Nothing for any other text.
    static std::optional<DateTime> ParseDate(std::string_view text);
    static std::optional<DateTime> Parse(std::string_view text);

    auto operator<=>(const DateTime&) const = default;
    TimeSpan operator-(DateTime other) const { return TimeSpan(ticks - other.ticks); }
    DateTime operator+(TimeSpan span) const { return {ticks + span.count()}; }
    DateTime operator-(TimeSpan span) const { return {ticks - span.count()}; }
};

} // namespace Tovin
