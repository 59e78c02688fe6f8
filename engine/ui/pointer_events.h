#pragma once

#include <functional>

#include "engine/base/maths.h"
#include "engine/scene/component.h"

namespace Engine {

class Camera;

// A finger, or the mouse, as the UI sees it at one moment. Positions are pixels from the bottom left.
struct PointerEvent {
    int touch = 0;
    Vec2 position{0, 0};
    Vec2 pressPosition{0, 0};
    Vec2 delta{0, 0}; // since the frame before
    float wheel = 0;
    Ref<SceneObject> hit; // the topmost graphic's object under it
    Ref<Camera> camera;   // that shows what it pressed
};

// A component takes part by deriving from the interfaces it wants. An event goes to the object that was hit,
// or else to the nearest one above it that takes such events, there to all its enabled components that do.
// clang-format off
struct IPointerDown { virtual void OnPointerDown(const PointerEvent& event) = 0; };
// To who got the press: when the finger lifts, or when the press has turned into someone else's drag.
struct IPointerUp { virtual void OnPointerUp(const PointerEvent& event) = 0; };
// Pressed and released over the same object, without a drag between.
struct IPointerClick { virtual void OnPointerClick(const PointerEvent& event) = 0; };
// The pointer came or left: a mouse that hovers, or a finger on the screen.
struct IPointerEnter { virtual void OnPointerEnter(const PointerEvent& event) = 0; };
struct IPointerExit { virtual void OnPointerExit(const PointerEvent& event) = 0; };
// A press that may become a drag, even if something nearer got it.
struct IDragPossible { virtual void OnDragPossible(const PointerEvent& event) = 0; };
struct IBeginDrag { virtual void OnBeginDrag(const PointerEvent& event) = 0; };
// Whoever wants drags has this one; the other two are optional.
struct IDrag { virtual void OnDrag(const PointerEvent& event) = 0; };
struct IEndDrag { virtual void OnEndDrag(const PointerEvent& event) = 0; };
struct IScroll { virtual void OnScroll(const PointerEvent& event) = 0; };
// clang-format on

// Turns the frame's touches into events for the canvases.
class PointerEvents {
public:
    // Whether the touch of that id lies on something of the UI. False without such a touch.
    static bool IsOverUi(int touch = 0);

    // The control pressed last. Pressing anything else, also nothing, clears it.
    static Ref<SceneObject> Selected();
    static void Select(Ref<SceneObject> object);

    // Runs an object's own handlers directly, whatever lies above it or blocks the pointer there:
    //     PointerEvents::Send(&IPointerClick::OnPointerClick, button, event);
    // False when it has none.
    template <class Handler>
    static bool Send(void (Handler::*call)(const PointerEvent&), const Ref<SceneObject>& object,
                     const PointerEvent& event);
    // The object itself or the nearest one above it that takes such events.
    template <class Handler> static Ref<SceneObject> HandlerFor(const Ref<SceneObject>& object);

    // --- for the frame loop ---
    static void Dispatch();
    static void Clear();

private:
    template <class Handler> static bool Takes(Component& component) {
        return dynamic_cast<Handler*>(&component) != nullptr;
    }
    static bool SendWhere(const Ref<SceneObject>& object, bool (*takes)(Component&),
                          const std::function<void(Component&)>& send);
    static Ref<SceneObject> NearestWhere(const Ref<SceneObject>& object, bool (*takes)(Component&));
};

template <class Handler>
bool PointerEvents::Send(void (Handler::*call)(const PointerEvent&), const Ref<SceneObject>& object,
                         const PointerEvent& event) {
    return SendWhere(object, Takes<Handler>,
                     [&](Component& component) { (dynamic_cast<Handler&>(component).*call)(event); });
}

template <class Handler> Ref<SceneObject> PointerEvents::HandlerFor(const Ref<SceneObject>& object) {
    return NearestWhere(object, Takes<Handler>);
}

} // namespace Engine
