/*
 * Builds sequences of scale tweens that run one after the other and hands them to the caller. The
 * scales are absolute, not multiples of the object's own.
 */
#include "framework/ui/widgets/motion/tween_anim_extern.h"

#include "engine/scene/scene_object.h"

namespace Tovin {

using Engine::Sequence;
using Engine::Tweens;

Sequence TweenAnimExtern::PlayScaleAnimQuence(const Ref<SceneObject>& target, float delay, float duration,
                                              std::span<const float> scales) {
    Sequence sequence = Tweens::Sequence();
    if (delay > 0) sequence.AppendInterval(delay);
    for (const float scale : scales)
        sequence.Append(Tweens::Scale(target, scale, duration).SetEase(Engine::Ease::Linear));
    return sequence;
}

Sequence TweenAnimExtern::DoScaleBreathe(const Ref<SceneObject>& target, float factor, float duration, bool) {
    Sequence sequence = Tweens::Sequence();
    // A factor of 0.1 leads to 1.1 and then 0.9; with a duration of 0.5 one round takes 1 s.
    sequence.Append(DoScale(target, 1 + factor, duration)).Append(DoScale(target, 1 - factor, duration));
    sequence.SetLoops(100);
    return sequence;
}

} // namespace Tovin
