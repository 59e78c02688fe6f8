#pragma once

#include "engine/flow/tweens.h"
#include "framework/core/types.h"

namespace Tovin {

// The scale that an object swings around. Taps come faster than a swing ends: were each to start from where
// the last one is just then, the object would grow or shrink for good.
class RestScale {
public:
    // The object's own, or what that was before the tweens which still play on it.
    static Engine::Vec3 Of(const Ref<SceneObject>& object);
    // For a tween that leaves the object at this scale.
    static void Keep(const Ref<SceneObject>& object, Engine::Vec3 scale, const Engine::Tween& tween);
};

} // namespace Tovin
