/*
 * Moves an object along a list of points, one tween for each stretch, gaining speed at each point.
 * Init arms the flight, and the derived class must fill the list before the first OnUpdate, which
 * reads from it unchecked. OnUpdate starts a stretch, isMoving holds further ones back until the
 * tween completes, and the last point leads to Reach, which ends the flight and runs the action.
 */
#include "match3/destruction/effects/bezier_base.h"

#include <cmath>

#include "engine/base/clock.h"
#include "engine/scene/scene_object.h"
#include "framework/core/log/log.h"
#include "match3/board/match3_utils.h"
#include "match3/play/autoplay/play_mode.h"

namespace Match3Engine {

// The tween's callbacks hold a bare pointer to this path, so the tween must not outlive it.
BezierBase::~BezierBase() { m_Segment.Kill(); }

void BezierBase::Init(const Ref<SceneObject>& transform, const Ref<SceneObject>& targetObj, OnReach onReach) {
    m_Transform = transform;
    m_TargetObj = targetObj;
    m_OnReachTargetPositionAction = std::move(onReach);
    isStartFly = true;
}

void BezierBase::OnUpdate() {
    if (!isStartFly || isMoving) return;
    isMoving = true;
    if (IsPlayingInstantly()) {
        NextTargetIndex = static_cast<int>(bezierCuvPositionList.size()) - 1;
        Reach(bezierCuvPositionList.back());
        return;
    }
    SkipMissedPoints();
    FlyToNextPoint();
}

// One point a frame sets the pace, so a slow machine has to make up for the frames that it didn't have.
void BezierBase::SkipMissedPoints() {
    constexpr float kFrameRate = 60;
    const int last = static_cast<int>(bezierCuvPositionList.size()) - 1;
    const int frames = static_cast<int>(std::lround(Engine::Clock::FrameTime() * kFrameRate));
    // A frame of 0.05 seconds counts as 3, so two points are passed at once and the third is flown
    // to. The last point is left for the tween, whose completion ends the flight.
    for (int i = 1; i < frames && NextTargetIndex < last; ++i) {
        const Vec3 point = bezierCuvPositionList[static_cast<size_t>(NextTargetIndex++)];
        // The time is measured from the present place, so the speed comes before the move.
        v0 += a * TimeTo(point);
        m_Transform->SetPosition(point);
    }
}

float BezierBase::TimeTo(Vec3 point) const {
    return Match3Utils::GetTimeByDisSpeedAndAcceleration(v0, glm::distance(m_Transform->Position(), point),
                                                         a);
}

void BezierBase::FlyToNextPoint() {
    const Vec3 point = bezierCuvPositionList[static_cast<size_t>(NextTargetIndex)];
    const float time = TimeTo(point);
    if (IsLookTarget()) LookTarget(point);
    m_Segment = Engine::Tweens::Move(m_Transform, point, time);
    m_Segment.SetEase(Engine::Ease::Linear);
    m_Segment.OnUpdate([this, point] {
        if (IsLookTarget()) LookTarget(point);
    });
    m_Segment.OnComplete([this, time] { OnPointReached(time); });
}

void BezierBase::OnPointReached(float time) {
    v0 += a * time;
    isMoving = false;
    if (++NextTargetIndex < static_cast<int>(bezierCuvPositionList.size())) return;
    --NextTargetIndex;
    Reach(bezierCuvPositionList.back());
}

void BezierBase::LookTarget(Vec3 position) {
    const Vec3 way = Flat(position) - Flat(m_Transform->Position());
    if (way == Vec3(0)) return; // it is there, and keeps its direction
    // Zero degrees points up, so a way of (1,0) gives atan2(-1,0), a turn of -90.
    m_Transform->SetRotation(Engine::FromEuler({0, 0, glm::degrees(std::atan2(-way.x, way.y))}));
}

void BezierBase::Reach(Vec3 position) {
    isStartFly = false;
    // The action may destroy the flyer, and with it this path.
    const OnReach action = std::exchange(m_OnReachTargetPositionAction, nullptr);
    try {
        action(position);
    } catch (const std::exception& error) {
        Tovin::Log::e("Error:" + std::string(error.what()));
    }
}

} // namespace Match3Engine
