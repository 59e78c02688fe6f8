/*
 * Flies a trail along a randomly bowed path to a piece, shows a burst there and tells the caller.
 * SetTarget has to come before StartAnim, because the routine reads the target position as it
 * begins. After the burst the node stays, without particles, until the burst is removed along with
 * it.
 */
#include "match3/destruction/effects/trail_effect.h"

#include "engine/base/clock.h"
#include "engine/render/particle_system.h"
#include "engine/scene/scene_object.h"
#include "framework/core/log/e_runner.h"
#include "framework/core/maths/random_helper.h"
#include "match3/board/elements/element_item_controller.h"

using Engine::Clock;
using Tovin::RandomHelper;

namespace Match3Engine {

static const Engine::RegisterComponent<TrailEffect> registeredTrailEffect;

void TrailEffect::SetTarget(const Ref<ElementItemController>& piece, Vec3 position) {
    target = piece;
    targetPos = position;
}

void TrailEffect::StartAnim(Run<Ref<ElementItemController>> callback) {
    StartRoutine(StartAnimation(std::move(callback)));
}

Engine::Routine TrailEffect::StartAnimation(Run<Ref<ElementItemController>> callback) {
    constexpr float kFlight = 0.5f, kBow = 2.5f, kStay = 5;
    const Vec2 from(Node().LocalPosition()), to(targetPos);
    const float bowX = RandomHelper::Range(-kBow, kBow), bowY = RandomHelper::Range(-kBow, kBow);
    const double start = Clock::Time();
    for (float elapsed = 0; elapsed < kFlight;) {
        // Capped at kFlight, so the last step has t = 1 and lands exactly on the target, however
        // late it comes.
        elapsed = std::min(static_cast<float>(Clock::Time() - start), kFlight);
        const float t = elapsed / kFlight;
        // Starts and ends gently; off to the side most of all in the middle.
        const Vec2 straight = glm::mix(from, to, t * t * (3 - 2 * t));
        // The bow's factor is 0 at both ends and 1 at t = 0.5, so the random offset changes
        // neither start nor target. At t = 0.25 it is 0.75.
        Node().SetLocalPosition(Vec3(straight + Vec2(bowX, bowY) * (4 * t * (1 - t)), 0));
        co_await Engine::NextFixedStep();
    }
    // The node has to outlive the flight to run the rest of this routine, so only its particles
    // are taken away.
    for (const auto& particles : Node().GetAllInChildren<Engine::ParticleSystem>()) {
        particles->Stop();
        particles->Clear();
    }
    if (explosion) {
        effectObj = Engine::Instantiate(explosion, Node().Parent()); // so that both go with the level
        effectObj->SetPosition(Node().Position());
    } else {
        Tovin::Log::e("Nothing to burst: " + Describe());
    }
    // The board waits for this, burst or not.
    if (callback) Tovin::ERunner::Run(callback, target);
    co_await Engine::Seconds(kStay);
    Engine::Destroy(effectObj);
    Engine::Destroy(&Node());
}

} // namespace Match3Engine
