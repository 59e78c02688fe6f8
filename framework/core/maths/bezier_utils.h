#pragma once

#include <span>
#include <vector>

#include "engine/base/maths.h"

namespace Tovin {

// Points on quadratic (2nd order) and cubic (3rd order) Bezier curves.
class BezierUtils {
public:
    using Vec3 = Engine::Vec3;

    static Vec3 Calculate2OrderPoint(float t, Vec3 p0, Vec3 p1, Vec3 p2);
    static Vec3 Calculate3OrderPoint(float t, Vec3 p0, Vec3 p1, Vec3 p2, Vec3 p3);

    // The ends of equal steps of t: without the start, with the curve's end as the last point.
    static std::vector<Vec3> Get2OrderPoints(Vec3 p0, Vec3 p1, Vec3 p2, int segmentNum);
    static void Get2OrderPoints(Vec3 p0, Vec3 p1, Vec3 p2, std::span<Vec3> outData);
    static std::vector<Vec3> Get3OrderPoints(Vec3 p0, Vec3 p1, Vec3 p2, Vec3 p3, int segmentNum);
    static void Get3OrderPoints(Vec3 p0, Vec3 p1, Vec3 p2, Vec3 p3, std::span<Vec3> outData);
};

} // namespace Tovin
