/*
 * Writes a canvas's sorting order plus an offset into the renderers below the node. This happens
 * only on a call, so a later change of the canvas needs another one.
 */
#include "framework/ui/widgets/place/set_effect_order.h"

#include "engine/render/world_renderer.h"
#include "engine/scene/scene_object.h"

namespace Tovin {

static const Engine::RegisterComponent<SetEffectOrder> registeredSetEffectOrder;

void SetEffectOrder::SetOrder() {
    if (!parentCanvas) return;
    for (const auto& renderer : Node().GetAllInChildren<Engine::WorldRenderer>())
        renderer->SetSortingOrder(parentCanvas->SortingOrder() + offset);
}

} // namespace Tovin
