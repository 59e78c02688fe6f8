#pragma once

#include "match3/destruction/effects/bezier_base.h"

namespace Match3Engine {

// Leaves at right angles to the way and bends over to the target, on the side where the screen has room.
class Bezier2 final : public BezierBase {
public:
    void Init(const Ref<SceneObject>& transform, const Ref<SceneObject>& targetObj, OnReach onReach) override;
    Vec3 ControlPoint() const { return newPointByRotateAngleWith_PO_P1; }
};

} // namespace Match3Engine
