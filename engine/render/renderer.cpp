#include "engine/render/renderer.h"
void Engine::Renderer::DrawFrame() {}
