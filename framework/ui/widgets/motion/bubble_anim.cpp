/*
 * Builds scale tweens around a base size and keeps named tweens from running side by side. Each
 * Play method asks RestScale::Of for the size before it changes anything, and hands size and tween
 * to RestScale::Keep at the end. playTweenToTarget is independent of them: it takes any tween and
 * records it in s_AllTweenMap, which all callers share.
 */
#include "framework/ui/widgets/motion/bubble_anim.h"

#include <numbers>

#include "engine/scene/scene_object.h"
#include "framework/core/text/formatting.h"
#include "framework/ui/widgets/motion/rest_scale.h"

namespace Tovin {

using Engine::Ease;
using Engine::Sequence;
using Engine::Tween;
using Engine::Tweens;
using Engine::Vec3;

std::map<std::string, Tween> BubbleAnim::s_AllTweenMap;

Sequence BubbleAnim::PlayPopAction(const Ref<SceneObject>& transform, float duration) {
    const Vec3 scale = RestScale::Of(transform);
    Sequence sequence = Tweens::Sequence();
    // The shares of 0.6 and 0.4 add up to the whole duration.
    sequence.Append(Tweens::Scale(transform, scale * 1.2f, duration * 0.6f))
        .Append(Tweens::Scale(transform, scale, duration * 0.4f));
    RestScale::Keep(transform, scale, sequence);
    return sequence;
}

Tween BubbleAnim::PlayBubbleAction(const Ref<SceneObject>& transform, float duration, float circle,
                                   int loop) {
    const Vec3 scale = RestScale::Of(transform);
    const float swing = circle * std::numbers::pi_v<float>;
    Tween tween = Tweens::Value(0.0f, 1.0f, duration, [=](float schedule) {
        // The last factor brings the squeeze to 0 at the end, whatever the circle. With a circle
        // of 3, halfway gives sin(1.5 pi) * 0.1 * 0.5 = -0.05: narrower and taller by 0.05, added
        // to the scale and not multiplied with it.
        const float squeeze = std::sin(swing * schedule) * 0.1f * (1 - schedule);
        transform->SetLocalScale(scale + Vec3(squeeze, -squeeze, 0));
    });
    // A value tween knows only its numbers, so the object it belongs to has to be named.
    tween.SetTarget(transform).SetLoops(loop);
    RestScale::Keep(transform, scale, tween);
    return tween;
}

Sequence BubbleAnim::PlayBubbleAction2(const Ref<SceneObject>& transform, float duration, float delay,
                                       int loop) {
    const Vec3 scale = RestScale::Of(transform);
    Sequence sequence = Tweens::Sequence();
    // An interval is part of the sequence, so the wait comes again with every loop.
    if (delay > 0) sequence.AppendInterval(delay);
    for (const float factor : {1.1f, 1.0f})
        sequence.Append(
            Tweens::Scale(transform, scale * factor, duration).SetEase(Ease::OutElastic, 0.1f, 0.3f));
    sequence.SetLoops(loop);
    RestScale::Keep(transform, scale, sequence);
    return sequence;
}

Sequence BubbleAnim::PlayBreathEffect(const Ref<SceneObject>& transform, float duration, int loop) {
    const Vec3 scale = RestScale::Of(transform);
    // The round also ends at 0.9, so loops join without a jump. One round lasts 2.2 durations.
    transform->SetLocalScale(scale * 0.9f);
    Sequence sequence = Tweens::Sequence();
    sequence.Append(Tweens::Scale(transform, scale * 1.1f, duration).SetEase(Ease::InOutSine))
        .AppendInterval(duration * 0.2f)
        .Append(Tweens::Scale(transform, scale * 0.9f, duration).SetEase(Ease::InOutSine))
        .SetLoops(loop);
    RestScale::Keep(transform, scale, sequence);
    return sequence;
}

void BubbleAnim::playTweenToTarget(const Ref<SceneObject>& object, Tween tween, std::string_view name,
                                   bool complete) {
    // Objects come and go; what ended needs no place in the list.
    constexpr size_t kRoom = 50;
    // Tweens that still play stay in, so the map can grow beyond kRoom.
    if (s_AllTweenMap.size() >= kRoom)
        std::erase_if(s_AllTweenMap, [](auto& e) { return !e.second.IsPlaying(); });

    // The new tween is entered before the old one is ended, so a callback of the old one that
    // plays the same name again replaces the new one.
    const Tween before = std::exchange(s_AllTweenMap[Format("{0}-{1}", object->InstanceId(), name)], tween);
    if (complete) Tween(before).Complete();
    else Tween(before).Kill();
}

} // namespace Tovin
