#pragma once

#include "match3/destruction/effects/i_missile_target.h"

namespace Match3Engine {

class ElementController;
class ElementItemController;
class SquareController;
enum class ElementSubType : int;

// Finds what a missile should hit to bring one of the level's targets closer, and reserves it.
class IMissileFindTarget {
public:
    virtual ~IMissileFindTarget() = default;
    // Nothing where the board has none.
    virtual Ref<IMissileTarget> FindTarget() = 0;
};

// The resting piece of the first cell that holds an element of that kind and isn't reserved. What lies over
// the piece is hit first. A sub-id of -1 stands for any.
class MissileFindTargetBase : public IMissileFindTarget {
public:
    explicit MissileFindTargetBase(int subId) : m_SubId(subId) {}
    MissileFindTargetBase(ElementSubType subType, int subId) : m_subType(subType), m_SubId(subId) {}

    Ref<IMissileTarget> FindTarget() override;
    // Whether a missile could destroy what lies on top there, or a layer of it.
    static bool IsWithinReach(const SquareController& square);

protected:
    static Ref<IMissileTarget> FindElementItemByElementSubType(ElementSubType subType, int subId);
    static Ref<ElementController> FindElementViewFromSquare(const SquareController& square,
                                                            ElementSubType subType, int subId);
    // The cell's piece where it rests; nothing otherwise.
    static Ref<ElementItemController> GetIdleItem(SquareController& square);
    // Keeps the piece where it is, and all other hits away from it, until the missile is there.
    static Ref<IMissileTarget> ReserveForSure(const Ref<ElementItemController>& item);

    ElementSubType m_subType{};
    int m_SubId = -1;
};

} // namespace Match3Engine
