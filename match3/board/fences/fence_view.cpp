/*
 * Keeps the link from a fence's view to its controller and sets the drawing order on the sprite
 * found among its children.
 */
#include "match3/board/fences/fence_view.h"

#include "engine/render/sprite_renderer.h"
#include "engine/scene/scene_object.h"
#include "match3/board/fences/fence_controller.h"

namespace Match3Engine {

static const Engine::RegisterComponent<FenceView> registeredFenceView;

void FenceView::Init(const Ref<FenceController>& controller) { m_Controller = controller; }

void FenceView::SetSpriteOrderLayer(int order) {
    // Without a sprite the order is dropped silently.
    if (const auto sprite = Node().GetInChildren<Engine::SpriteRenderer>()) sprite->SetSortingOrder(order);
}

} // namespace Match3Engine
