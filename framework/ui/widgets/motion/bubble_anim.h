#pragma once

#include <map>
#include <string>
#include <string_view>

#include "engine/flow/tweens.h"
#include "framework/core/types.h"

namespace Tovin {

// Not used by the game yet.
// Soft and springy scalings around the size that an object has when they are started. `loop` -1 is for ever.
class BubbleAnim {
public:
    // Once larger and back.
    static Engine::Sequence PlayPopAction(const Ref<SceneObject>& transform, float duration);
    // Wobbles like jelly, `circle` half swings that fade away.
    static Engine::Tween PlayBubbleAction(const Ref<SceneObject>& transform, float duration, float circle,
                                          int loop);
    // Springs out and back, each in `duration`.
    static Engine::Sequence PlayBubbleAction2(const Ref<SceneObject>& transform, float duration, float delay,
                                              int loop);
    // Breathes slowly between a tenth smaller and a tenth larger.
    static Engine::Sequence PlayBreathEffect(const Ref<SceneObject>& transform, float duration, int loop);

    // Makes the tween the only one of its name on the object: the one before is ended where it is, or at its
    // end with `complete`.
    static void playTweenToTarget(const Ref<SceneObject>& object, Engine::Tween tween, std::string_view name,
                                  bool complete);

private:
    static std::map<std::string, Engine::Tween> s_AllTweenMap;
};

} // namespace Tovin
