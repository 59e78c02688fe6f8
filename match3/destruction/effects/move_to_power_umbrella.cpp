/*
 * Moves a light along a bent path at growing speed, then announces its arrival and hands it back
 * to the pool. MoveToPowerUmbrellaPosition resets the state and lays out the path as a list of
 * points; OnFrame walks from point to point while m_IsStart is set; ReachTarget ends the walk. In
 * instant play the walk is skipped and the light arrives at once.
 */
#include "match3/destruction/effects/move_to_power_umbrella.h"

#include <glm/geometric.hpp>

#include "engine/base/clock.h"
#include "engine/render/particle_system.h"
#include "engine/scene/scene_object.h"
#include "framework/core/events/event_system.h"
#include "framework/core/log/log.h"
#include "framework/core/maths/bezier_utils.h"
#include "framework/core/pools/game_object_pool.h"
#include "match3/board/match3_event_id.h"
#include "match3/board/match3_utils.h"
#include "match3/play/autoplay/play_mode.h"

namespace Match3Engine {

static const Engine::RegisterComponent<MoveToPowerUmbrella> registeredMoveToPowerUmbrella;

void MoveToPowerUmbrella::MoveToPowerUmbrellaPosition(Vec3 start, Vec3 target) {
    // The object is reused from a pool, so what the last flight left must be reset. Point 0 is the
    // start itself, so the first one to head for is 1.
    NextTargetIndex = 1;
    m_IsStart = false;
    v0 = StartSpeed;
    Node().SetLocalPosition(start);
    // Else they would draw a line from where the light was taken from.
    for (const auto& particles : Node().GetAllInChildren<Engine::ParticleSystem>()) {
        particles->Clear();
        particles->Play();
    }
    // Must come before ReachTarget, which reads the last point of the list.
    CalcSegmentPoint(start, target);
    if (IsPlayingInstantly()) ReachTarget();
    else m_IsStart = true;
}

void MoveToPowerUmbrella::CalcSegmentPoint(Vec3 start, Vec3 target) {
    // From (0, 0) to (100, 0) this gives (-50, 0), which is then turned by 20 degrees around the
    // start.
    const Vec3 back = start - (target - start) * bezierPointLengthRatio;
    const Vec3 bend = Match3Utils::GetNewPointByRotateOtherPoint(bezierPointRotateAngle, back, start);
    bezierCuvPositionList.clear();
    for (int i = 0; i < m_bezierSegmentCount; ++i) {
        // Without the cast the division would be one of integers and give 0 each time. The last
        // part is 49 / 50 = 0.98.
        const float part = static_cast<float>(i) / m_bezierSegmentCount; // stops just short of the end
        bezierCuvPositionList.push_back(Tovin::BezierUtils::Calculate2OrderPoint(part, start, bend, target));
    }
}

void MoveToPowerUmbrella::OnFrame() {
    if (!m_IsStart) return;
    Vec3 place = Node().LocalPosition();
    // As many points as lie within the frame, so that the light is as fast on every machine.
    for (float left = Engine::Clock::FrameTime(); left > 0;) {
        v0 = std::clamp(v0, 0.0f, VMax);
        const Vec3 next = bezierCuvPositionList[NextTargetIndex];
        const float needed = Match3Utils::GetTimeByDisSpeedAndAcceleration(v0, glm::distance(place, next), a);
        const float time = std::min(left, needed);
        // Where the frame ends between two points, the light goes a share of the way: with 0.01
        // seconds left of 0.04 needed, a quarter. If needed is 0 the point is taken as reached,
        // without a division.
        place = needed > left ? glm::mix(place, next, left / needed) : next;
        v0 += a * time;
        left -= time;
        if (needed > time) break;
        // ReachTarget places the node itself, so the line after the loop isn't needed then.
        if (++NextTargetIndex == bezierCuvPositionList.size()) return ReachTarget();
    }
    Node().SetLocalPosition(place);
}

void MoveToPowerUmbrella::ReachTarget() {
    m_IsStart = false;
    Node().SetLocalPosition(bezierCuvPositionList.back());
    try {
        Tovin::EventSystem::S->Send(Match3EventID::OnItemEffectMoveToPowerUmbrellaFinished);
        Tovin::GameObjectPoolMgr::S->Recycle(&Node());
    } catch (const std::exception& error) {
        Tovin::Log::e("Error:{0}", error.what());
    }
}

} // namespace Match3Engine
