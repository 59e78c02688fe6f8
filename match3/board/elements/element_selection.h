#pragma once

#include "match3/board/elements/element_type.h"

namespace Match3Engine {

// Not used by the game yet.
// What the level editor places next.
struct ElementSelection {
    ElementSubType subType = ElementSubType::None;
    int subId = -1;

    void Reset(ElementSubType type, int id) { subType = type, subId = id; }
};

} // namespace Match3Engine
