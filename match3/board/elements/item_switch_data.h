#pragma once

#include "match3/types.h"

namespace Match3Engine {

class ElementItemController;
class SquareController;

// A swap under way.
struct ItemSwitchData {
    Ref<SquareController> switchedNeighborSquare; // where the dragged piece goes
    Ref<ElementItemController> switchedItem;      // who stands there; nothing for an empty cell
    // From the finger to where the drag began: (1, 0, 0) to the left, (0, 1, 0) down.
    Vec3 switchDiretion{0, 0, 0};
};

} // namespace Match3Engine
