#include "match3/destruction/effects/bezier_base.h"

#include "engine/scene/scene_object.h"
#include "framework/core/log/log.h"
#include "match3/board/match3_utils.h"
#include "match3/play/play_mode.h"

namespace Match3Engine {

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
    FlyToNextPoint();
}

void BezierBase::FlyToNextPoint() {
    const Vec3 point = bezierCuvPositionList[static_cast<size_t>(NextTargetIndex)];
    const float distance = glm::distance(m_Transform->Position(), point);
    const float time = Match3Utils::GetTimeByDisSpeedAndAcceleration(v0, distance, a);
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
