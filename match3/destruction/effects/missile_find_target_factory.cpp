#include "match3/destruction/effects/missile_find_target_factory.h"

namespace Match3Engine {

std::unique_ptr<IMissileFindTarget> MissileFindTargetFactory::GetMarmaladeFindTarget(ElementSubType subType,
                                                                                     int subId) {
    return std::make_unique<MissileFindTargetBase>(subType, subId);
}
Ref<IMissileTarget> MissileFindTargetFactory::GetRandomNormalItem() { return {}; }
Ref<IMissileTarget> MissileFindTargetFactory::GetRandomSquare() { return {}; }

} // namespace Match3Engine
