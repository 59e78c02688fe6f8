/*
 * Turns start and minute counters kept in Settings into milestone events for the hub. Each start
 * checks the day and updates the start counters, while each minute played adds to a lifetime total
 * and a daily one. A finished day is judged at the first start of a later day, because only then
 * is its count complete. The event names of the two daily checks double as the Settings keys for
 * the day last seen.
 */
#include "sdk/analytics/login_events.h"

#include <algorithm>
#include <array>

#include "engine/storage/settings.h"
#include "framework/core/platform/data_analysis_define.h"
#include "sdk/analytics/data_analysis_mgr.h"

namespace Tovin {

using Define = DataAnalysisDefine;
using Engine::Settings;

void LoginEvents::Send() {
    CountFirstDays();
    CheckStillPlaying();
    CountStartsOfDay();
    CheckOnlineTime();
}

void LoginEvents::CountMinute() {
    constexpr const char* kAllKey = "online_minutes_all";
    constexpr std::array kMarks{1, 2, 3, 5, 10, 20, 30, 60, 120};
    const int minutes = Settings::GetInt(kAllKey) + 1;
    Settings::SetInt(kAllKey, minutes);
    Settings::SetInt(Define::LOGIN_DAILY_TIMES, Settings::GetInt(Define::LOGIN_DAILY_TIMES) + 1);
    // The total grows by one a call, so each mark is met exactly: 30 reports, 31 doesn't.
    if (std::ranges::count(kMarks, minutes) > 0)
        m_Hub.CustomEventLifeCircleSingle("life_time_minute_" + std::to_string(minutes));
}

// The starts of the first five days, told once they are over.
void LoginEvents::CountFirstDays() {
    constexpr int kDays = 5;
    // Not under the event's name, which is taken by the mark that it was sent.
    constexpr const char* kCountKey = "login_count_first5";
    const int count = Settings::GetInt(kCountKey);
    if (m_Today >= kDays) {
        m_Hub.CustomEventLifeCircleSingle(Define::LOGIN_COUNT_INDAY + std::to_string(kDays),
                                          std::to_string(count));
        return;
    }
    Settings::SetInt(kCountKey, count + 1);
    Settings::Save();
}

void LoginEvents::CheckStillPlaying() {
    constexpr int kDays = 7;
    // Day 7 isn't enough; day 8 is the first to report.
    if (m_Today > kDays) m_Hub.CustomEventLifeCircleSingle(Define::LOGIN_OUTDAY + std::to_string(kDays));
}

void LoginEvents::CountStartsOfDay() {
    constexpr int kStarts = 5;
    constexpr const char* kCountKey = "Log__Daily_Times5";
    const std::string event = Define::LOGIN_DAILY_COUNT + std::to_string(kStarts);
    // A day's first start leaves 0, so with this one it is as many as the last day had.
    int count = Settings::GetInt(kCountKey, -1) + 1;
    if (IsNewDay(event)) {
        // Five starts in a day leave 0, 1, 2, 3, 4; the next day's first start makes it 5 and
        // reports.
        if (count >= kStarts) m_Hub.CustomEventWithDate(event, "", true);
        count = 0;
    }
    Settings::SetInt(kCountKey, count);
    Settings::Save();
}

void LoginEvents::CheckOnlineTime() {
    constexpr int kMinutes = 10;
    const std::string event = Define::LOGIN_DAILY_TIMES + std::to_string(kMinutes);
    if (IsNewDay(event)) {
        // Exactly 10 minutes don't count, 11 do.
        if (Settings::GetInt(Define::LOGIN_DAILY_TIMES) > kMinutes)
            m_Hub.CustomEventWithDate(event, "", true);
        Settings::SetInt(Define::LOGIN_DAILY_TIMES, 0);
    }
    Settings::Save();
}

bool LoginEvents::IsNewDay(const std::string& key) {
    const int day = Settings::GetInt(key, -1);
    // Overwritten at once, so a second call in the same run answers false. With nothing stored,
    // -1, no day has ended.
    Settings::SetInt(key, m_Today);
    return day != -1 && day != m_Today;
}

} // namespace Tovin
