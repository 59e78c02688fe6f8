/*
 * Carries a picture from its start to its target, one fixed step at a time, shrinking it on the
 * way, then reports the arrival and destroys the object. The first entry adds a sprite renderer
 * and hands over to the second, which places the object and starts the routine.
 */
#include "match3/destruction/effects/animate_target_element.h"

#include "engine/base/clock.h"
#include "engine/render/sprite_renderer.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas.h"
#include "match3/destruction/effects/target_flight.h"

namespace Match3Engine {

static const Engine::RegisterComponent<AnimateTargetElement> registeredAnimateTargetElement;

void AnimateTargetElement::InitAnimation(Vec3 startPos, Vec2 targetPos, Vec2 scale,
                                         const Ref<Engine::Sprite>& sprite, Run<> callBack) {
    const auto picture = Node().Add<Engine::SpriteRenderer>();
    picture->SetSprite(sprite);
    if (!Node().GetInParents<Engine::Canvas>()) {
        picture->SetSortingLayer("UI");
        picture->SetSortingOrder(10);
    }
    InitGoldFishBowlAnimation(startPos, targetPos, scale, std::move(callBack));
}

void AnimateTargetElement::InitGoldFishBowlAnimation(Vec3 startPos, Vec2 targetPos, Vec2 scale,
                                                     Run<> callBack) {
    // The place must be set before the routine starts, because the flight reads its starting point
    // from the node.
    Node().SetLocalPosition(startPos);
    Node().SetLocalScale(Vec3(scale, 1));
    StartRoutine(StartAnimation(targetPos, std::move(callBack)));
}

Engine::Routine AnimateTargetElement::StartAnimation(Vec2 end, Run<> callBack) {
    const TargetFlight flight(Vec2(Node().LocalPosition()), end);
    do {
        Node().SetLocalPosition(Vec3(flight.Position(), 0));
        // By half its size a second, however many steps a frame has.
        Node().SetLocalScale(Node().LocalScale() * (1 - static_cast<float>(Engine::Clock::kFixedStep) / 2));
        co_await Engine::NextFixedStep();
    } while (!flight.IsOver());
    // Runs while the object still exists; the destruction comes after.
    callBack();
    Engine::Destroy(&Node());
}

} // namespace Match3Engine
