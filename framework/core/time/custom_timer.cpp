/*
 * Counts down by taking one tick off the time left at each call from a repeating Timer. The
 * timer's id is -1 while nothing is scheduled. A pause only cancels the timer and keeps the time
 * left for ResumeTimer, while a stop sets it to 0.
 */
#include "framework/core/time/custom_timer.h"

#include <algorithm>
#include <cmath>

#include "framework/core/log/log.h"
#include "framework/core/time/timer.h"

namespace Tovin {

void CustomTimer::StartTimer() {
    m_CurrentSeconds = m_TotalSeconds;
    if (timerStartAction) timerStartAction();
    ResumeTimer();
}

void CustomTimer::ResumeTimer() {
    // Without this a second resume would leave two timers ticking.
    Cancel();
    m_TimerId = Timer::S->Post2Really(Bind<&CustomTimer::OnTick>(this), m_Tick, -1);
}

void CustomTimer::OnTick(int) {
    m_CurrentSeconds -= m_Tick;
    // Ten ticks of a tenth aren't quite a second.
    if (m_CurrentSeconds <= m_TotalSeconds * 1e-6) {
        // Its owner may well be done with it now.
        const auto life = TakeLife();
        OnTimerReached();
        if (!life.IsAlive()) return;
    }
    // Rounded to whole seconds: 3.7 is told as 4. After the end this tells 0, unless the reach
    // action started the countdown again.
    if (timerTickAction) timerTickAction(static_cast<float>(std::nearbyint(m_CurrentSeconds)));
}

void CustomTimer::OnTimerReached() {
    // Stops before telling, so that the action can start the countdown anew.
    ForceStop();
    Log::i("timer reached");
    if (timerReachAction) timerReachAction();
}

void CustomTimer::UpdateTimer(float delta, float total) {
    if (total > 0) m_TotalSeconds = total;
    m_CurrentSeconds = std::clamp<double>(m_CurrentSeconds + delta, 0, m_TotalSeconds);
    if (m_TimerId == -1) StartTimer();
}

void CustomTimer::ForceStop() {
    Cancel();
    m_CurrentSeconds = 0;
}

void CustomTimer::Cancel() {
    if (m_TimerId != -1 && Timer::S) Timer::S->Cancel(m_TimerId);
    m_TimerId = -1;
}

} // namespace Tovin
