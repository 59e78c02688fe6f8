#pragma once

#include "framework/core/types.h"

namespace Tovin {

// Not used by the game yet.
// A countdown in real seconds that tells its owner about each tick and about its end. It ends with its owner.
class CustomTimer : public Object {
public:
    CustomTimer(float totalSeconds, float tick) : m_TotalSeconds(totalSeconds), m_Tick(tick) {}
    ~CustomTimer() override { Cancel(); }

    Run<> timerStartAction;
    Run<float> timerTickAction; // hears the time left, in whole seconds
    Run<> timerReachAction;     // before the last tick is told

    float TotalSeconds() const { return m_TotalSeconds; }
    float CurrentSeconds() const { return static_cast<float>(m_CurrentSeconds); } // left

    // From the total on.
    void StartTimer();
    // Adds to the time left, within 0 and the total; a positive total replaces the old one. Starts a
    // countdown that isn't running.
    void UpdateTimer(float delta, float total);
    void PauseTimer() { Cancel(); }
    void ResumeTimer();
    // Nobody hears of it.
    void ForceStop();
    void ResetTimer() { ForceStop(); }
    void OnDisable() { Cancel(); }

private:
    void OnTick(int);
    void OnTimerReached();
    void Cancel();

    float m_TotalSeconds;
    double m_CurrentSeconds = 0;
    float m_Tick;
    int m_TimerId = -1; // while not running
};

} // namespace Tovin
