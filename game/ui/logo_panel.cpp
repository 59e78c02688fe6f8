#include "game/ui/logo_panel.h"

#include "engine/scene/component_class.h"

namespace Corvanta::Game {

static const Engine::RegisterComponent<LogoPanel> registered;

} // namespace Corvanta::Game
