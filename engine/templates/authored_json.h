#pragma once

#include <string>

#include "engine/storage/json.h"

namespace Engine {

// JSON written by hand, with comments. Throws std::runtime_error with the place of the fault; a key that
// stands twice in one object is one too, as the first would silently be lost.
JsonDocument ParseAuthoredJson(const std::string& text);

} // namespace Engine
