#pragma once

#include "engine/scene/routine.h"
#include "match3/board/elements/item_switch_data.h"

namespace Match3Engine {

// The swap of the dragged piece with its neighbour, from the exchange of their cells to the matches that it
// makes or the way back. Runs on the piece's view.
Engine::Routine SwitchingCor(Ref<ElementItemController> item, ItemSwitchData data);

// Lets a piece disappear into the one that becomes a bonus piece.
void ShowBonusCombineEffect(Vec3 target, const Ref<ElementItemController>& item);

} // namespace Match3Engine
