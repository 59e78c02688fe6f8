/*
 * Flies a picture across the canvas to a target, then lets its trail fade, destroys its own node
 * and runs the callback. Both Init methods go through SetUp, which sizes and places the picture,
 * spawns the trail and returns the end point in canvas units. A routine then moves the node once
 * per fixed step and finishes in Arrive. The jump follows two curves, the other flight a
 * TargetFlight.
 */
#include "match3/destruction/effects/animate_item_target_element.h"

#include "engine/base/clock.h"
#include "engine/render/camera.h"
#include "engine/render/particle_system.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/image.h"
#include "framework/core/maths/random_helper.h"
#include "framework/core/scene/custom_extensions_scene.h"
#include "framework/ui/ui_mgr.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/ui_pos_util.h"
#include "match3/destruction/effects/match3_effect_mgr.h"
#include "match3/destruction/effects/target_flight.h"

using Engine::Clock;

namespace Match3Engine {

static const Engine::RegisterComponent<AnimateItemTargetElement> registeredAnimateItemTargetElement;

void AnimateItemTargetElement::InitJumpAnimation(Vec3 startPos, Vec2 targetPos, Vec2 scale,
                                                 const Ref<Engine::Sprite>& sprite, int subID, Run<> callBack,
                                                 float delay) {
    Node().Get<Engine::Image>()->SetSprite(sprite);
    const Vec2 end = SetUp(startPos, targetPos, scale, subID);
    const Ref<Match3EngineMgr> level = Match3EngineMgr::S;
    if (!level) return Engine::Destroy(&Node()); // there is nothing left to collect for
    Tovin::CustomExtensions::CallWithDelay(
        level,
        [self = Ref<AnimateItemTargetElement>(this), end, callBack = std::move(callBack)] {
            // The node may be gone once the delay is over, hence the test. The routine takes the
            // callback by value, so its copy outlives this lambda.
            if (self) self->StartRoutine(self->StartAnimation(end, callBack));
        },
        delay);
}

void AnimateItemTargetElement::InitGoldFishBowlAnimation(Vec3 startPos, Vec2 targetPos, Vec2 scale,
                                                         const Ref<Engine::Sprite>&, int subID,
                                                         Run<> callBack) {
    const Vec2 end = SetUp(startPos, targetPos, scale, subID);
    StartRoutine(StartGoldFishBowlAnimation(end, std::move(callBack)));
}

Vec2 AnimateItemTargetElement::SetUp(Vec3 startPos, Vec2 targetPos, Vec2 scale, int subID) {
    const Ref<Engine::Canvas> canvas = Tovin::UIMgr::S->uiRoot()->rootCanvas();
    Engine::RectTransform& rect = *Node().Rect();
    rect.SetSizeDelta(UIPosUtil::SpriteSize2UISize(canvas, TargetFlight::kPictureSize) * scale);
    // Kept in a field because StartAnimation measures each step from here, not from the last
    // position.
    m_InitPosition = UIPosUtil::GetWorldToUIPosition(canvas, startPos);
    rect.SetAnchoredPosition(m_InitPosition);
    m_TrailObj = Match3EffectMgr::S->SpawnTargetTrail(subID, &Node());
    return UIPosUtil::GetWorldToUIPosition(canvas, Vec3(targetPos, 0));
}

Engine::Routine AnimateItemTargetElement::StartAnimation(Vec2 end, Run<> callBack) {
    const double start = Clock::Time();
    // Speed is the share of the flight done per second, so 2 means half a second. It must stay
    // above zero after the random change, or done never reaches 1 and the loop never ends.
    speed += Tovin::RandomHelper::Range(-speedRandomValue, speedRandomValue);
    float done = 0;
    do {
        done = static_cast<float>(Clock::Time() - start) * speed;
        // Each axis has its own curve, which bends the path. From (0, 0) to (100, 200), shares of
        // 0.3 and 0.7 give (30, 140). Clamping keeps the picture from overshooting either end.
        const Vec2 share(Engine::Clamp01(curveX.Evaluate(done)), Engine::Clamp01(curveY.Evaluate(done)));
        Node().Rect()->SetAnchoredPosition(m_InitPosition + (end - m_InitPosition) * share);
        co_await Engine::NextFixedStep();
    } while (done < 1);
    Arrive(callBack);
}

Engine::Routine AnimateItemTargetElement::StartGoldFishBowlAnimation(Vec2 end, Run<> callBack) {
    // Starts from the position that SetUp has just given the node, so SetUp must run first.
    const TargetFlight flight(Node().Rect()->AnchoredPosition(), end);
    do {
        Node().Rect()->SetAnchoredPosition(flight.Position());
        co_await Engine::NextFixedStep();
    } while (!flight.IsOver());
    Arrive(callBack);
}

void AnimateItemTargetElement::Arrive(const Run<>& callBack) {
    // What it has left behind fades by itself.
    if (m_TrailObj) {
        for (const auto& particles : m_TrailObj->GetAllInChildren<Engine::ParticleSystem>())
            particles->Stop();
        // The trail has to leave this node before the node is destroyed, or it would go with it.
        m_TrailObj->SetParent(Node().Parent());
        Match3EffectMgr::S->RecycleLater(m_TrailObj, 1);
    }
    Engine::Destroy(&Node());
    // Last, so that the callback runs with the trail detached and this node already given up.
    callBack();
}

} // namespace Match3Engine
