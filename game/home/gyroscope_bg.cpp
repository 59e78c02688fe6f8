/*
 * Each frame turns the rotation rate of the device into an offset from where the node stood at its
 * first frame, and moves the node part of the way there.
 */
#include "game/home/gyroscope_bg.h"

#include <algorithm>
#include <cmath>

#include "engine/base/clock.h"
#include "engine/input/input.h"
#include "engine/scene/scene_object.h"

namespace Corvanta::Game {

static const Engine::RegisterComponent<GyroscopeBG> registeredGyroscopeBG;

void GyroscopeBG::OnFirstFrame() { m_InitPosition = Node().LocalPosition(); }

float GyroscopeBG::OffsetFor(float rate, Engine::Vec2 range) const {
    // Against the turn, hence the minus. With strength 2 and a range from -5 to 5, a rate of 3
    // gives -6, held at -5. The range's x must not be above its y, as std::clamp requires.
    return std::abs(rate) < limit ? 0 : std::clamp(-rate * strength, range.x, range.y);
}

void GyroscopeBG::OnFrame() {
    const Engine::Vec3 rate = Engine::Input::RotationRate();
    // Turning about one axis shifts the layer along the other.
    const Engine::Vec3 target =
        m_InitPosition + Engine::Vec3(OffsetFor(rate.y, rangeX), OffsetFor(rate.x, rangeY), 0);
    // Held at 1 so that a long frame can't overshoot the target: 0.5 s with lerpValue 4 would give
    // 2.
    const float share = std::clamp(Engine::Clock::FrameTime() * lerpValue, 0.0f, 1.0f);
    Node().SetLocalPosition(glm::mix(Node().LocalPosition(), target, share));
}

} // namespace Corvanta::Game
