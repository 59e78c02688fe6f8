#pragma once

#include "match3/destruction/effects/i_missile_target.h"

namespace Match3Engine {

class ElementController;
class SquareController;
enum class ElementSubType;

// Finds what a missile should hit to bring one of the level's targets closer, and reserves it.
class IMissileFindTarget {
public:
    virtual ~IMissileFindTarget() = default;
    // Nothing where the board has none.
    virtual Ref<IMissileTarget> FindTarget() = 0;
};

// The piece of the first cell that holds an element of that kind. A sub-id of -1 stands for any.
class MissileFindTargetBase : public IMissileFindTarget {
public:
    explicit MissileFindTargetBase(int subId) : m_SubId(subId) {}
    MissileFindTargetBase(ElementSubType subType, int subId) : m_subType(subType), m_SubId(subId) {}

    Ref<IMissileTarget> FindTarget() override;

protected:
    static Ref<IMissileTarget> FindElementItemByElementSubType(ElementSubType subType, int subId);
    static Ref<ElementController> FindElementViewFromSquare(const SquareController& square,
                                                            ElementSubType subType, int subId);

    ElementSubType m_subType{};
    int m_SubId = -1;
};

} // namespace Match3Engine
