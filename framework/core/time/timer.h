#pragma once

#include <vector>

#include "framework/core/actors/mono_singleton.h"
#include "framework/core/time/date_time.h"
#include "framework/core/time/time_item.h"

namespace Tovin {

// Calls back after a time: once, several times or until cancelled. The callback hears how often its timer has
// fired, from 1. For the main thread.
//
// Delays count from the frame's time, not from the moment of posting, and a timer fires in the first frame
// whose time lies beyond its due time: never in the frame that posted it.
//
// It also watches the calendar and sends OnDateUpdate within a minute of local midnight.
class Timer final : public TMonoSingleton<Timer> {
public:
    static constexpr TMonoSingletonAttribute kPlace{"[Tools]/Timer"};

    // In real seconds, or in game time, which the time scale slows and stops. `repeat` is the number of runs,
    // less than 0 for ever. The result is an id, never 0 and never given out again.
    int Post2Really(Run<int> callback, float delay, int repeat = 1);
    int Post2Scale(Run<int> callback, float delay, int repeat = 1);
    // Once, at a local time. A past one is made up for in the next frame.
    int Post2Really(Run<int> callback, DateTime toTime);
    void Post2Really(TimeItem* item);
    void Post2Scale(TimeItem* item);

    // False for a timer that is over, or never was. Safe from inside callbacks.
    bool Cancel(int id);

    // Both clocks as this frame began. Floats would no longer tell frames apart once the game is open for
    // days.
    double currentUnScaleTime() const { return m_CurrentUnScaleTime; }
    double currentScaleTime() const { return m_CurrentScaleTime; }

    // Reads both clocks now.
    void StartMgr();
    // Drops all timers, the calendar's own included.
    void ResetMgr();

    ~Timer() override { ResetMgr(); }

protected:
    void OnSingletonInit() override;
    void OnFrame() override;

private:
    using Heap = BinaryHeap<TimeItem>;

    void RunDue(Heap& heap, double now);
    void Post(Heap& heap, double now, TimeItem* item);
    static void Drop(Heap& heap);
    void StartDateChecker();
    void OnPassDayEvent(int tick);

    Heap m_UnScaleTimeHeap{128, eBinaryHeapSortMode::kMin};
    Heap m_ScaleTimeHeap{128, eBinaryHeapSortMode::kMin};
    double m_CurrentUnScaleTime = -1;
    double m_CurrentScaleTime = -1;
    int m_LastDay4Year = 0;
};

// The timers of one owner, to cancel them together.
class TimerHelper {
public:
    void Add(int id) { m_TimerIds.push_back(id); }
    void Clear();

private:
    std::vector<int> m_TimerIds;
};

} // namespace Tovin
