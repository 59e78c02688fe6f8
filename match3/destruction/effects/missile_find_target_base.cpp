#include "match3/destruction/effects/missile_find_target_base.h"

namespace Match3Engine {

Ref<IMissileTarget> MissileFindTargetBase::FindTarget() { return {}; }

} // namespace Match3Engine
