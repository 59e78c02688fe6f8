/*
 * Computes where a collected piece is from the time since its start, with one curve for each axis.
 */
#include "match3/destruction/effects/target_flight.h"

#include "engine/base/clock.h"
#include "framework/core/maths/random_helper.h"

using Engine::Clock;
using Tovin::RandomHelper;

namespace Match3Engine {

TargetFlight::TargetFlight(Vec2 start, Vec2 end)
    : m_X{{0, start.x}, {0.4f, end.x}},
      m_Y{{0, start.y}, {kEnd, end.y}},
      m_StartTime(Clock::Time()),
      m_Speed(RandomHelper::Range(0.4f, 0.6f)) {
    m_Y.AddKey(0.2f, start.y + RandomHelper::Range(-2.0f, 0.5f));
}

// Counts from 0, and the flight is over at 0.5: that takes 1.25 seconds at a speed of 0.4, about
// 0.83 at 0.6.
float TargetFlight::Progress() const { return static_cast<float>(Clock::Time() - m_StartTime) * m_Speed; }

Vec2 TargetFlight::Position() const {
    const float progress = Progress();
    return {m_X.Evaluate(progress), m_Y.Evaluate(progress)};
}

} // namespace Match3Engine
