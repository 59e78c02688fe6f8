#pragma once

#include "framework/core/time/date_time.h"
#include "framework/core/types.h"

namespace Corvanta::Game {

// Not used by the game yet.
// Something that comes back one by one with time, also while the game is closed, such as keys or energy.
// There is one in an install, as the names of its settings are fixed.
//     GameDateCountTimer keys(5, 30 * 60);
//     keys.timerReachAction = ...;
//     keys.StartTimer();
class GameDateCountTimer final : public Tovin::Object {
public:
    // The most that there can be, and the seconds until the next one.
    GameDateCountTimer(int count, int intervalSecs);
    ~GameDateCountTimer() override { StopTimer(); }

    Tovin::Run<int> ticktockAction; // every second, with the seconds left
    Tovin::Run<> timerReachAction;  // when there is one more

    void StartTimer();
    void StopTimer();
    int CurrentCount() const { return m_CurrentCount; }
    // Uses up so many, at most all there are.
    void MinusCount(int amount);

private:
    void SetDeadline(Tovin::DateTime time);
    void SetCount(int count);
    void StartCountDown();
    void OnTick(int tick);
    void OnTimerReach();
    void CheckOfflineTime();

    int m_IntervalSecs;
    int m_Count;
    int m_CurrentCount = 0;
    Tovin::DateTime m_DeadLineTime;
    int m_TimerId = -1;
};

} // namespace Corvanta::Game
