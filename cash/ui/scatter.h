#pragma once

#include <cmath>

#include "engine/base/maths.h"
#include "engine/base/random.h"

namespace Corvanta::Game {

// A random place in a circle around the origin.
inline Engine::Vec3 SomewhereWithin(float radius) {
    const float angle = Engine::Random::Range(0.0f, 2 * glm::pi<float>());
    // The root spreads them evenly over the circle.
    const float distance = radius * std::sqrt(Engine::Random::Range(0.0f, 1.0f));
    return {distance * std::cos(angle), distance * std::sin(angle), 0};
}

} // namespace Corvanta::Game
