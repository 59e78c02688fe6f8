/*
 * Hands out pooled timer records and finds them by id through one map shared by all of them. Set
 * enters a record under a new id and OnCacheReset takes it out, so an old id finds nothing even
 * when the same object serves a new timer.
 */
#include "framework/core/time/time_item.h"

#include <unordered_map>

namespace Tovin {
namespace {

int s_NextID = 0;
std::unordered_map<int, TimeItem*> s_TimeItemMap;

} // namespace

TimeItem* TimeItem::Allocate(Run<int> callback, float delayTime, int repeatCount) {
    TimeItem* const item = ObjectPool<TimeItem>::S->Allocate();
    item->Set(std::move(callback), delayTime, repeatCount);
    return item;
}

TimeItem* TimeItem::GetTimeItemByID(int id) {
    const auto found = s_TimeItemMap.find(id);
    return found == s_TimeItemMap.end() ? nullptr : found->second;
}

void TimeItem::Set(Run<int> callback, float delayTime, int repeatCount) {
    m_CallbackTick = 0;
    m_Callback = std::move(callback);
    m_DelayTime = delayTime;
    m_RepeatCount = repeatCount;
    m_ID = ++s_NextID;
    s_TimeItemMap[m_ID] = this;
}

void TimeItem::Cancel() {
    // Only marked, as the heap still holds the pointer.
    m_IsEnable = false;
    m_Callback = nullptr;
}

void TimeItem::OnTimeTick() {
    // Counted before the call, so that it holds even if the callback throws.
    if (m_RepeatCount > 0) --m_RepeatCount;
    if (m_Callback) m_Callback(++m_CallbackTick);
}

void TimeItem::OnCacheReset() {
    // Needs the old id, so it has to come before the id is overwritten.
    s_TimeItemMap.erase(m_ID);
    m_ID = -1;
    m_Callback = nullptr;
    m_CallbackTick = 0;
    m_HeapIndex = 0;
    m_IsEnable = true;
}

} // namespace Tovin
