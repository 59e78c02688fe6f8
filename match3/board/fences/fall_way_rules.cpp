/*
 * Steps through an entry list in order or picks from it at random, and turns a rule value into the
 * object that combines these two ways.
 */
#include "match3/board/fences/fall_way_rules.h"

#include "engine/base/random.h"

namespace Match3Engine {

const FallWayData* GetFallWayDataByRuleBase::CircleGetItemType() {
    if (itemList->empty()) return nullptr;
    const FallWayData& taken = (*itemList)[static_cast<size_t>(index)];
    // The pass counts as done when the last entry is handed out, not on the call after it. With
    // three entries the third call returns entry 2, sets index back to 0 and raises the count to
    // 1.
    if (++index >= static_cast<int>(itemList->size())) {
        index = 0;
        ++m_CircleCount;
    }
    return &taken;
}

const FallWayData* GetFallWayDataByRuleBase::RandomGetItemType() const {
    if (itemList->empty()) return nullptr;
    return &(*itemList)[static_cast<size_t>(Engine::Random::Range(0, static_cast<int>(itemList->size())))];
}

std::unique_ptr<IGetFallWayDataByRule> GetItemTypeFactory::Create(SquareFallWayEnum rule,
                                                                  const std::vector<FallWayData>& list) {
    switch (rule) {
        case SquareFallWayEnum::Circle:
            return std::make_unique<CircleGetFallWayData>(list);
        case SquareFallWayEnum::Disorder:
            return std::make_unique<DisorderGetFallWayData>(list);
        case SquareFallWayEnum::RandomAfterExecuted:
            return std::make_unique<RandomAfterExecutedGetFallWayData>(list);
        case SquareFallWayEnum::StopAfterExecuted:
            return std::make_unique<StopAfterExecutedGetFallWayData>(list);
        // Normal ends up here, so the caller must check for null.
        default:
            return nullptr;
    }
}

} // namespace Match3Engine
