/*
 * Registers the marker's component with the engine and lets a controller tie itself to its view.
 */
#include "match3/board/fences/teleport_view.h"

#include "engine/scene/component_class.h"
#include "match3/board/fences/teleport_controller.h"

namespace Match3Engine {

static const Engine::RegisterComponent<TeleportView> registeredTeleportView;

void TeleportView::Init(const Ref<TeleportController>& controller) { m_Controller = controller; }

} // namespace Match3Engine
