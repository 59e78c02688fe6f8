#pragma once

#include "engine/base/maths.h"

namespace Tovin {

class MathHelper {
public:
    // In degrees from -180 to 180, counted from the x axis.
    static float AngleOfVector(Engine::Vec2 v);
    static float AngleFrom2Position(Engine::Vec2 from, Engine::Vec2 to) { return AngleOfVector(to - from); }

    // Without what stands behind the point. A number that lies below a whole one only because floats are
    // coarse counts as that.
    static double CutOff(double value);

    // Which of the directions 3 to 8 a figure that moves at this angle is drawn in.
    static int Angle2AnimDir(float angle);
};

} // namespace Tovin
