#include "engine/flow/animations.h"
void Engine::Animations::Update() {}
