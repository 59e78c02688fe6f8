/*
 * Reparents UI nodes, colours whole subtrees, tests a touch against the UI and fetches a
 * component's rectangle, in independent functions without shared state.
 */
#include "framework/ui/widgets/ui_helper.h"

#include "engine/input/input.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/image.h"
#include "engine/ui/raycaster.h"
#include "engine/ui/text.h"

namespace Tovin {

void UIHelper::AttachUI(const Ref<SceneObject>& object, const Ref<SceneObject>& parent) {
    if (!object) return;
    // Read before the parent changes, as the rotation would change with it. It is put back only on
    // nodes that have a rectangle.
    const Engine::Quat rotation = object->Rotation();
    // Everything else is kept in the parent's terms.
    object->SetParent(parent, false);
    if (object->Rect()) object->SetRotation(rotation);
}

void UIHelper::SetUINodeColor(const Ref<SceneObject>& object, Engine::Color color) {
    if (!object) return;
    if (const auto image = object->Get<Engine::Image>()) image->SetColor(color);
    if (const auto text = object->Get<Engine::Text>()) text->SetColor(color);
    // Goes on to the children even where the node itself has neither image nor text.
    for (SceneObject* const child : object->Children()) SetUINodeColor(child, color);
}

bool UIHelper::IsPointOverUI() {
    const auto touches = Engine::Input::Touches();
    // Only touches count: without one the answer is false, and of several the first decides.
    if (touches.empty()) return false;
    std::vector<Engine::RaycastHit> hits;
    Engine::Raycaster::RaycastAll(touches.front().position, hits);
    return !hits.empty();
}

Ref<Engine::RectTransform> ComponentExtensions::rectTransform(const Ref<Component>& component) {
    return component->Node().Rect();
}

} // namespace Tovin
