#pragma once

#include "framework/core/maths/binary_heap.h"
#include "framework/core/pools/object_pool.h"

namespace Tovin {

// One posted timer, as Timer keeps it. Pooled; it has an id from being set until it is recycled.
class TimeItem final : public IBinaryHeapElement, public ICacheAble, public ICacheType {
public:
    static TimeItem* Allocate(Run<int> callback, float delayTime, int repeatCount);
    // Nothing for a timer that is over.
    static TimeItem* GetTimeItemByID(int id);

    void Set(Run<int> callback, float delayTime, int repeatCount);
    // It never fires again, but keeps its place until its heap comes to it.
    void Cancel();
    // Counts and calls.
    void OnTimeTick();

    int id() const { return m_ID; }
    const Run<int>& callback() const { return m_Callback; }
    float DelayTime() const { return m_DelayTime; }
    bool NeedRepeat() const { return m_RepeatCount != 0; }
    bool isEnable() const { return m_IsEnable; }
    // When it is due, on the clock it was posted for.
    double sortScore() const override { return m_SortScore; }
    void SetSortScore(double score) { m_SortScore = score; }
    int heapIndex() const { return m_HeapIndex; }
    void SetHeapIndex(int index) override { m_HeapIndex = index; }
    void RebuildHeap(BinaryHeap<TimeItem>& heap) const { heap.RebuildAtIndex(m_HeapIndex); }

    void OnCacheReset() override;
    void Recycle2Cache() override { ObjectPool<TimeItem>::S->Recycle(this); }

private:
    int m_ID = -1;
    Run<int> m_Callback;
    int m_CallbackTick = 0;
    float m_DelayTime = 0;
    int m_RepeatCount = 0; // runs still to come; less than 0 for ever
    double m_SortScore = 0;
    int m_HeapIndex = 0;
    bool m_IsEnable = true;
};

} // namespace Tovin
