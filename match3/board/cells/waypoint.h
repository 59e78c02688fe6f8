#pragma once

#include "framework/core/actors/singleton.h"
#include "match3/types.h"

namespace Match3Engine {

class SquareController;

// Not used by the game yet.
// A place to go to, and the cell that it belongs to.
struct Waypoint {
    Waypoint(Vec3 position, const Ref<SquareController>& cell) : destPosition(position), square(cell) {}

    Vec3 destPosition;
    Ref<SquareController> square;
    bool instant = false;
};

class WaypointGenerator final : public Tovin::TSingleton<WaypointGenerator> {};

} // namespace Match3Engine
