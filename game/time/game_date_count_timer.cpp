/*
 * Refills a counter by one per interval against a wall-clock deadline kept in the settings, so
 * time with the game closed counts too. StartTimer ticks towards that deadline or, if it has
 * passed, goes straight to OnTimerReach, which credits the intervals gone by and arms the next
 * countdown until the counter is full.
 */
#include "game/time/game_date_count_timer.h"

#include <algorithm>
#include <cmath>

#include "engine/storage/settings.h"
#include "framework/core/time/timer.h"

namespace Corvanta::Game {

using Engine::Settings;
using Tovin::DateTime;
using Tovin::Timer;

static constexpr const char* kCount = "curcount";
static constexpr const char* kDeadline = "savetime";

GameDateCountTimer::GameDateCountTimer(int count, int intervalSecs)
    : m_IntervalSecs(std::max(intervalSecs, 1)), m_Count(count) {
    // Only a missing or unreadable deadline is replaced, by one a whole interval ahead.
    if (const auto stored = DateTime::Parse(Settings::GetText(kDeadline))) m_DeadLineTime = *stored;
    else SetDeadline(DateTime::Now() + std::chrono::seconds(m_IntervalSecs));
    m_CurrentCount = Settings::GetInt(kCount);
}

void GameDateCountTimer::StartTimer() {
    if (m_DeadLineTime > DateTime::Now()) StartCountDown();
    else OnTimerReach();
}
void GameDateCountTimer::StopTimer() {
    if (m_TimerId != -1 && Timer::S) Timer::S->Cancel(m_TimerId);
    m_TimerId = -1;
}

void GameDateCountTimer::MinusCount(int amount) {
    SetCount(std::max(0, m_CurrentCount - amount));
    // A pending interval runs on, so spending doesn't put off the next gain.
    if (m_TimerId != -1 || m_DeadLineTime > DateTime::Now()) return;
    SetDeadline(DateTime::Now() + std::chrono::seconds(m_IntervalSecs));
    StartCountDown();
}

void GameDateCountTimer::SetDeadline(DateTime time) {
    m_DeadLineTime = time;
    Settings::SetText(kDeadline, time.Text());
}
void GameDateCountTimer::SetCount(int count) {
    m_CurrentCount = count;
    Settings::SetInt(kCount, count);
}

void GameDateCountTimer::StartCountDown() {
    // Keeps it to one timer at a time, whoever calls.
    StopTimer();
    m_TimerId = Timer::S->Post2Really(Tovin::Bind<&GameDateCountTimer::OnTick>(this), 1, -1);
}

void GameDateCountTimer::OnTick(int) {
    const DateTime now = DateTime::Now();
    const std::chrono::duration<double> left = m_DeadLineTime - now;
    if (ticktockAction) ticktockAction(static_cast<int>(std::lround(left.count())));
    // The callback above may have stopped the timer; then nothing is credited.
    if (m_TimerId != -1 && m_DeadLineTime <= now) OnTimerReach();
}

void GameDateCountTimer::OnTimerReach() {
    // Must come before CheckOfflineTime, which may start the next timer.
    StopTimer();
    CheckOfflineTime();
    if (timerReachAction) timerReachAction();
}

// The one that was due, and one for each whole interval since.
void GameDateCountTimer::CheckOfflineTime() {
    const auto interval = std::chrono::seconds(m_IntervalSecs);
    // With an interval of 1800 and a deadline 4000 seconds ago, more is 2: a count of 1 becomes 4,
    // and the deadline moves on by 5400, to 1400 seconds from now.
    const int64_t more = std::max<int64_t>(0, (DateTime::Now() - m_DeadLineTime) / interval);
    SetCount(static_cast<int>(std::min<int64_t>(m_CurrentCount + 1 + more, m_Count)));
    // When full, the deadline stays in the past with no timer running, which is how MinusCount
    // knows to begin a fresh interval.
    if (m_CurrentCount >= m_Count) return;
    SetDeadline(m_DeadLineTime + (more + 1) * interval);
    StartCountDown();
}

} // namespace Corvanta::Game
