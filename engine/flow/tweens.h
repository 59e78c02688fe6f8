#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "engine/base/callback.h"
#include "engine/base/maths.h"
#include "engine/base/object.h"
#include "engine/flow/ease.h"
#include "engine/flow/property.h"

namespace Engine {

class CanvasGroup;
class Graphic;
class SceneObject;
class SpriteRenderer;
struct TweenState;

// A change over time, running or finished; a copy names the same one. Tweens go on while their target is
// inactive and end silently when it is destroyed. Callbacks may kill and start tweens. Settings hold from the
// next update on:
//
//     Tweens::Move(object, {0, 5, 0}, 0.3f).SetEase(Ease::OutBack).OnComplete([=] { ... });
class Tween {
public:
    // Amplitude and period are those of the springy eases, see Eased.
    Tween& SetEase(Ease ease, float amplitude = 1, float period = 0.3f);
    // Where it starts from is read when the delay is over.
    Tween& SetDelay(float seconds);
    enum class Loop { Restart, Yoyo };
    static constexpr int kEndless = -1;
    // How often it plays in all. Yoyo plays every second one backwards.
    Tween& SetLoops(int count, Loop kind = Loop::Restart);
    // Runs on unscaled time.
    Tween& SetUnscaled(bool unscaled = true);
    Tween& OnComplete(Callback<void()> callback);
    Tween& OnUpdate(Callback<void()> callback);
    // Whose KillAll and CompleteAll this tween answers to, and with whom it ends; set by the functions below
    // where there is an object.
    Tween& SetTarget(const Ref<Object>& target);
    // The end value is an offset from where the tween begins. On a sequence: those of all its tweens.
    Tween& SetRelative(bool relative = true);

    // From its making to its end, its delay included.
    bool IsPlaying() const;
    // Ends it where it is, without the completion callback.
    void Kill();
    // Jumps to the end and calls back. An endless one is just killed.
    void Complete();

private:
    friend class Tweens;
    friend class Sequence;
    TweenState* Playing() const;

    TweenState* m_State = nullptr;
    uint32_t m_Generation = 0;
};

// Tweens that follow one another, each with its own delay and loops. Filled in the frame in which it is made;
// is itself a tween, linear unless eased as a whole. Answers to the target of its first tween, unless one is
// set. What is destroyed on the way is left out; once all its targets are gone the whole sequence ends
// silently.
class Sequence : public Tween {
public:
    Sequence& Append(Tween tween);
    // Starts together with the one appended last.
    Sequence& Join(Tween tween);
    Sequence& AppendInterval(float seconds);
    // Called each time the sequence passes it forwards.
    Sequence& AppendCallback(Callback<void()> callback);

private:
    Sequence& Add(Tween tween, bool joins);
};

class Tweens {
public:
    // From the property's value when the tween begins to the given one. The two methods are a getter and a
    // setter: Tweens::To<&Image::Opacity, &Image::SetOpacity>(image, 0, 0.3f)
    template <auto Get, auto Set, class T>
    static Tween To(const Ref<T>& object, const std::type_identity_t<Property::Value<Get, T>>& to,
                    float seconds) {
        return Start(object, Property::Of<T, Get, Set>(), Property::ToNumbers(to), seconds);
    }

    static Tween Move(const Ref<SceneObject>& object, Vec3 to, float seconds);
    static Tween LocalMove(const Ref<SceneObject>& object, Vec3 to, float seconds);
    static Tween AnchoredMove(const Ref<SceneObject>& object, Vec2 to, float seconds);
    static Tween Scale(const Ref<SceneObject>& object, Vec3 to, float seconds);
    static Tween Scale(const Ref<SceneObject>& object, float to, float seconds);
    // To local angles in degrees, the short way round; 360 and more are whole turns on top. A relative one
    // turns by that much about the object's own axes.
    static Tween Rotate(const Ref<SceneObject>& object, Vec3 to, float seconds);
    // Moves to a place, possibly its own, in equal hops of that height.
    static Tween Jump(const Ref<SceneObject>& object, Vec3 to, float height, int jumps, float seconds);
    // Throws the object about where it is, ever less, and leaves it there. The randomness is how far in
    // degrees each throw may stray from straight back. Others may move the object meanwhile.
    static Tween Shake(const Ref<SceneObject>& object, float seconds, Vec3 strength, int vibrations = 10,
                       float randomness = 90);

    static Tween Fade(const Ref<Graphic>& graphic, float opacity, float seconds);
    static Tween Fade(const Ref<CanvasGroup>& group, float opacity, float seconds);
    static Tween Fade(const Ref<SpriteRenderer>& sprite, float opacity, float seconds);
    static Tween Color(const Ref<Graphic>& graphic, Engine::Color to, float seconds);
    static Tween Color(const Ref<SpriteRenderer>& sprite, Engine::Color to, float seconds);

    static Tween Value(float from, float to, float seconds, Callback<void(float)> set);
    // Starts from what `get` says when the tween begins.
    static Tween Value(Callback<float()> get, Callback<void(float)> set, float to, float seconds);
    // Reveals the text character by character at an even pace; `show` gets the part to be seen.
    static Tween Typewriter(std::string text, float seconds, Callback<void(std::string_view)> show);
    // Only lets time pass, for OnComplete.
    static Tween Delay(float seconds);
    static Engine::Sequence Sequence();

    // Of a scene object: also those of its components. Inside a running sequence the target's own tweens are
    // taken out. What callbacks start meanwhile goes on.
    static void KillAll(const Ref<Object>& target);
    static void CompleteAll(const Ref<Object>& target);
    static bool IsTweening(const Ref<Object>& target);
    // Of every tween that doesn't set one. Quadratic out from the start.
    static void SetDefaultEase(Ease ease);

    // --- for the frame loop ---
    static void Update();
    static void Clear();

private:
    static Tween Wrap(TweenState& state);
    static Tween Start(const Ref<Object>& object, const Property& property, const Vec4& to, float seconds);
};

} // namespace Engine
