#pragma once

#include "match3/types.h"

namespace Match3Engine {

// A hole in the dark mask of a tutorial.
struct TutorialMaskStruct {
    Vec3 CenterPos{0, 0, 0};
    float width = 0, height = 0;
    bool centerPosIsInUISpace = false; // else in the world
    float cornerRadius = 0;
};

} // namespace Match3Engine
