#pragma once

#include <span>

#include "engine/flow/tweens.h"
#include "framework/core/types.h"

namespace Tovin {

// Not used by the game yet.
class TweenAnimExtern {
public:
    // To one even scale after the other, each in `duration`.
    static Engine::Sequence PlayScaleAnimQuence(const Ref<SceneObject>& target, float delay, float duration,
                                                std::span<const float> scales);
    static Engine::Tween DoScale(const Ref<SceneObject>& target, float scale, float duration) {
        return Engine::Tweens::Scale(target, scale, duration);
    }
    // Between 1 + factor and 1 - factor. Always 100 times, whatever the flag says.
    static Engine::Sequence DoScaleBreathe(const Ref<SceneObject>& target, float factor, float duration,
                                           bool loop);
};

} // namespace Tovin
