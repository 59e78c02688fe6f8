/*
 * Keeps timers in two heaps, one on real time and one on game time, each with the earliest due
 * time on top. A frame reads both clocks once, then fires what is due, real time first. Post
 * stamps an item with the frame's time plus its delay; RunDue takes it out, calls it, and posts it
 * again or recycles it. Cancel only marks an item, which is thrown away when it reaches the top.
 */
#include "framework/core/time/timer.h"

#include "engine/base/clock.h"
#include "framework/core/events/event_system.h"
#include "framework/core/log/log.h"

namespace Tovin {

int Timer::Post2Really(Run<int> callback, float delay, int repeat) {
    TimeItem* const item = TimeItem::Allocate(std::move(callback), delay, repeat);
    Post2Really(item);
    return item->id();
}

int Timer::Post2Scale(Run<int> callback, float delay, int repeat) {
    TimeItem* const item = TimeItem::Allocate(std::move(callback), delay, repeat);
    Post2Scale(item);
    return item->id();
}

int Timer::Post2Really(Run<int> callback, DateTime toTime) {
    // Whole seconds, cut off towards 0.
    int64_t seconds = (toTime - DateTime::Now()).count() / Engine::Clock::kTicksPerSecond;
    if (seconds < 0) {
        Log::w("Timer Set Pass Time...");
        seconds = 0;
    }
    return Post2Really(std::move(callback), static_cast<float>(seconds));
}

void Timer::Post2Really(TimeItem* item) { Post(m_UnScaleTimeHeap, m_CurrentUnScaleTime, item); }
void Timer::Post2Scale(TimeItem* item) { Post(m_ScaleTimeHeap, m_CurrentScaleTime, item); }

void Timer::Post(Heap& heap, double now, TimeItem* item) {
    item->SetSortScore(now + item->DelayTime());
    heap.Insert(item);
}

bool Timer::Cancel(int id) {
    TimeItem* const item = TimeItem::GetTimeItemByID(id);
    if (!item) return false;
    item->Cancel();
    return true;
}

void Timer::StartMgr() {
    m_CurrentUnScaleTime = Engine::Clock::UnscaledTime();
    m_CurrentScaleTime = Engine::Clock::Time();
}

void Timer::ResetMgr() {
    Drop(m_UnScaleTimeHeap);
    Drop(m_ScaleTimeHeap);
}

void Timer::Drop(Heap& heap) {
    while (TimeItem* const item = heap.Pop()) item->Recycle2Cache();
    heap.Clear();
}

void Timer::OnSingletonInit() {
    // The order matters: a later reset would drop the day check, and a check posted before the
    // clocks are read would count from -1.
    ResetMgr();
    StartMgr();
    StartDateChecker();
}

void Timer::OnFrame() {
    StartMgr();
    RunDue(m_UnScaleTimeHeap, m_CurrentUnScaleTime);
    RunDue(m_ScaleTimeHeap, m_CurrentScaleTime);
}

void Timer::RunDue(Heap& heap, double now) {
    // Also puts the item back when its callback throws: a timer that repeats goes on repeating.
    struct Firing {
        Timer& timer;
        Heap& heap;
        double now;
        TimeItem* item;
        ~Firing() {
            // The next run counts from this frame, not from the old due time: a 60 second timer
            // due at 100 that fires at 100.02 is next due at 160.02.
            if (item->isEnable() && item->NeedRepeat()) timer.Post(heap, now, item);
            else item->Recycle2Cache();
        }
    };
    // The top is read anew each time, as callbacks post and cancel.
    while (TimeItem* const top = heap.Top()) {
        // An item due exactly now waits for a later frame. Without that, a repeating timer with
        // delay 0 would go round this loop for ever.
        if (top->isEnable() && !(top->sortScore() < now)) return;
        const Firing firing{*this, heap, now, heap.Pop()};
        if (top->isEnable()) top->OnTimeTick();
    }
}

void Timer::StartDateChecker() {
    m_LastDay4Year = DateTime::Now().DayOfYear();
    Post2Really(Bind<&Timer::OnPassDayEvent>(this), 60.0f, -1);
}

void Timer::OnPassDayEvent(int) {
    const int today = DateTime::Now().DayOfYear();
    if (today == m_LastDay4Year) return;
    m_LastDay4Year = today;
    EventSystem::S->Send(EngineEventID::OnDateUpdate);
}

void TimerHelper::Clear() {
    while (!m_TimerIds.empty()) {
        const int id = m_TimerIds.back();
        m_TimerIds.pop_back();
        if (Timer::S) Timer::S->Cancel(id);
    }
}

} // namespace Tovin
