/*
 * Applies one setting to a whole tree of objects: layers by walking down child by child,
 * raycasters and canvases by collecting the components from the root down.
 */
#include "framework/ui/ui_tools.h"

#include "engine/scene/scene_object.h"
#include "engine/ui/raycaster.h"

namespace Tovin {
namespace {

// Switches the components and not their objects, so the active states in the tree stay as they
// were.
template <class T> void SetEnabledInChildren(SceneObject& root, bool state) {
    for (const Ref<T>& component : root.GetAllInChildren<T>(Engine::Inactive::Include))
        component->SetEnabled(state);
}

} // namespace

void UITools::SetObjectLayer(SceneObject& root, int layer) {
    root.SetLayer(layer);
    for (SceneObject* const child : root.Children()) SetObjectLayer(*child, layer);
}

void UITools::SetGraphicRaycasterState(SceneObject& root, bool state) {
    SetEnabledInChildren<Engine::Raycaster>(root, state);
}

void UITools::SetCanvasState(SceneObject& root, bool state) {
    SetEnabledInChildren<Engine::Canvas>(root, state);
}

} // namespace Tovin
