#include "engine/ui/pointer_events.h"
void Engine::PointerEvents::Dispatch() {}
