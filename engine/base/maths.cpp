/*
 * Converts between rotations and degrees about x, y and z, with the angles coming back from 0 up
 * to 360.
 */
#include "engine/base/maths.h"

#include <glm/trigonometric.hpp>

namespace Engine {

Quat FromEuler(Vec3 degrees) {
    const Vec3 r = glm::radians(degrees);
    return glm::angleAxis(r.y, Vec3(0, 1, 0)) * glm::angleAxis(r.x, Vec3(1, 0, 0)) *
           glm::angleAxis(r.z, Vec3(0, 0, 1));
}

Vec3 ToEuler(Quat q) {
    const glm::mat3 m = glm::mat3_cast(q);
    // Rounding can push the sine just past 1, where asin gives no number.
    const float sinX = std::clamp(-m[2][1], -1.0f, 1.0f);
    Vec3 angles(std::asin(sinX), 0, 0);
    if (std::abs(sinX) < 0.9999f) {
        angles.y = std::atan2(m[2][0], m[2][2]);
        angles.z = std::atan2(m[0][1], m[1][1]);
    } else {
        // With x near 90 degrees up or down, y and z turn about the same axis, so z stays 0 and y
        // takes the whole turn.
        angles.y = std::atan2(-m[0][2], m[0][0]);
    }
    angles = glm::degrees(angles);
    for (int i = 0; i < 3; ++i)
        if (angles[i] < 0) angles[i] += 360.0f;
    return angles;
}

} // namespace Engine
