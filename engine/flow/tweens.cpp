#include "engine/flow/tweens.h"
void Engine::Tweens::Update() {}
void Engine::Tweens::Clear() {}
