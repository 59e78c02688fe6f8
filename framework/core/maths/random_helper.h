#pragma once

#include <atomic>
#include <cstdint>

namespace Tovin {

// The framework's random numbers: good enough for choices and decoration, and repeatable from a seed.
class RandomHelper {
public:
    // From min up to but not including max. An empty range gives min, and still uses up a number.
    static int Range(int min, int max);
    static int64_t Range(int64_t min, int64_t max);
    // Max can come up, too.
    static float Range(float min, float max);

    // The same draw from a seed of one's own. The shared sequence goes on as if nothing had happened.
    static int Range(int min, int max, int newSeed);
    static float Range(float min, float max, int newSeed);

    static int CalSeed(int inputSeed);

    // Where the shared sequence stands. Starts at the clock's reading.
    static std::atomic<int32_t> seed;
    // Scales 16 random bits to 0 up to 1.
    static constexpr float precisionFactor = 1.0f / 65535;
};

} // namespace Tovin
