#pragma once

#include <vector>

#include "framework/core/actors/singleton.h"
#include "game/time/i_time_observer.h"

namespace Corvanta::Game {

// The game's clock for all that counts in whole seconds of real time. Each second it calls its observers, in
// the order in which they were added, and then sends OnTimeRefresh.
class TimeUpdateMgr final : public Tovin::Object, public Tovin::TSingleton<TimeUpdateMgr> {
public:
    // The first tick comes a second later. Observers may be added before.
    void Start();

    void AddObserver(Tovin::Ref<ITimeObserver> ob);
    void RemoveObserver(Tovin::Ref<ITimeObserver> ob);

    // The application went to the background, and came back.
    void Pause();
    void Resume();
    // Tells all observers that they are finished, but keeps them.
    void End();

private:
    using Observers = std::vector<Tovin::Ref<ITimeObserver>>;

    void Tick(int count);
    bool Has(const Tovin::Ref<ITimeObserver>& ob) const;
    void ForEach(void (ITimeObserver::*call)());

    Observers m_Observers;
    Tovin::Ref<ITimeObserver> m_Finishing; // may leave once more
    int m_TimerId = -1;
};

} // namespace Corvanta::Game
