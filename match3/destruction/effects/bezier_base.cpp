#include "match3/destruction/effects/bezier_base.h"

namespace Match3Engine {

void BezierBase::Init(const Ref<SceneObject>&, const Ref<SceneObject>&, OnReach) {}
void BezierBase::OnUpdate() {}

} // namespace Match3Engine
