/*
 * Decides which entry of a list is given out next, with one small class per rule. The base class
 * holds the position in the list and the number of finished passes, and offers an ordered and a
 * random pick. Each final class builds its GetTargetData from these, two of them switching
 * behaviour once the first pass is over. The position lives in the object, so each one keeps its
 * own place even when lists are shared.
 */
#pragma once

#include <memory>

#include "match3/board/levels/level_data.h"

namespace Match3Engine {

// Says which entry of an entry cell's list comes in next.
class IGetFallWayDataByRule {
public:
    virtual ~IGetFallWayDataByRule() = default;
    // Nothing when the list has nothing more to give.
    virtual const FallWayData* GetTargetData() = 0;
};

class GetFallWayDataByRuleBase : public IGetFallWayDataByRule {
public:
    // The list outlives the rule.
    explicit GetFallWayDataByRuleBase(const std::vector<FallWayData>& list) : itemList(&list) {}
    const FallWayData* GetTargetData() override { return nullptr; }

protected:
    const FallWayData* CircleGetItemType();
    const FallWayData* RandomGetItemType() const;
    // Stays false for an empty list, as the ordered pick returns before it counts.
    bool HasPassedOnce() const { return m_CircleCount > 0; }

private:
    int index = 0;
    // Points at the caller's list without copying it. Shortening the list later could leave index
    // past its end.
    const std::vector<FallWayData>* itemList;
    int m_CircleCount = 0;
};

class CircleGetFallWayData final : public GetFallWayDataByRuleBase {
public:
    using GetFallWayDataByRuleBase::GetFallWayDataByRuleBase;
    const FallWayData* GetTargetData() override { return CircleGetItemType(); }
};

class DisorderGetFallWayData final : public GetFallWayDataByRuleBase {
public:
    using GetFallWayDataByRuleBase::GetFallWayDataByRuleBase;
    const FallWayData* GetTargetData() override { return RandomGetItemType(); }
};

class RandomAfterExecutedGetFallWayData final : public GetFallWayDataByRuleBase {
public:
    using GetFallWayDataByRuleBase::GetFallWayDataByRuleBase;
    // With two entries, calls one and two give entries 0 and 1, and from the third on the pick is
    // random.
    const FallWayData* GetTargetData() override {
        return HasPassedOnce() ? RandomGetItemType() : CircleGetItemType();
    }
};

class StopAfterExecutedGetFallWayData final : public GetFallWayDataByRuleBase {
public:
    using GetFallWayDataByRuleBase::GetFallWayDataByRuleBase;
    // With two entries, the third call and all later ones give nullptr.
    const FallWayData* GetTargetData() override { return HasPassedOnce() ? nullptr : CircleGetItemType(); }
};

class GetItemTypeFactory {
public:
    // Nothing for Normal.
    static std::unique_ptr<IGetFallWayDataByRule> Create(SquareFallWayEnum rule,
                                                         const std::vector<FallWayData>& list);
};

} // namespace Match3Engine
