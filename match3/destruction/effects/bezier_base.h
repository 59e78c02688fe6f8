#pragma once

#include <vector>

#include "match3/types.h"

namespace Match3Engine {

// A flight along a curve in the board's plane, ever faster, to a target and an action at the end. Who flies
// owns it, calls Init once and OnUpdate in every frame.
class BezierBase {
public:
    using OnReach = Run<Vec3>;

    virtual ~BezierBase() = default;
    // Whether the flyer turns to where it flies.
    virtual bool IsLookTarget() const { return true; }
    // The action gets the curve's last point.
    virtual void Init(const Ref<SceneObject>& transform, const Ref<SceneObject>& targetObj, OnReach onReach);
    virtual void OnUpdate();

protected:
    void LookTarget(Vec3 position);
    void Reach(Vec3 position);

    float v0 = 50, a = 100; // units a second, and what is gained in one
    bool isStartFly = false;
    bool isMoving = false; // to the next point
    int NextTargetIndex = 1;
    std::vector<Vec3> bezierCuvPositionList;
    Vec3 startPos{0, 0, 0};
    Vec3 newPointByRotateAngleWith_PO_P1{0, 0, 0};
    // Where the first control point lies: so many times the target's distance away, turned by so many
    // degrees.
    float bezierPointLengthRatioWith_P0_P1 = 1;
    float bezierPointRotateAngleWith_P0_P1 = 60;
    int m_SegmentNum = 50;
    Ref<SceneObject> m_Transform, m_TargetObj;
    OnReach m_OnReachTargetPositionAction;
};

} // namespace Match3Engine
