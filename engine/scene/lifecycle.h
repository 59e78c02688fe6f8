#pragma once

#include "engine/base/object.h"

namespace Engine {

class Component;
class SceneObject;

// Calls the components' frame hooks, and sees the destroyed off.
class Lifecycle {
public:
    // --- for the frame loop ---
    static void RunFixedStep();
    static void RunFirstFrames();
    static void RunFrames();
    static void RunLateFrames();
    static void RunDestroyQueue();
    // Destroys what is queued and forgets what was to be destroyed later.
    static void Clear();

    // --- for scene objects ---
    // A component that runs for the first time.
    static void List(Component& component);
    // Runs the hooks of the object and what stands below it, then frees what still does.
    static void Remove(SceneObject& object);

private:
    friend void Destroy(const Ref<SceneObject>& object, float delay);
    friend void Destroy(const Ref<Component>& component);

    struct Calls;
    static Calls s_FixedSteps;
    static Calls s_Frames;
    static Calls s_LateFrames;

    static void MarkGone(SceneObject& object);
    static void MarkGone(Component& component);
    static void Remove(Component& component);
    static void Forget(Component& component);
};

} // namespace Engine
