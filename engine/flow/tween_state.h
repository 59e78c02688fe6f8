#pragma once

#include "engine/flow/tweens.h"

namespace Engine {

// What a tween consists of, and how it gets from one moment of its time to another. A sequence is a tween
// whose parts are tweens; each knows only its own time, so parts run forwards and backwards alike.
struct TweenState {
    // --- settings ---
    Ref<Object> object; // whose property it changes
    const Property* property = nullptr;
    Ref<Object> target; // whom else it ends with
    bool hasTarget = false;
    Vec4 from{0}, to{0};
    Callback<float()> get;
    Callback<void(float)> set;
    // What changes at a given progress; the plain property or value where there is none.
    Callback<void(TweenState&, float progress)> apply;

    double seconds = 0; // of one loop; a sequence's follow from its parts
    float delay = 0;
    int loops = 1;
    Tween::Loop loop = Tween::Loop::Restart;
    Ease ease = Ease::Linear;
    float amplitude = 1, period = 0.3f;
    bool isUnscaled = false;
    bool isRelative = false;
    Callback<void()> onUpdate, onComplete;

    // --- as part of a sequence ---
    TweenState* parent = nullptr;
    TweenState* previous = nullptr;
    TweenState* next = nullptr;
    bool joins = false;
    double start = 0;

    // --- as a sequence ---
    bool isSequence = false;
    bool isArranged = false;
    TweenState* firstPart = nullptr;
    TweenState* lastPart = nullptr;
    int64_t pass = 0;    // loops played so far
    double playhead = 0; // where in this loop its parts stand

    // --- among all tweens, see TweenOwners ---
    uint64_t number = 0; // rising in order of start
    const Object* owner = nullptr;
    TweenState* ownerPrevious = nullptr;
    TweenState* ownerNext = nullptr;

    // --- running ---
    uint32_t generation = 0;
    double elapsed = 0;
    bool hasBegun = false; // knows from where it starts
    bool isOver = false;   // as a part: in this loop of the sequence
    bool isDead = false;   // killed, finished or without its target
    bool isCompleting = false;

    bool IsEndless() const;
    // Delay and all loops.
    double Length() const;
    // Brings everything to the given time since the tween's start. True when that is its end.
    bool MoveTo(double time);
    bool HasLostTarget() const;
    // Whom it answers to; nothing when that is gone.
    const Object* Owner() const;
    bool AnswersTo(const Object& whom) const;
    // With its parts. Handles read it as finished.
    void Die();
    void Arrange();
    void Call(Callback<void()>& callback);
    std::string Describe() const;

private:
    struct Place {
        int64_t pass;
        double fraction; // of the pass
        double seconds;
        bool isBackwards;
        bool isEnd;
    };
    Place PlaceAt(double time) const;
    void Begin();
    void Apply(float fraction);
    void Rewind();
    void PlayTo(const Place& place);
    void MoveParts(double to);
    void MovePartsBack(double to);
};

} // namespace Engine
