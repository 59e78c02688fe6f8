#pragma once

#include "game/time/i_time_observer.h"

namespace Corvanta::Game {

// Not used by the game yet.
// Counts a number of seconds down and tells by callbacks; any of them may be empty.
class TimeDefaultObserver final : public ITimeObserver {
public:
    using Call = Tovin::Run<>;
    explicit TimeDefaultObserver(int totalTime, Call onStart = {}, Call onTick = {}, Call onFinish = {},
                                 Call onPause = {}, Call onResume = {})
        : m_TotalTime(totalTime),
          m_OnStart(onStart),
          m_OnTick(onTick),
          m_OnFinish(onFinish),
          m_OnPause(onPause),
          m_OnResume(onResume) {}

    int GetTickCount() const override { return m_TickCount; }
    int GetTotalSeconds() const override { return m_TotalTime; }

    void OnStart() override { m_OnStart(); }
    void OnTick(int) override {
        ++m_TickCount;
        m_OnTick();
    }
    void OnFinished() override { m_OnFinish(); }
    void OnPause() override { m_OnPause(); }
    void OnResume() override { m_OnResume(); }

private:
    int m_TickCount = 0;
    int m_TotalTime;
    Call m_OnStart, m_OnTick, m_OnFinish, m_OnPause, m_OnResume;
};

} // namespace Corvanta::Game
