#pragma once

#include <vector>

#include "engine/flow/tweens.h"
#include "match3/types.h"

namespace Match3Engine {

// A flight along a curve in the board's plane, ever faster, to a target and an action at the end. Who flies
// owns it, calls Init once and OnUpdate in every frame.
class BezierBase {
public:
    using OnReach = Run<Vec3>;

    BezierBase() = default;
    virtual ~BezierBase();
    BezierBase(const BezierBase&) = delete;
    BezierBase& operator=(const BezierBase&) = delete;

    // Whether the flyer turns to where it flies.
    virtual bool IsLookTarget() const { return true; }
    // The action gets the curve's last point.
    virtual void Init(const Ref<SceneObject>& transform, const Ref<SceneObject>& targetObj, OnReach onReach);
    virtual void OnUpdate();

    bool IsFlying() const { return isStartFly; }
    float Speed() const { return v0; }
    // Point by point, from the start on. The target itself isn't among them.
    const std::vector<Vec3>& Points() const { return bezierCuvPositionList; }

protected:
    // A place in the board's plane.
    static Vec3 Flat(Vec3 position) { return {position.x, position.y, 0}; }
    void LookTarget(Vec3 position);
    // Ends the flight. What the action throws is only logged.
    void Reach(Vec3 position);

    float v0 = 50, a = 100; // units a second, and how many more each second
    bool isStartFly = false;
    bool isMoving = false; // to the next point
    int NextTargetIndex = 1;
    std::vector<Vec3> bezierCuvPositionList;
    Vec3 startPos{0, 0, 0};
    // The curve's first control point: as many times the target's distance from the start, turned about it
    // by as many degrees.
    Vec3 newPointByRotateAngleWith_PO_P1{0, 0, 0};
    float bezierPointLengthRatioWith_P0_P1 = 1;
    float bezierPointRotateAngleWith_P0_P1 = 60;
    int m_SegmentNum = 50;
    Ref<SceneObject> m_Transform, m_TargetObj;

private:
    void SkipMissedPoints();
    float TimeTo(Vec3 point) const;
    void FlyToNextPoint();
    void OnPointReached(float time);

    OnReach m_OnReachTargetPositionAction;
    Engine::Tween m_Segment;
};

} // namespace Match3Engine
