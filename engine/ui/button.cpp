/*
 * Passes a click on as onClick, unless the button is blocked.
 */
#include "engine/ui/button.h"

namespace Engine {

static const RegisterComponent<Button> registeredButton;

void Button::OnPointerClick(const PointerEvent&) {
    if (IsInteractable()) onClick();
}

} // namespace Engine
