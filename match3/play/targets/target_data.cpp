/*
 * Looks up, adds and removes a level's targets by kind and sub-id in a plain list that keeps its
 * order.
 */
#include "match3/play/targets/target_data.h"

#include <algorithm>

namespace Match3Engine {

TargetItemData* TargetData::GetTargetItem(ElementSubType kind, int subId) {
    const auto found = std::find_if(targetItemList.begin(), targetItemList.end(),
                                    [&](const TargetItemData& item) { return item.Is(kind, subId); });
    // Points into the vector, so adding or removing a target may leave it dangling.
    return found == targetItemList.end() ? nullptr : &*found;
}

const TargetItemData* TargetData::GetTargetItem(ElementSubType kind, int subId) const {
    return const_cast<TargetData*>(this)->GetTargetItem(kind, subId);
}

// A known target keeps its place and type; only its count is replaced, not summed.
void TargetData::AddTargetItem(const TargetItemData& item) {
    if (TargetItemData* const known = GetTargetItem(item.elementSubType, item.subId))
        known->ChangeCount(item.targetCount);
    else targetItemList.push_back(item);
}

void TargetData::RemoveTargetItem(ElementSubType kind, int subId) {
    // The distance from the first element is the index to erase; an unknown target changes
    // nothing.
    if (const TargetItemData* const known = GetTargetItem(kind, subId))
        targetItemList.erase(targetItemList.begin() + (known - targetItemList.data()));
}

} // namespace Match3Engine
