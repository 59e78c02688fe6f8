#pragma once

#include "match3/board/elements/element_type.h"
#include "match3/destruction/effects/missile_find_target_base.h"

namespace Match3Engine {

// One kind of element, whatever its sub-id.
template <ElementSubType Kind> class ElementKindTargetMissile final : public MissileFindTargetBase {
public:
    using MissileFindTargetBase::MissileFindTargetBase;
    Ref<IMissileTarget> FindTarget() override { return FindElementItemByElementSubType(Kind, -1); }
};
using ElementHorizontalItemTargetMissile = ElementKindTargetMissile<ElementSubType::Item_HorizontalStriped>;
using ElementFishItemTargetMissile = ElementKindTargetMissile<ElementSubType::Item_Fish>;
using ElementVerticalItemTargetMissile = ElementKindTargetMissile<ElementSubType::Item_VerticalStriped>;
using ElementSmallBombTargetMissile = ElementKindTargetMissile<ElementSubType::Item_SmallBomb>;
using ElementBigBombTargetMissile = ElementKindTargetMissile<ElementSubType::Item_BigBomb>;
using ElementMonkeyMissileTargetMissile = ElementKindTargetMissile<ElementSubType::Item_ExplodeMonkey>;
using ParasitismIceItemTargetMissile = ElementKindTargetMissile<ElementSubType::Parasitism_Ice>;
using ParasitismChainItemTargetMissile = ElementKindTargetMissile<ElementSubType::Parasitism_Chain>;
using ParasitismPaperBoxTargetMissile = ElementKindTargetMissile<ElementSubType::Parasitism_PaperBox>;

// A normal piece; the sub-id is its colour.
class ElementNormalItemTargetMissile final : public MissileFindTargetBase {
public:
    using MissileFindTargetBase::MissileFindTargetBase;
    Ref<IMissileTarget> FindTarget() override { return FindItemTargetByColor(); }

private:
    Ref<IMissileTarget> FindItemTargetByColor() const;
};

// A drink leaves at the bottom, so the missile clears its way: what holds it, else what lies below it.
// Without a drink it opens a vending machine.
class ElementDrinksItemTargetMissile final : public MissileFindTargetBase {
public:
    using MissileFindTargetBase::MissileFindTargetBase;
    Ref<IMissileTarget> FindTarget() override;

private:
    static Ref<IMissileTarget> FindHeldDrink();
    static Ref<IMissileTarget> FindBelow(const SquareController& drink);
};

// A tile on the floor: by way of the piece on it, or itself where none rests there.
class BaseBoardTableClothTargetMissile final : public MissileFindTargetBase {
public:
    using MissileFindTargetBase::MissileFindTargetBase;
    Ref<IMissileTarget> FindTarget() override;
};

} // namespace Match3Engine
