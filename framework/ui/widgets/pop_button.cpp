/*
 * Registers the component whose press and release handlers switch the node between two scales.
 */
#include "framework/ui/widgets/pop_button.h"

namespace Tovin {

static const Engine::RegisterComponent<PopButton> registeredPopButton;

} // namespace Tovin
