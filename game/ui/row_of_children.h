#pragma once

#include "framework/core/types.h"

namespace Corvanta::Game {

// Puts the active children side by side around the middle of their parent, in order and smaller where they
// wouldn't fit otherwise. The parent's scale is this function's to set.
void PlaceInRow(const Tovin::Ref<Tovin::SceneObject>& parent, float gap);

} // namespace Corvanta::Game
