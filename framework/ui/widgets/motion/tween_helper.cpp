/*
 * Builds common tweens for labels, images and objects. DoScale works with RestScale, so that
 * repeated calls return to the same scale even when they overlap.
 */
#include "framework/ui/widgets/motion/tween_helper.h"

#include "engine/base/utf8.h"
#include "engine/scene/scene_object.h"
#include "framework/ui/widgets/motion/rest_scale.h"

namespace Tovin {

using Engine::Ease;
using Engine::Tween;
using Engine::Tweens;

Tween TweenHelper::DoText(const Ref<Engine::Text>& label, std::string_view text, float speed) {
    if (!label || text.empty()) return {};
    label->SetText("");
    // Counts characters, not bytes: 10 of them at 0.05 take 0.5 s. The text is copied because the
    // view may not outlive this call.
    return Tweens::Typewriter(std::string(text), static_cast<float>(Engine::CountCharacters(text)) * speed,
                              [label](std::string_view shown) { label->SetText(shown); })
        .SetTarget(label);
}

Tween TweenHelper::DoSpriteScale(const Ref<Engine::Image>& image, Run<bool> callback, bool win) {
    if (!image) return {};
    const Ref<SceneObject> object = &image->Node();
    return Tweens::Scale(object, 1, 0.8f).OnComplete([=] {
        // Created only once the growing has completed, so the callback comes about 3.6 s after the
        // start: 0.8 + 2 + 0.8.
        Tweens::Scale(object, 0, 0.8f).SetDelay(2).OnComplete([=] { callback(win); });
    });
}

Engine::Sequence TweenHelper::DoScale(const Ref<SceneObject>& target, float value, float duration, int loop) {
    // Asked before the new tweens exist; a tap in mid-swing gets the resting scale, not the
    // momentary one.
    const Engine::Vec3 scale = RestScale::Of(target);
    Engine::Sequence sequence = Tweens::Sequence();
    // Each way takes half the duration, so one loop lasts `duration`.
    sequence.Append(Tweens::Scale(target, value, duration / 2).SetEase(Ease::InSine))
        .Append(Tweens::Scale(target, scale, duration / 2).SetEase(Ease::OutSine))
        .SetLoops(loop);
    RestScale::Keep(target, scale, sequence);
    return sequence;
}

} // namespace Tovin
