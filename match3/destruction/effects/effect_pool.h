#pragma once

#include <string_view>
#include <vector>

#include "engine/scene/routine.h"
#include "match3/types.h"

namespace Match3Engine {

// The effects that are being shown: taken from the pools of the game, and back there by themselves when their
// time is over or the level is.
class EffectPool {
public:
    // Ready to be placed, and still asleep. Nothing where there is no such pool. Its owner gives it back, or
    // says when.
    Ref<SceneObject> Take(std::string_view poolName);
    // In seconds of real time.
    void RecycleLater(const Ref<SceneObject>& effect, float seconds);
    // Those that hang on an object which is about to serve something else.
    void RecycleUnder(const Ref<SceneObject>& object);
    void RecycleAll();
    // Does nothing for one that is back already.
    static void Recycle(const Ref<SceneObject>& effect);

private:
    Engine::Routine RecycleDue();

    // Everything that was taken from a pool and may not be back.
    struct Shown {
        Ref<SceneObject> effect;
        double until; // in real time; endless for those that their owners recycle
    };
    std::vector<Shown> m_Shown;
    Engine::RoutineHandle m_Recycling;
};

} // namespace Match3Engine
