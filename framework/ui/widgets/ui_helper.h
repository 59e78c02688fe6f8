#pragma once

#include "engine/base/maths.h"
#include "engine/scene/rect_transform.h"
#include "framework/core/types.h"

namespace Tovin {

// Not used by the game yet.
class UIHelper {
public:
    // Makes the object a child without changing its own layout: anchored position, size, scale and the way it
    // is turned in the world.
    static void AttachUI(const Ref<SceneObject>& object, const Ref<SceneObject>& parent);

    // Of all images and texts on the object and below it.
    static void SetUINodeColor(const Ref<SceneObject>& object, Engine::Color color);
    static void SetUINodeGrey(const Ref<SceneObject>& object) {
        SetUINodeColor(object, {0.5f, 0.5f, 0.5f, 1});
    }
    static void SetUINodeNormal(const Ref<SceneObject>& object) {
        SetUINodeColor(object, Engine::Color::White());
    }

    // Whether the first finger on the screen lies on something of the UI. A mouse that only hovers is none.
    static bool IsPointOverUI();
    static bool IsPointOverUIMobile() { return IsPointOverUI(); }
};

class ComponentExtensions {
public:
    // Nothing for what has no rectangle.
    static Ref<Engine::RectTransform> rectTransform(const Ref<Component>& component);
};

} // namespace Tovin
