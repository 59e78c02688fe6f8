#pragma once

#include <cstddef>
#include <vector>

namespace Engine {

class Object;
struct TweenState;

// Finds the tweens of an object without looking at all others.
class TweenOwners {
public:
    // To be called whenever the state or a part of it comes to belong to somebody.
    static void Enter(TweenState& state);
    static void Leave(TweenState& state);

    // Calls for each tween that answers to the object now, parts of sequences included, in order of start.
    // The calls may start and end others.
    template <class Visit> static void ForEachOf(const Object& whom, Visit visit) {
        const size_t begin = Collect(whom);
        const size_t end = s_Found.size();
        for (size_t i = begin; i < end; ++i) visit(*s_Found[i]);
        s_Found.resize(begin);
    }

private:
    static size_t Collect(const Object& whom);
    static std::vector<TweenState*> s_Found; // one stack for walks within walks
};

} // namespace Engine
