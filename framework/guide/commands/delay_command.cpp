/*
 * Ends the step from a single game-time timer, which OnFinish cancels if it is still pending.
 */
#include "framework/guide/commands/delay_command.h"

#include "framework/core/time/timer.h"

namespace Tovin {

void DelayCommand::OnStart() {
    m_Timer = Timer::S->Post2Scale(Bind<&DelayCommand::OnTimeReach>(this), m_Delay);
}

void DelayCommand::OnTimeReach(int) {
    // Already firing, so OnFinish has nothing to cancel.
    m_Timer = -1;
    FinishStep();
}

void DelayCommand::OnFinish(bool) {
    if (m_Timer > 0) Timer::S->Cancel(m_Timer);
    m_Timer = -1;
}

} // namespace Tovin
