/*
 * Drives a label from an endless tween of one second. Each Tick moves the time by one, writes it
 * and may fire OnTimeReach. SetTime ticks as well but leaves the tween running, so the next step
 * can follow in less than a second.
 */
#include "framework/ui/widgets/time_label.h"

#include "engine/scene/scene_object.h"
#include "framework/core/time/date_format_helper.h"

namespace Tovin {

static const Engine::RegisterComponent<TimeLabel> registeredTimeLabel;

void TimeLabel::OnWake() {
    if (!m_TimeLabel) m_TimeLabel = Node().Get<Engine::Text>();
    // A tween without a target, so that nobody stops the clock by ending the animations of its object.
    m_Ticks = Engine::Tweens::Sequence()
                  .AppendInterval(1)
                  .AppendCallback([this] { Tick(); })
                  .SetLoops(Engine::Tween::kEndless);
    Tick();
}

void TimeLabel::SetTime(int seconds) {
    if (seconds != m_Time) m_HasTimeReach = false;
    m_Time = seconds;
    Tick();
}

void TimeLabel::Tick() {
    if (!m_IsRunning || !m_TimeLabel) return;
    m_Time += m_TimeMode == TimeMode::CoundDown ? -1 : 1;
    const int shown = m_ZeroPretect ? std::max(m_Time, 0) : m_Time;
    m_TimeLabel->SetText(CustomFormater ? CustomFormater(shown)
                                        : DateFormatHelper::FormatMaxUnitTimeOutTwo(shown));
    // Fires at -1 rather than 0: a countdown set to 2 shows 1, then 0, and fires one tick later.
    if (m_HasTimeReach || !OnTimeReach || m_Time >= 0) return;
    // Set before the call, so that a handler can start a new time with SetTime and have it armed.
    m_HasTimeReach = true;
    OnTimeReach();
}

} // namespace Tovin
