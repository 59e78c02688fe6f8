#include "engine/input/input.h"
void Engine::Input::BeginFrame() {}
