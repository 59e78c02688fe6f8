#include "engine/assets/assets.h"
Engine::Ref<Engine::Object> Engine::Assets::LoadAny(std::string_view) { return {}; }
