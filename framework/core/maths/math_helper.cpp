/*
 * Turns vectors into angles and angles into drawing directions, and trims fractions off numbers.
 */
#include "framework/core/maths/math_helper.h"

#include <cmath>
#include <limits>

namespace Tovin {

float MathHelper::AngleOfVector(Engine::Vec2 v) { return std::atan2(v.y, v.x) * 57.29578f; }

double MathHelper::CutOff(double value) {
    const double whole = std::round(value);
    // The tolerance grows with the value: near 3 it is about 0.00000036, so 2.9999999 gives 3
    // while 2.999 gives 2.
    const bool isWhole = std::abs(value - whole) <= std::abs(value) * std::numeric_limits<float>::epsilon();
    return isWhole ? whole : std::trunc(value);
}

int MathHelper::Angle2AnimDir(float angle) {
    if (angle >= -45 && angle <= 30) return 4;
    if (angle > 30 && angle <= 90) return 5;
    if (angle > 90 && angle <= 150) return 6;
    if (angle >= -90 && angle < -45) return 7;
    if (angle >= -135 && angle < -90) return 8;
    // Left over are the angles above 150 and below -135, which meet at 180.
    return 3;
}

} // namespace Tovin
