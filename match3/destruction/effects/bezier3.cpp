/*
 * Samples a curve with two control points for the base's flight, and offers a homing flight that
 * steers by itself. Angles and lengths must be set before Init, which builds the curve from them.
 * The homing kind doesn't read the sampled points: in each frame it turns towards the target,
 * speeds up and moves ahead, until it is near enough or the target is gone.
 */
#include "match3/destruction/effects/bezier3.h"

#include "engine/base/clock.h"
#include "engine/scene/scene_object.h"
#include "framework/core/maths/bezier_utils.h"
#include "match3/board/match3_utils.h"

namespace Match3Engine {

void Bezier3::SetV0AndA(float speed, float acceleration) {
    v0 = speed;
    a = acceleration;
}

void Bezier3::SetAngleAndLength(float p0p1Angle, float p0p1MultipleLength, float p0p2Angle,
                                float p0p2MultipleLength) {
    bezierPointRotateAngleWith_P0_P1 = p0p1Angle;
    bezierPointLengthRatioWith_P0_P1 = p0p1MultipleLength;
    bezierPointRotateAngleWith_p0_p2 = p0p2Angle;
    bizierPointLengthRatioWith_P0_P2 = p0p2MultipleLength;
}

void Bezier3::Init(const Ref<SceneObject>& transform, const Ref<SceneObject>& targetObj, OnReach onReach) {
    BezierBase::Init(transform, targetObj, std::move(onReach));
    startPos = Flat(transform->Position());
    const Vec3 target = Flat(targetObj->Position());
    // Laid along the x axis and not along the way, so the target's direction has no say in it: a
    // target 4 units off gives (4,0) at a ratio of 1.
    const Vec3 toSide(glm::distance(startPos, target) * bezierPointLengthRatioWith_P0_P1, 0, 0);
    const Vec3 ahead = (target - startPos) * bizierPointLengthRatioWith_P0_P2;
    newPointByRotateAngleWith_PO_P1 = Match3Utils::GetNewPointByRotateOtherPoint(
        bezierPointRotateAngleWith_P0_P1, startPos + toSide, startPos);
    newPointByRotateAngleWith_PO_P2 = Match3Utils::GetNewPointByRotateOtherPoint(
        bezierPointRotateAngleWith_p0_p2, startPos + ahead, startPos);

    bezierCuvPositionList.clear();
    for (int i = 0; i < m_SegmentNum; ++i) {
        const float t = static_cast<float>(i) / static_cast<float>(m_SegmentNum);
        bezierCuvPositionList.push_back(Tovin::BezierUtils::Calculate3OrderPoint(
            t, startPos, newPointByRotateAngleWith_PO_P1, newPointByRotateAngleWith_PO_P2, target));
    }
}

void MonkeyMissileFlyBezier3Controller::OnUpdate() {
    constexpr float kReached = 0.2f, kMaxSpeed = 20;
    if (!isStartFly) return;
    if (!m_TargetObj) return Reach(m_Transform->Position()); // there is nothing left to follow
    const Vec3 place = Flat(m_Transform->Position());
    const Vec3 way = Flat(m_TargetObj->Position()) - place;
    if (glm::length(way) < kReached) return Reach(m_TargetObj->Position());

    // Both lie in the board's plane, so that turning between them is a matter of one angle.
    const Vec3 up = m_Transform->Rotation() * Vec3(0, 1, 0);
    // Signed, with counterclockwise positive: up (0,1) and way (-1,0) give atan2(1,0), which is 90
    // degrees.
    const float angle = glm::degrees(std::atan2(up.x * way.y - up.y * way.x, glm::dot(up, way)));
    lifeTime += Engine::Clock::FrameTime();
    // The cap for this frame grows with the flight: after 2 seconds it is 12 degrees, so a gap of
    // 48 gets a share of 0.25. A gap of zero is set apart because it can't be divided by.
    const float share = angle == 0 ? 1 : std::min(1.0f, lifeTime * maxRotateAngle / std::abs(angle));
    const Engine::Quat turn = Engine::FromEuler({0, 0, angle * share});
    const Vec3 ahead = turn * up;
    // With the default speed of 50 the limit of 20 holds from the first frame.
    v0 = std::min(kMaxSpeed, v0 + a * Engine::Clock::FrameTime());
    m_Transform->SetRotation(turn * m_Transform->Rotation());
    m_Transform->SetPosition(place + ahead * v0 * Engine::Clock::FrameTime());
}

} // namespace Match3Engine
