/*
 * Registers the panel as a component; its one method is inline.
 */
#include "game/ui/home/logo_panel.h"

#include "engine/scene/component_class.h"
#include "engine/scene/scene_object.h"

namespace Corvanta::Game {

static const Engine::RegisterComponent<LogoPanel> registeredLogoPanel;

} // namespace Corvanta::Game
