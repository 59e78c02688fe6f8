/*
 * Drives all observers from one repeating timer. Tick calls those that are due, lets go of those
 * that have reached their total, and then tells the rest of the game by an event. Walks go over a
 * copy of the list, so a callback that changes the list doesn't upset them.
 */
#include "game/time/time_update_mgr.h"

#include <algorithm>

#include "framework/core/events/event_system.h"
#include "framework/core/log/log.h"
#include "framework/core/time/timer.h"
#include "match3/play/event_id.h"

namespace Corvanta::Game {

using Tovin::Log;
using Tovin::Ref;

void TimeUpdateMgr::Start() {
    // A second timer would make every observer count twice as fast.
    if (m_TimerId > 0) return;
    m_TimerId = Tovin::Timer::S->Post2Really(Tovin::Bind<&TimeUpdateMgr::Tick>(this), 1, -1);
}

bool TimeUpdateMgr::Has(const Ref<ITimeObserver>& ob) const {
    return std::find(m_Observers.begin(), m_Observers.end(), ob) != m_Observers.end();
}

void TimeUpdateMgr::AddObserver(Ref<ITimeObserver> ob) {
    if (Has(ob)) return Log::w("This time observer has been added before");
    // In the list before OnStart, so that an observer can already remove itself there.
    m_Observers.push_back(ob);
    ob->OnStart();
}

void TimeUpdateMgr::RemoveObserver(Ref<ITimeObserver> ob) {
    // An observer that removes itself in OnFinished has already been let go, which is no cause for
    // a warning.
    if (std::erase(m_Observers, ob) == 0 && ob != m_Finishing) Log::w("This time observer can't be found");
}

void TimeUpdateMgr::Tick(int count) {
    std::erase_if(m_Observers, [](const Ref<ITimeObserver>& ob) { return !ob; });
    Observers finished;
    for (const Ref<ITimeObserver>& ob : Observers(m_Observers)) {
        if (!ob) continue;
        const int interval = ob->GetTickInterval();
        // An interval of 5 is called at counts 5, 10 and so on. Zero must be ruled out before the
        // division.
        if (interval == -1 || (interval != 0 && count % interval == 0)) ob->OnTick(count);
        if (ob->GetTickCount() >= ob->GetTotalSeconds()) finished.push_back(ob);
    }
    // Finished only after all have ticked. One that an earlier OnFinished removed is skipped.
    for (const Ref<ITimeObserver>& ob : finished) {
        // Let go first, as it may begin anew.
        if (std::erase(m_Observers, ob) == 0) continue;
        m_Finishing = ob;
        ob->OnFinished();
    }
    m_Finishing = nullptr;
    Tovin::EventSystem::S->Send(EventID::OnTimeRefresh);
}

void TimeUpdateMgr::ForEach(void (ITimeObserver::*call)()) {
    for (const Ref<ITimeObserver>& ob : Observers(m_Observers)) {
        if (ob) (*ob.*call)();
    }
}
void TimeUpdateMgr::Pause() { ForEach(&ITimeObserver::OnPause); }
void TimeUpdateMgr::Resume() { ForEach(&ITimeObserver::OnResume); }
void TimeUpdateMgr::End() { ForEach(&ITimeObserver::OnFinished); }

} // namespace Corvanta::Game
