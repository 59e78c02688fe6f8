/*
 * A hash table of tweens by owner address, chained through links inside the states themselves.
 * Enter and Leave keep the lists and the count in step, and Collect puts the tweens of one object
 * on a shared stack for ForEachOf to walk.
 */
#include "engine/flow/tween_owners.h"

#include <algorithm>

#include "engine/flow/tween_state.h"
#include "engine/scene/scene_object.h"

namespace Engine {
namespace {

// Lists of tweens by their owner's address, each list for a few owners. Components count as their scene
// object, which answers for them.
std::vector<TweenState*> s_Lists(64);
size_t s_Count = 0;

const Object* KeyOf(const Object* owner) {
    const auto* component = dynamic_cast<const Component*>(owner);
    return component ? &component->Node() : owner;
}

TweenState*& ListOf(const Object* key) {
    const auto address = reinterpret_cast<uintptr_t>(key);
    // The mask reaches every list only while their number is a power of two, which 64 and doubling
    // keep.
    return s_Lists[(address >> 4 ^ address >> 12) & (s_Lists.size() - 1)];
}

void Link(TweenState& state) {
    TweenState*& first = ListOf(state.owner);
    state.ownerNext = first;
    if (first) first->ownerPrevious = &state;
    first = &state;
}

void Grow() {
    const auto lists = std::exchange(s_Lists, std::vector<TweenState*>(s_Lists.size() * 2));
    for (TweenState* state : lists) {
        while (state) {
            // Link overwrites ownerNext, so the rest of the old list is remembered first.
            TweenState* next = state->ownerNext;
            state->ownerPrevious = nullptr;
            Link(*state);
            state = next;
        }
    }
}

} // namespace

std::vector<TweenState*> TweenOwners::s_Found;

void TweenOwners::Enter(TweenState& state) {
    Leave(state);
    state.owner = KeyOf(state.Owner());
    if (!state.owner) return;
    if (++s_Count > s_Lists.size()) Grow();
    Link(state);
}

void TweenOwners::Leave(TweenState& state) {
    // The stored owner finds the list again and is used only as an address, since the object
    // itself may be gone.
    if (!state.owner) return;
    (state.ownerPrevious ? state.ownerPrevious->ownerNext : ListOf(state.owner)) = state.ownerNext;
    if (state.ownerNext) state.ownerNext->ownerPrevious = state.ownerPrevious;
    state.ownerNext = state.ownerPrevious = nullptr;
    state.owner = nullptr;
    --s_Count;
}

size_t TweenOwners::Collect(const Object& whom) {
    const size_t begin = s_Found.size();
    // A component shares the list of its scene object, so AnswersTo below still has to tell them
    // apart.
    const Object* key = KeyOf(&whom);
    for (TweenState* state = ListOf(key); state; state = state->ownerNext)
        if (state->owner == key && state->AnswersTo(whom)) s_Found.push_back(state);
    std::sort(s_Found.begin() + static_cast<ptrdiff_t>(begin), s_Found.end(),
              [](auto* a, auto* b) { return a->number < b->number; });
    return begin;
}

} // namespace Engine
