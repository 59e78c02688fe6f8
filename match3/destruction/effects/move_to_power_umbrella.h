#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "match3/types.h"

namespace Match3Engine {

// The way of a light from a cleared piece to the gauge of the power umbrella: it swings back, then flies
// there ever faster. On arrival it tells so and returns to its pool.
class MoveToPowerUmbrella final : public Component {
public:
    // From one point of the panels' canvas to another, counted from its centre.
    void MoveToPowerUmbrellaPosition(Vec3 start, Vec3 target);

    template <class V> void Fields(V&) {}

private:
    static constexpr int m_bezierSegmentCount = 50;
    static constexpr float StartSpeed = 1650, VMax = 5000; // units of the canvas in a second
    static constexpr float a = 3000;                       // speed gained in a second
    // The point that bends the way lies behind the start: so far, as a share of the whole way, and turned by
    // so many degrees.
    static constexpr float bezierPointLengthRatio = 0.5f, bezierPointRotateAngle = 20;

    void OnFrame() override;
    void CalcSegmentPoint(Vec3 start, Vec3 target);
    void ReachTarget();

    std::vector<Vec3> bezierCuvPositionList; // the way, bit by bit
    size_t NextTargetIndex = 1;              // among these
    bool m_IsStart = false;
    float v0 = StartSpeed; // its speed by now
};

} // namespace Match3Engine
