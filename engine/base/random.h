#pragma once

#include <cstdint>

namespace Engine {

// The engine's random numbers: the same after the same seed. For the main thread.
class Random {
public:
    static void SetSeed(uint64_t seed);
    // From min up to but without end; min where that leaves nothing.
    static int Range(int min, int end);
    // Both ends can come up.
    static float Range(float min, float max);

    // The number after the given state, which moves on by one.
    static uint64_t Next(uint64_t& state);
};

} // namespace Engine
