/*
 * Evaluates quadratic and cubic Bezier curves by their weighted sums. The list versions size a
 * vector and hand it to the span versions, which sample the curve through Fill.
 */
#include "framework/core/maths/bezier_utils.h"

namespace Tovin {
namespace {

template <class PointAt> void Fill(std::span<Engine::Vec3> points, PointAt&& pointAt) {
    const auto count = static_cast<float>(points.size());
    // Counting from i + 1 leaves out the start and makes the last t exactly 1. Four points get t =
    // 0.25, 0.5, 0.75 and 1; an empty span gets nothing.
    for (size_t i = 0; i < points.size(); ++i) points[i] = pointAt(static_cast<float>(i + 1) / count);
}

} // namespace

Engine::Vec3 BezierUtils::Calculate2OrderPoint(float t, Vec3 p0, Vec3 p1, Vec3 p2) {
    const float u = 1 - t;
    // The weights add up to 1. At t = 0.5 they are 0.25, 0.5 and 0.25, so 0, 10, 0 gives 5.
    return u * u * p0 + 2 * u * t * p1 + t * t * p2;
}

Engine::Vec3 BezierUtils::Calculate3OrderPoint(float t, Vec3 p0, Vec3 p1, Vec3 p2, Vec3 p3) {
    const float u = 1 - t;
    // At t = 0.5 the weights are 1/8, 3/8, 3/8 and 1/8, so 0, 8, 8, 0 gives 6.
    return u * u * u * p0 + 3 * t * u * u * p1 + 3 * t * t * u * p2 + t * t * t * p3;
}

void BezierUtils::Get2OrderPoints(Vec3 p0, Vec3 p1, Vec3 p2, std::span<Vec3> outData) {
    Fill(outData, [&](float t) { return Calculate2OrderPoint(t, p0, p1, p2); });
}

void BezierUtils::Get3OrderPoints(Vec3 p0, Vec3 p1, Vec3 p2, Vec3 p3, std::span<Vec3> outData) {
    Fill(outData, [&](float t) { return Calculate3OrderPoint(t, p0, p1, p2, p3); });
}

std::vector<Engine::Vec3> BezierUtils::Get2OrderPoints(Vec3 p0, Vec3 p1, Vec3 p2, int segmentNum) {
    // The count must not be negative, as the cast would make it huge.
    std::vector<Vec3> points(static_cast<size_t>(segmentNum));
    Get2OrderPoints(p0, p1, p2, points);
    return points;
}

std::vector<Engine::Vec3> BezierUtils::Get3OrderPoints(Vec3 p0, Vec3 p1, Vec3 p2, Vec3 p3, int segmentNum) {
    std::vector<Vec3> points(static_cast<size_t>(segmentNum));
    Get3OrderPoints(p0, p1, p2, p3, points);
    return points;
}

} // namespace Tovin
