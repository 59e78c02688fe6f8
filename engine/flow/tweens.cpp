/*
 * Makes tweens, hands out handles to them and drives them frame by frame. The makers take a state
 * from a pool, fill it in, enter it under its owner if it has one and wrap it in a Tween, which is
 * a pointer with the generation it was made for. Update moves the tweens that run by themselves
 * and finishes those at their end; parts move with their sequence. Ending only marks a state as
 * dead, and FreeEnded returns it to the pool once the walk is over.
 */
#include "engine/flow/tweens.h"

#include <algorithm>
#include <cmath>
#include <deque>
#include <numbers>
#include <vector>

#include "engine/base/clock.h"
#include "engine/base/utf8.h"
#include "engine/flow/tween_owners.h"
#include "engine/flow/tween_state.h"
#include "engine/render/sprite_renderer.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas.h"
#include "engine/ui/graphic.h"

namespace Engine {
namespace {

// Slots are reused and never move. One that ended keeps its place until the next update, as it may be ending
// inside its own callback.
std::deque<TweenState> s_Slots;
std::vector<TweenState*> s_Free;
// Also holds tweens that have since joined a sequence, until FreeEnded takes them out.
std::vector<TweenState*> s_Running; // in order of start
Ease s_DefaultEase = Ease::OutQuad;
// Seeds the shakes, so each gets a pattern of its own, and the same ones come again after Clear.
uint32_t s_Shakes = 0;
uint64_t s_LastNumber = 0;

// A state from the pool has its defaults, apart from the generation. It has no owner yet, so
// callers that set an object must enter it with TweenOwners.
TweenState& Add(double seconds) {
    if (s_Free.empty()) s_Free.push_back(&s_Slots.emplace_back());
    TweenState& state = *s_Free.back();
    s_Free.pop_back();
    state.seconds = std::max(seconds, 0.0);
    state.ease = s_DefaultEase;
    state.number = ++s_LastNumber;
    s_Running.push_back(&state);
    return state;
}

// Expects a state that Die has taken out of the owner lists, as their links are wiped here.
void Free(TweenState& state) {
    for (TweenState* part = state.firstPart; part;) Free(*std::exchange(part, part->next));
    // The generation outlives the reset; otherwise an old handle could match the next tween in
    // this slot.
    const uint32_t generation = state.generation;
    state = {};
    state.generation = generation;
    s_Free.push_back(&state);
}

void FreeEnded() {
    // Parts go first, since their sequence frees them. Left in the list, they would be looked at
    // again after that, when nothing marks them as parts any more.
    std::erase_if(s_Running, [](const TweenState* state) { return state->parent != nullptr; });
    std::erase_if(s_Running, [](TweenState* state) {
        if (!state->isDead) return false;
        Free(*state);
        return true;
    });
}

// A sequence belongs to whom its parts belong to.
void EnterOwners(TweenState& state) {
    for (TweenState* changed = &state; changed; changed = changed->parent) TweenOwners::Enter(*changed);
}

void Finish(TweenState& state) {
    // Dead before the callback runs, so the callback finds the tween finished and may start
    // another on the same object.
    state.Die();
    state.Call(state.onComplete);
}

// Jumps to the end and calls onComplete. An endless tween has no end to jump to and just dies
// where it stands, without the callback.
void Complete(TweenState& state) {
    // A callback that completes the same tween again from inside returns here instead of
    // recursing.
    if (std::exchange(state.isCompleting, true)) return;
    // The length is needed next, and parts may have been added since the last arrangement.
    if (state.isSequence) state.Arrange();
    const double end = state.Length();
    if (!std::isfinite(end)) return state.Die();
    state.MoveTo(end);
    if (state.isDead) return;
    if (!state.parent) return Finish(state);
    // A part stays alive, as its sequence may run it again in another loop; isOver only keeps the
    // present loop from playing it twice.
    state.isCompleting = false;
    state.isOver = true;
    state.Call(state.onComplete);
}

// The same number from 0 to 1 for the same seed and place, evenly spread.
float Scattered(uint32_t seed, uint32_t place) {
    uint32_t x = seed * 0x9E3779B9u + place * 0x85EBCA6Bu + 1;
    x = (x ^ (x >> 16)) * 0x7FEB352Du;
    x = (x ^ (x >> 15)) * 0x846CA68Bu;
    // The upper 24 bits fit a float exactly, so the result stays below 1.
    return static_cast<float>((x ^ (x >> 16)) >> 8) / static_cast<float>(1 << 24);
}

// A shake goes through a row of points around the start, each roughly opposite to the one before.
struct Throws {
    Vec3 strength;
    int count;
    float randomness;
    uint32_t seed;

    Vec3 Point(int index) const {
        // The first and last points are the start itself, so a shake begins and ends without a
        // jump.
        if (index <= 0 || index >= count) return Vec3(0);
        const float stray = (Scattered(seed, static_cast<uint32_t>(index)) * 2 - 1) * randomness;
        const float degrees = Scattered(seed, 0) * 360 + 180.0f * static_cast<float>(index) + stray;
        const float angle = degrees * std::numbers::pi_v<float> / 180;
        // With a count of 4, points 1, 2 and 3 reach 0.75, 0.5 and 0.25 of the strength.
        const float fading = 1 - static_cast<float>(index) / static_cast<float>(count);
        return strength * Vec3(std::cos(angle), std::sin(angle), std::cos(angle)) * fading;
    }
    Vec3 At(float progress) const {
        // Progress 0.625 with a count of 4 gives 2.5, halfway between points 2 and 3. At progress
        // 1 both points are zero.
        const float along = progress * static_cast<float>(count);
        const int index = static_cast<int>(along);
        return glm::mix(Point(index), Point(index + 1), along - static_cast<float>(index));
    }
};

} // namespace

// --- one tween ---

TweenState* Tween::Playing() const {
    // Die raises the generation, so a handle to an ended tween gives null even when its slot
    // serves another, and its setters do nothing.
    return m_State && m_State->generation == m_Generation ? m_State : nullptr;
}

bool Tween::IsPlaying() const { return Playing() != nullptr; }

Tween& Tween::SetEase(Ease ease, float amplitude, float period) {
    if (TweenState* state = Playing()) {
        state->ease = ease;
        state->amplitude = amplitude;
        state->period = period;
    }
    return *this;
}

Tween& Tween::SetDelay(float seconds) {
    if (TweenState* state = Playing()) state->delay = std::max(seconds, 0.0f);
    return *this;
}

Tween& Tween::SetLoops(int count, Loop kind) {
    if (TweenState* state = Playing()) {
        // A count of 0 plays once, and any negative count is endless.
        state->loops = count < 0 ? kEndless : std::max(count, 1);
        state->loop = kind;
    }
    return *this;
}

Tween& Tween::SetUnscaled(bool unscaled) {
    if (TweenState* state = Playing()) state->isUnscaled = unscaled;
    return *this;
}

Tween& Tween::OnComplete(Callback<void()> callback) {
    if (TweenState* state = Playing()) state->onComplete = std::move(callback);
    return *this;
}

Tween& Tween::OnUpdate(Callback<void()> callback) {
    if (TweenState* state = Playing()) state->onUpdate = std::move(callback);
    return *this;
}

Tween& Tween::SetTarget(const Ref<Object>& target) {
    if (TweenState* state = Playing()) {
        state->target = target;
        // Kept apart from the reference, which turns null when the target is destroyed: that way a
        // lost target differs from none at all.
        state->hasTarget = target != nullptr;
        EnterOwners(*state);
    }
    return *this;
}

Tween& Tween::SetRelative(bool relative) {
    if (TweenState* state = Playing()) state->isRelative = relative;
    return *this;
}

// Leaves the value where it stands and doesn't call onComplete.
void Tween::Kill() {
    if (TweenState* state = Playing()) state->Die();
}

void Tween::Complete() {
    if (TweenState* state = Playing()) Engine::Complete(*state);
}

// --- sequences ---

Sequence& Sequence::Add(Tween tween, bool joins) {
    TweenState* sequence = Playing();
    TweenState* part = tween.Playing();
    // A tween can be part of one sequence only, so one that already has a parent stays where it
    // is.
    if (!sequence || !part || part->parent) return *this;
    // Goes up through the outer sequences for two reasons: adding one of them to itself would
    // close a circle, and the length of each depends on the new part.
    for (TweenState* above = sequence; above; above = above->parent) {
        if (above == part) return *this;
        above->isArranged = false;
    }
    part->parent = sequence;
    part->joins = joins;
    part->previous = std::exchange(sequence->lastPart, part);
    (part->previous ? part->previous->next : sequence->firstPart) = part;
    // A sequence without a target answers to the owner of its parts, which may only now be known.
    EnterOwners(*sequence);
    return *this;
}

Sequence& Sequence::Append(Tween tween) { return Add(tween, false); }
Sequence& Sequence::Join(Tween tween) { return Add(tween, true); }
Sequence& Sequence::AppendInterval(float seconds) { return Append(Tweens::Delay(seconds)); }
Sequence& Sequence::AppendCallback(Callback<void()> callback) {
    // A delay of no length ends as soon as the playhead reaches it, and its completion is the
    // callback.
    return Append(Tweens::Delay(0).OnComplete(std::move(callback)));
}

// --- making them ---

Tween Tweens::Wrap(TweenState& state) {
    Tween tween;
    tween.m_State = &state;
    tween.m_Generation = state.generation;
    return tween;
}

Tween Tweens::Start(const Ref<Object>& object, const Property& property, const Vec4& to, float seconds) {
    // The empty handle returned for a null object accepts all further settings without effect.
    if (!object) return {};
    TweenState& state = Add(seconds);
    state.object = object;
    state.property = &property;
    state.to = to;
    TweenOwners::Enter(state);
    return Wrap(state);
}

Tween Tweens::Move(const Ref<SceneObject>& object, Vec3 to, float seconds) {
    return To<&SceneObject::Position, &SceneObject::SetPosition>(object, to, seconds);
}

Tween Tweens::LocalMove(const Ref<SceneObject>& object, Vec3 to, float seconds) {
    return To<&SceneObject::LocalPosition, &SceneObject::SetLocalPosition>(object, to, seconds);
}

Tween Tweens::AnchoredMove(const Ref<SceneObject>& object, Vec2 to, float seconds) {
    const Ref<RectTransform> rect = object ? object->Rect() : nullptr;
    return To<&RectTransform::AnchoredPosition, &RectTransform::SetAnchoredPosition>(rect, to, seconds);
}

Tween Tweens::Scale(const Ref<SceneObject>& object, Vec3 to, float seconds) {
    // Names the overload that takes a vector, which a template argument can't choose by itself.
    constexpr auto set = static_cast<void (SceneObject::*)(Vec3)>(&SceneObject::SetLocalScale);
    return To<&SceneObject::LocalScale, set>(object, to, seconds);
}

Tween Tweens::Scale(const Ref<SceneObject>& object, float to, float seconds) {
    return Scale(object, Vec3(to), seconds);
}

Tween Tweens::Rotate(const Ref<SceneObject>& object, Vec3 to, float seconds) {
    const Tween tween = To<&SceneObject::LocalEuler, &SceneObject::SetLocalEuler>(object, to, seconds);
    if (!tween.m_State) return tween;
    tween.m_State->apply = [](TweenState& state, float progress) {
        auto& turned = static_cast<SceneObject&>(*state.object);
        Vec3 start(state.from), end(state.to);
        if (state.isRelative) {
            // Begin has added the start to the end, so the difference is the turn asked for,
            // applied on top of the starting rotation.
            return turned.SetLocalRotation(FromEuler(start) * FromEuler((end - start) * progress));
        }
        // The same angle by its name closest to where the turn ends, or to zero for whole turns.
        for (int i = 0; i < 3; ++i) {
            const float near = std::abs(end[i]) < 360 ? end[i] : 0;
            // From 350 to 10 the start becomes -10, a turn of 20 degrees rather than 340 back. For
            // an end of 360 the start is brought near 0 instead, so that the whole turn remains:
            // from 30 it covers 330 degrees.
            start[i] = near + std::remainder(start[i] - near, 360.0f);
        }
        turned.SetLocalEuler(glm::mix(start, end, progress));
    };
    return tween;
}

Tween Tweens::Jump(const Ref<SceneObject>& object, Vec3 to, float height, int jumps, float seconds) {
    const Tween tween = Move(object, to, seconds);
    if (!tween.m_State) return tween;
    tween.m_State->apply = [height, jumps = static_cast<float>(std::max(jumps, 1))](TweenState& state,
                                                                                    float progress) {
        // How far the present jump has come. Two jumps at progress 0.25 give 0.5, where 4 * 0.5 *
        // 0.5 is 1 and the full height is reached; at a whole number the object is back on the
        // straight line.
        const float hop = progress * jumps - std::floor(progress * jumps);
        Vec4 now = state.from + (state.to - state.from) * progress;
        now.y += height * 4 * hop * (1 - hop);
        state.property->set(*state.object, now);
    };
    return tween;
}

Tween Tweens::Shake(const Ref<SceneObject>& object, float seconds, Vec3 strength, int vibrations,
                    float randomness) {
    // The destination is never used, as apply below replaces the plain change; the move only
    // supplies the object, its owner and the duration.
    Tween tween = LocalMove(object, Vec3(0), seconds);
    if (!tween.m_State) return tween;
    // At least 2, because with 1 there would be no point between the two resting ends.
    const Throws throws{strength, std::max(vibrations, 2), randomness, ++s_Shakes};
    tween.m_State->apply = [throws, last = Vec3(0)](TweenState& state, float progress) mutable {
        auto& shaken = static_cast<SceneObject&>(*state.object);
        const Vec3 now = throws.At(progress);
        // Adds only the difference to the last throw, so other movement of the object during the
        // shake is kept.
        shaken.SetLocalPosition(shaken.LocalPosition() + now - std::exchange(last, now));
    };
    return tween.SetEase(Ease::Linear);
}

Tween Tweens::Fade(const Ref<Graphic>& graphic, float opacity, float seconds) {
    return To<&Graphic::Alpha, &Graphic::SetAlpha>(graphic, opacity, seconds);
}

Tween Tweens::Fade(const Ref<CanvasGroup>& group, float opacity, float seconds) {
    return To<&CanvasGroup::Alpha, &CanvasGroup::SetAlpha>(group, opacity, seconds);
}

Tween Tweens::Fade(const Ref<SpriteRenderer>& sprite, float opacity, float seconds) {
    return To<&SpriteRenderer::Alpha, &SpriteRenderer::SetAlpha>(sprite, opacity, seconds);
}

Tween Tweens::Color(const Ref<Graphic>& graphic, Engine::Color to, float seconds) {
    return To<&Graphic::GetColor, &Graphic::SetColor>(graphic, to, seconds);
}

Tween Tweens::Color(const Ref<SpriteRenderer>& sprite, Engine::Color to, float seconds) {
    return To<&SpriteRenderer::GetColor, &SpriteRenderer::SetColor>(sprite, to, seconds);
}

Tween Tweens::Value(float from, float to, float seconds, Callback<void(float)> set) {
    TweenState& state = Add(seconds);
    state.from.x = from;
    state.to.x = to;
    state.set = std::move(set);
    return Wrap(state);
}

Tween Tweens::Value(Callback<float()> get, Callback<void(float)> set, float to, float seconds) {
    // The 0 is a placeholder that Begin overwrites with what get returns when the tween first
    // moves.
    const Tween tween = Value(0.0f, to, seconds, std::move(set));
    tween.m_State->get = std::move(get);
    return tween;
}

Tween Tweens::Typewriter(std::string text, float seconds, Callback<void(std::string_view)> show) {
    const int characters = CountCharacters(text);
    // Where the shown part ends; it moves on by whole characters.
    auto type = [=, text = std::move(text), show = std::move(show), shown = -1](float now) mutable {
        // The small addition lets a value just short of a whole number, such as 4.9999, count as
        // 5.
        const int count = static_cast<int>(now + 1e-3f);
        // Calls show only when the count changes; starting from -1 makes the first call, with no
        // characters, count as a change.
        if (std::exchange(shown, count) == count) return;
        size_t end = 0;
        // Stops at the first byte of the character after the last one shown, so a character of
        // several bytes is never cut. With all shown, it runs to the end of the text.
        for (int left = count; end < text.size(); ++end)
            if (BeginsCharacter(text[end]) && left-- == 0) break;
        show(std::string_view(text).substr(0, end));
    };
    return Value(0.0f, static_cast<float>(characters), seconds, std::move(type)).SetEase(Ease::Linear);
}

Tween Tweens::Delay(float seconds) { return Wrap(Add(seconds)); }

Engine::Sequence Tweens::Sequence() {
    Engine::Sequence sequence;
    TweenState& state = Add(0);
    state.isSequence = true;
    // The default ease would otherwise bend the playhead and with it the timing of all parts.
    state.ease = Ease::Linear;
    static_cast<Tween&>(sequence) = Wrap(state);
    return sequence;
}

// --- all of them ---

void Tweens::KillAll(const Ref<Object>& target) {
    // Reaches parts too, so a sequence can lose single parts and go on with the others.
    if (target) TweenOwners::ForEachOf(*target, [](TweenState& state) { state.Die(); });
}

void Tweens::CompleteAll(const Ref<Object>& target) {
    if (!target) return;
    TweenOwners::ForEachOf(*target, [](TweenState& state) {
        // Parts are left to their sequence, and a callback of one completed earlier in this walk
        // may have ended this one.
        if (!state.parent && !state.isDead) Complete(state);
    });
}

bool Tweens::IsTweening(const Ref<Object>& target) {
    bool any = false;
    // Parts alone don't count, only tweens that run by themselves.
    if (target) TweenOwners::ForEachOf(*target, [&](TweenState& state) { any |= !state.parent; });
    return any;
}

void Tweens::SetDefaultEase(Ease ease) { s_DefaultEase = ease; }

void Tweens::Update() {
    // Those that callbacks start begin with the next update.
    const size_t count = s_Running.size();
    // By index, since a callback that starts a tween may move the vector's storage.
    for (size_t i = 0; i < count; ++i) {
        TweenState& state = *s_Running[i];
        // Tweens that died or joined a sequence during this update are still in the list.
        if (state.parent || state.isDead) continue;
        state.elapsed += state.isUnscaled ? Clock::UnscaledFrameTime() : Clock::FrameTime();
        // One killed by its own callback in its last step ends without onComplete.
        if (state.MoveTo(state.elapsed) && !state.isDead) Finish(state);
    }
    FreeEnded();
}

void Tweens::Clear() {
    // Ends everything without calling onComplete; the numbers of tweens go on rising, unlike the
    // seeds.
    for (TweenState* state : s_Running) state->Die();
    FreeEnded();
    s_DefaultEase = Ease::OutQuad;
    s_Shakes = 0;
}

} // namespace Engine
