#pragma once

#include "match3/destruction/effects/bezier_base.h"

namespace Match3Engine {

// Not used by the game yet.
// A wider sweep with two control points. The first lies to the same side wherever the target is.
class Bezier3 : public BezierBase {
public:
    void Init(const Ref<SceneObject>& transform, const Ref<SceneObject>& targetObj, OnReach onReach) override;

    // These count for the next Init. The lengths are multiples of the target's distance.
    void SetV0AndA(float speed, float acceleration);
    void SetAngleAndLength(float p0p1Angle, float p0p1MultipleLength, float p0p2Angle,
                           float p0p2MultipleLength);

private:
    Vec3 newPointByRotateAngleWith_PO_P2{0, 0, 0};
    float bezierPointRotateAngleWith_p0_p2 = 20;
    float bizierPointLengthRatioWith_P0_P2 = 1.5f;
};

// Follows a target that moves, turning ever more sharply.
class MonkeyMissileFlyBezier3Controller final : public Bezier3 {
public:
    void OnUpdate() override;

private:
    float maxRotateAngle = 6; // degrees a second, for each second of flight
    float lifeTime = 0;
};

} // namespace Match3Engine
