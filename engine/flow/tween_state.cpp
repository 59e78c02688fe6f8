/*
 * Works out what a tween shows at any moment of its own time. MoveTo is the way in: it ends a
 * tween whose target is gone, arranges a sequence that has changed, and turns the time into a loop
 * and a place in it. A single tween eases that fraction and sets its value in Apply, while a
 * sequence moves its playhead in PlayTo, which in turn calls MoveTo or Rewind on its parts.
 * Callbacks may kill the tween on the way, hence the repeated checks of isDead.
 */
#include "engine/flow/tween_state.h"

#include <cmath>

#include "engine/base/console.h"
#include "engine/flow/tween_owners.h"
#include "engine/scene/scene_object.h"

namespace Engine {
namespace {

// Sums of frame times miss a round number of seconds by less than this.
constexpr double kAllowance = 1e-6;

} // namespace

std::string TweenState::Describe() const {
    const Object* whose = object ? object.Get() : target.Get();
    return "Tween of '" + (whose ? whose->Name() : "") + "'";
}

void TweenState::Call(Callback<void()>& callback) {
    if (!callback) return;
    // Out of its place while it runs, as it may replace itself.
    Callback<void()> running = std::move(callback);
    Guarded([&] { running(); }, [&] { return Describe(); });
    // A replacement that was set while it ran stays; otherwise the callback returns for the next
    // loop.
    if (!callback) callback = std::move(running);
}

void TweenState::Die() {
    if (isDead) return;
    isDead = true;
    // Handles hold a copy of this number and no longer match from here on.
    ++generation;
    TweenOwners::Leave(*this);
    for (TweenState* part = firstPart; part; part = part->next) part->Die();
}

// --- whom it belongs to ---

bool TweenState::HasLostTarget() const {
    if ((property && !object) || (hasTarget && !target)) return true;
    // A sequence without a target of its own is lost once every part that changes something is
    // lost; plain delays don't count, and one living part keeps it going.
    if (!isSequence || hasTarget) return false;
    bool anyLost = false;
    for (const TweenState* part = firstPart; part; part = part->next) {
        const bool isLost = part->isDead || part->HasLostTarget();
        const bool hasOne = part->property || part->hasTarget || part->set || part->isSequence;
        if (hasOne && !isLost) return false;
        anyLost |= hasOne && isLost;
    }
    return anyLost;
}

const Object* TweenState::Owner() const {
    if (hasTarget) return target.Get();
    if (property) return object.Get();
    for (const TweenState* part = firstPart; part; part = part->next) {
        if (part->hasTarget || part->property || part->isSequence) return part->Owner();
    }
    return nullptr;
}

bool TweenState::AnswersTo(const Object& whom) const {
    const Object* mine = Owner();
    if (mine == &whom) return true;
    const auto* component = dynamic_cast<const Component*>(mine);
    return component && &component->Node() == &whom;
}

// --- its time ---

bool TweenState::IsEndless() const { return loops < 0 && seconds > kAllowance; }

double TweenState::Length() const {
    // A tween with negative loops but no length isn't endless and counts as one loop here.
    return IsEndless() ? std::numeric_limits<double>::infinity() : delay + seconds * std::max(loops, 1);
}

TweenState::Place TweenState::PlaceAt(double time) const {
    const bool isEnd = time >= Length() - kAllowance;
    const double playing = std::max(time - delay, 0.0);
    Place place{0, 1, seconds, false, isEnd};
    if (isEnd) {
        place.pass = std::max(loops, 1) - 1;
    } else {
        if (std::isfinite(seconds)) place.pass = static_cast<int64_t>((playing + kAllowance) / seconds);
        // Without the check for pass 0, an infinite loop length would give 0 times infinity, which
        // is not a number.
        place.seconds = std::max(playing - (place.pass ? place.pass * seconds : 0), 0.0);
        place.fraction = place.seconds / seconds;
    }
    place.isBackwards = loop == Tween::Loop::Yoyo && place.pass % 2 == 1;
    if (place.isBackwards) {
        place.fraction = 1 - place.fraction;
        place.seconds = seconds - place.seconds;
    }
    return place;
}

bool TweenState::MoveTo(double time) {
    if (!isDead && HasLostTarget()) Die();
    // Must come before Length, which for a sequence depends on the seconds that Arrange adds up.
    if (isSequence && !isArranged) Arrange();
    const bool isEnd = time >= Length() - kAllowance;
    if (isDead) return isEnd;
    if (time < delay - kAllowance) {
        Rewind();
        return false;
    }
    const Place place = PlaceAt(time);
    if (isSequence) {
        PlayTo(place);
    } else {
        // The start value is read at the first move, not when the tween is made, so changes during
        // the delay count.
        if (!hasBegun) Begin();
        Apply(static_cast<float>(place.fraction));
    }
    if (!isDead) Call(onUpdate);
    return isEnd;
}

// --- a single change ---

void TweenState::Begin() {
    hasBegun = true;
    if (property) from = property->get(*object);
    if (get) Guarded([&] { from.x = get(); }, [&] { return Describe(); });
    // Happens once, as hasBegun keeps later loops from adding the start again.
    if (isRelative) to += from;
}

void TweenState::Apply(float fraction) {
    const float progress = Eased(ease, fraction, amplitude, period);
    try {
        if (apply) return apply(*this, progress);
        const Vec4 now = from + (to - from) * progress;
        if (property) property->set(*object, now);
        if (set) set(now.x);
    } catch (const MissingObject&) {
        // What the callback changes was destroyed: that ends a tween like the loss of its target.
        Die();
    } catch (...) {
        Guarded([] { throw; }, [&] { return Describe(); });
        Die();
    }
}

void TweenState::Rewind() {
    if (isSequence) {
        MovePartsBack(0);
        // Only a change that has begun knows the value to put back.
        pass = 0;
    } else if (hasBegun && !isDead) {
        Apply(0);
    }
}

// --- a sequence ---

void TweenState::Arrange() {
    isArranged = true;
    double end = 0, lastStart = 0;
    for (TweenState* part = firstPart; part; part = part->next) {
        part->isRelative |= isRelative;
        if (part->isSequence) part->Arrange();
        // A part of 2 seconds, one of 1 second that joins it and a third appended start at 0, 0
        // and 2.
        part->start = part->joins ? lastStart : end;
        lastStart = part->start;
        end = std::max(end, part->start + part->Length());
    }
    seconds = end;
}

void TweenState::PlayTo(const Place& place) {
    // A long frame may cross several loops; each is played through, so the parts in it still
    // complete.
    while (pass != place.pass && !isDead) {
        // To the end of this loop and on to the next; also the other way, when an outer sequence runs back.
        const bool isForward = place.pass > pass;
        const bool isYoyo = loop == Tween::Loop::Yoyo;
        const bool endsAtStart = isYoyo && pass % 2 == 1;
        if (isForward) {
            endsAtStart ? MovePartsBack(0) : MoveParts(seconds);
            if (!isYoyo && !isDead) MovePartsBack(0);
        } else {
            endsAtStart ? MoveParts(seconds) : MovePartsBack(0);
        }
        pass += isForward ? 1 : -1;
    }
    if (isDead) return;
    double to = place.seconds;
    if (ease != Ease::Linear && std::isfinite(seconds)) {
        const float eased = Eased(ease, static_cast<float>(place.fraction), amplitude, period);
        // Easing may swing beyond 0 and 1, but the playhead has to stay within the loop.
        to = seconds * Clamp01(eased);
    }
    if (to < playhead) MovePartsBack(to);
    else MoveParts(to);
}

void TweenState::MoveParts(double to) {
    playhead = to;
    for (TweenState* part = firstPart; part && !isDead; part = part->next) {
        const double time = to - part->start;
        // Parts that are over stay so until the playhead moves back, which keeps onComplete to one
        // call per loop.
        if (part->isOver || time < -kAllowance) continue;
        part->isOver = part->MoveTo(time);
        if (part->isOver && !part->isDead) part->Call(part->onComplete);
    }
}

void TweenState::MovePartsBack(double to) {
    playhead = to;
    // Last part first, so where several change the same thing, the earliest has the last word.
    for (TweenState* part = lastPart; part && !isDead; part = part->previous) {
        const double time = to - part->start;
        // The part had already ended by this time and stays at its end.
        if (time > 0 && time >= part->Length()) continue;
        part->isOver = false;
        if (time > 0) part->MoveTo(time);
        else part->Rewind();
    }
}

} // namespace Engine
