/*
 * Moves its node to the hidden layer whenever it is enabled, while it remains a Graphic.
 */
#include "framework/ui/widgets/raycast_area.h"

#include "engine/scene/layers.h"
#include "engine/scene/scene_object.h"

namespace Tovin {

static const Engine::RegisterComponent<RaycastArea> registeredRaycastArea;

void RaycastArea::OnEnabled() { Node().SetLayer(Engine::Layers::kHidden); }

} // namespace Tovin
