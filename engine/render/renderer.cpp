#include "engine/render/renderer.h"

#include "engine/backend/window.h"

namespace Engine {

Vec2 Renderer::ScreenSize() { return Window::IsOpen() ? Vec2(Window::PixelSize()) : Vec2(750, 1334); }

void Renderer::DrawFrame() {}

} // namespace Engine
