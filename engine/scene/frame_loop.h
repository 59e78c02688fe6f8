#pragma once

#include <string_view>
#include <vector>

#include "engine/base/object.h"

namespace Engine {

class Component;
class SceneObject;

// The one place that fixes what happens in which order within a frame.
class FrameLoop {
public:
    static void Step();
    // Sends quit, destroys all objects and forgets them. Also what a test calls between two games.
    static void ShutDown();

private:
    friend class Component;
    friend class SceneObject;
    friend class Scenes;
    friend void Destroy(const Ref<SceneObject>& object, float delay);
    friend void Destroy(const Ref<Component>& component);

    struct Calls;
    static Calls s_FixedSteps;
    static Calls s_Frames;
    static Calls s_LateFrames;

    static void List(Component& component);
    static void RunFixedSteps();
    static void RunFirstFrames();
    static void RunDestroyQueue();

    static void MarkGone(SceneObject& object);
    static void MarkGone(Component& component);
    // Runs the hooks of the object and what stands below it, then frees what still does.
    static void Remove(SceneObject& object);
    static void Remove(Component& component);
    static void Forget(Component& component);
};

} // namespace Engine
