/*
 * Holds back the opening of a guide step behind a shield, then sends the event on which
 * OpenedCommand and its kind do their work. OnStart sends it at once or through a timer, and
 * OnFinish drops the shield and reports the follow-up number.
 */
#include "guide/commands/my_delay_command.h"

#include "framework/core/events/event_system.h"
#include "framework/core/time/timer.h"
#include "framework/ui/ui_mgr.h"
#include "game/ui/ui_mgr_extend.h"
#include "match3/play/event_id.h"

namespace Corvanta::Game {

using Tovin::EventSystem;
using Tovin::Timer;
using Tovin::UIID;

void MyDelayCommand::SetParam(const Tovin::GuideParams& params) {
    if (params.Count() > 0) DelayTime = params.Float(0);
    if (params.Count() > 1) m_NextStepId = params.Int(1);
    if (params.Count() > 2) m_NextStepTime = params.Int(2);
}

static void CloseShield() { Tovin::UIMgrExtend::S->TryClosePanel(UIID::GuideMaskPanel); }

// What is posted here comes true even if the step, or its guide, is over by then.

void MyDelayCommand::OnStart() {
    // A copy of the number, so that the timer's function needs nothing of this object.
    const int step = stepID();
    if (DelayTime <= 0) {
        EventSystem::S->Send(EventID::GuideDelayStart, step);
        return;
    }
    Tovin::UIMgr::S->OpenTopPanel(UIID::GuideMaskPanel);
    Timer::S->Post2Scale(
        [step](int) {
            EventSystem::S->Send(EventID::GuideDelayStart, step);
            CloseShield();
        },
        DelayTime);
}

void MyDelayCommand::OnFinish(bool) {
    // The step may end before the delay runs out, so the shield is closed here as well as in the
    // timer.
    CloseShield();
    const auto tell = [next = m_NextStepId](int) { EventSystem::S->Send(EventID::GuideEventTrigger, next); };
    if (m_NextStepTime > 0) Timer::S->Post2Scale(tell, static_cast<float>(m_NextStepTime));
    else tell(0);
}

} // namespace Corvanta::Game
