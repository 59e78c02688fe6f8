#pragma once

#include <memory>

#include "match3/destruction/effects/missile_find_target_base.h"

namespace Match3Engine {

// Where missiles fly.
class MissileFindTargetFactory {
public:
    // Who finds something for a level target of that kind.
    static std::unique_ptr<IMissileFindTarget> GetMarmaladeFindTarget(ElementSubType subType, int subId);
    // These are for when no target needs it. What they answer is reserved; nothing where there is none.
    static Ref<IMissileTarget> GetRandomNormalItem();
    static Ref<IMissileTarget> GetRandomSquare();
};

} // namespace Match3Engine
