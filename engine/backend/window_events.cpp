#include "engine/backend/window.h"

#include <SDL.h>

namespace Engine {

void Window::PumpEvents() {
    if (!IsOpen()) return;
    SDL_PumpEvents();
}

} // namespace Engine
