#pragma once

#include "match3/destruction/destroy_reason.h"
#include "match3/types.h"

namespace Match3Engine {

class SquareController;

// One hit on one cell, waiting for its time.
struct DestroyItem {
    Ref<SquareController> squareController;
    float delay = 0; // scaled seconds
    DestroyReason reason = DestroyReason::AutoColorMatch;
    // A light flies from here to the gauge of the power umbrella.
    bool shouldSpawnItemLightEffect = false;
    // Spares a top element that explosions can't destroy.
    bool shouldCheckExplosionDestroyable = false;
};

} // namespace Match3Engine
