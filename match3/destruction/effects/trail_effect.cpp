#include "match3/destruction/effects/trail_effect.h"

namespace Match3Engine {

void TrailEffect::SetTarget(const Ref<ElementItemController>&, Vec3) {}
void TrailEffect::StartAnim(Run<Ref<ElementItemController>>) {}

} // namespace Match3Engine
