/*
 * Draws from one shared 64-bit state: a draw adds a fixed step to it, then scrambles a copy into
 * the result, so equal seeds give equal sequences.
 */
#include "engine/base/random.h"

namespace Engine {

static uint64_t s_RandomState = 1;

void Random::SetSeed(uint64_t seed) { s_RandomState = seed; }

int Random::Range(int min, int end) {
    if (end <= min) return min;
    // Widened before subtracting, as the distance between two ints may not fit an int.
    const auto count = static_cast<uint64_t>(int64_t{end} - min);
    // The high half times the count spreads evenly, which a remainder would not.
    return static_cast<int>(min + static_cast<int64_t>((Next(s_RandomState) >> 32) * count >> 32));
}

float Random::Range(float min, float max) {
    // The largest 24-bit number, which a float holds exactly: part runs from 0 to 1 with both
    // included.
    constexpr uint64_t kSteps = (1 << 24) - 1;
    const float part = static_cast<float>(Next(s_RandomState) >> 40) / static_cast<float>(kSteps);
    return min * (1 - part) + max * part;
}

uint64_t Random::Next(uint64_t& state) {
    state += 0x9e3779b97f4a7c15;
    uint64_t mixed = (state ^ (state >> 30)) * 0xbf58476d1ce4e5b9;
    mixed = (mixed ^ (mixed >> 27)) * 0x94d049bb133111eb;
    return mixed ^ (mixed >> 31);
}

} // namespace Engine
