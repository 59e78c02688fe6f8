#pragma once

#include <functional>
#include <limits>

#include "engine/base/maths.h"
#include "engine/base/object.h"

namespace Engine {

enum class Ease { Linear, InSine, OutSine, InOutSine, InQuad, OutQuad, InOutQuad, InCubic, OutCubic, InOutCubic,
                  InQuart, OutQuart, InOutQuart, InQuint, OutQuint, InOutQuint, InBack, OutBack, InOutBack,
                  InElastic, OutElastic, InOutElastic, InBounce, OutBounce, InOutBounce };
float Eased(Ease ease, float t, float amplitude = 1, float period = 0.3f);

// A change over time, running or finished; a copy names the same one. Tweens go on while their target is
// inactive and end silently when it is destroyed. Settings hold from the next update on:
//
//     Tweens::Move(object, {0, 5, 0}, 0.3f).SetEase(Ease::OutBack).OnComplete([=] { ... });
class Tween {
public:
    Tween& SetEase(Ease ease, float amplitude = 1, float period = 0.3f);
    Tween& SetDelay(float seconds);
    enum class Loop { Restart, Yoyo };
    static constexpr int kEndless = -1;
    Tween& SetLoops(int count, Loop kind = Loop::Restart);
    // Runs on unscaled time.
    Tween& SetUnscaled(bool unscaled = true);
    Tween& OnComplete(std::function<void()> callback);
    Tween& OnUpdate(std::function<void()> callback);
    // Whose KillAll and CompleteAll this tween answers to; set by the functions below.
    Tween& SetTarget(const Ref<Object>& target);
    // The end value is an offset from where the tween begins.
    Tween& SetRelative(bool relative = true);

    bool IsPlaying() const;
    // Ends it where it is, without the completion callback.
    void Kill();
    // Jumps to the end and calls back. An endless one is just killed.
    void Complete();

private:
    friend class Tweens;
    friend class Sequence;
    uint32_t m_Index = std::numeric_limits<uint32_t>::max();
    uint32_t m_Generation = 0;
};

class SceneObject;

// Tweens that follow one another. Filled in the frame in which it is made; is itself a tween.
class Sequence : public Tween {
public:
    Sequence& Append(Tween tween);
    // Starts together with the one appended last.
    Sequence& Join(Tween tween);
    Sequence& AppendInterval(float seconds);
    Sequence& AppendCallback(std::function<void()> callback);
};

class Tweens {
public:
    static Tween Move(const Ref<SceneObject>& object, Vec3 to, float seconds);
    static Tween LocalMove(const Ref<SceneObject>& object, Vec3 to, float seconds);
    static Tween AnchoredMove(const Ref<SceneObject>& object, Vec2 to, float seconds);
    static Tween Scale(const Ref<SceneObject>& object, Vec3 to, float seconds);
    static Tween Scale(const Ref<SceneObject>& object, float to, float seconds);
    // Degrees; more than 360 turn that often.
    static Tween Rotate(const Ref<SceneObject>& object, Vec3 to, float seconds);
    static Tween Value(float from, float to, float seconds, std::function<void(float)> set);
    static Tween Value(std::function<float()> get, std::function<void(float)> set, float to, float seconds);
    // Springs the object's position back and forth around where it is.
    static Tween Shake(const Ref<SceneObject>& object, float seconds, Vec3 strength, int vibrations = 10,
                       float randomness = 90);
    static Engine::Sequence Sequence();

    static void KillAll(const Ref<Object>& target);
    static void CompleteAll(const Ref<Object>& target);
    static bool IsTweening(const Ref<Object>& target);
    // Of every tween that doesn't set one. Quadratic out from the start.
    static void SetDefaultEase(Ease ease);

    // --- for the frame loop ---
    static void Update();
    static void Clear();
};

} // namespace Engine
