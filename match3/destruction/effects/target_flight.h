#pragma once

#include "engine/flow/curve.h"
#include "match3/types.h"

namespace Match3Engine {

// The way of a collected piece: off to the side at first, then up to its target, in about a second.
class TargetFlight {
public:
    // The width of a picture, in its own units, for which the scales of flights are meant.
    static constexpr float kPictureSize = 200;

    TargetFlight(Vec2 start, Vec2 end);
    Vec2 Position() const;
    bool IsOver() const { return Progress() >= kEnd; }

private:
    static constexpr float kEnd = 0.5f;
    float Progress() const;

    Engine::Curve m_X, m_Y;
    double m_StartTime;
    float m_Speed;
};

} // namespace Match3Engine
