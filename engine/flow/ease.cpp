/*
 * Turns a fraction of time into a fraction of change. Each family has one formula, its out form.
 * Eased picks the family and form from the number of the enum value; the in form is the out form
 * run backwards and upside down, and the in-out form joins half-sized copies of both.
 */
#include "engine/flow/ease.h"

#include <algorithm>
#include <cmath>
#include <numbers>

namespace Engine {
namespace {

constexpr float kPi = std::numbers::pi_v<float>;
enum class Family { Sine, Quad, Cubic, Quart, Quint, Back, Elastic, Bounce };

float Bounce(float t) {
    // Four falls, each a parabola, the later ones ever shorter and lower.
    constexpr float kWidth = 2.75f;
    constexpr float kSteepness = kWidth * kWidth;
    if (t < 1 / kWidth) return kSteepness * t * t;
    // The floor is the lowest value, reached at the middle. The first of these falls starts 0.5
    // widths before its middle, which adds 0.25, so it goes from 1 down to 0.75 and back.
    const auto fall = [&](float middle, float floor) {
        const float x = t - middle / kWidth;
        return kSteepness * x * x + floor;
    };
    if (t < 2 / kWidth) return fall(1.5f, 0.75f);
    if (t < 2.5f / kWidth) return fall(2.25f, 0.9375f);
    return fall(2.625f, 0.984375f);
}

// The "out" form, which arrives softly; the others are made of it.
float Out(Family family, float t, float amplitude, float period) {
    const float left = 1 - t;
    switch (family) {
        case Family::Sine:
            return std::sin(t * kPi / 2);
        case Family::Quad:
            return 1 - left * left;
        case Family::Cubic:
            return 1 - left * left * left;
        case Family::Quart:
            return 1 - left * left * left * left;
        case Family::Quint:
            return 1 - left * left * left * left * left;
        case Family::Back: {
            const float overshoot = 1.70158f * amplitude;
            return 1 - left * left * ((overshoot + 1) * left - overshoot);
        }
        case Family::Elastic: {
            if (period <= 0) period = 0.3f;
            const float turn = 2 * kPi / period;
            // Either shift makes the wave start at -1, so that with the 1 added the change begins
            // at 0.
            const float shift = amplitude <= 1 ? period / 4 : std::asin(1 / amplitude) / turn;
            return std::max(amplitude, 1.0f) * std::exp2(-10 * t) * std::sin((t - shift) * turn) + 1;
        }
        case Family::Bounce:
            return Bounce(t);
    }
    return t;
}

} // namespace

float Eased(Ease ease, float t, float amplitude, float period) {
    if (t <= 0) return 0;
    if (t >= 1) return 1;
    if (ease == Ease::Linear) return t;
    // Needs both enums in the same order, three forms to a family: OutQuad is 5, so place 4,
    // family 1 and form 1.
    const int place = static_cast<int>(ease) - 1;
    const Family family = static_cast<Family>(place / 3);
    const auto out = [&](float x) { return Out(family, x, amplitude, period); };
    switch (place % 3) {
        case 0:
            return 1 - out(1 - t);
        case 1:
            return out(t);
        default:
            return t < 0.5f ? (1 - out(1 - 2 * t)) / 2 : (1 + out(2 * t - 1)) / 2;
    }
}

} // namespace Engine
