/*
 * Draws numbers from a linear congruential sequence: CalSeed steps the state and Pick maps the new
 * state to the range. Without a seed argument Range moves the shared state on; with one it steps
 * only that seed, so equal arguments give equal results.
 */
#include "framework/core/maths/random_helper.h"

#include "engine/base/clock.h"

namespace Tovin {
namespace {

// Of the numbers as their range wraps around.
template <class T, class Unsigned> T Pick(int32_t seed, T min, T max) {
    if (max <= min) return min;
    const T span = static_cast<T>(static_cast<Unsigned>(max) - static_cast<Unsigned>(min));
    // For a negative seed the shift fills in ones from the left, so the xor clears the sign bit
    // and the sample is never negative. A sample of 10 for 5 to 8 gives 5 + 10 % 3 = 6.
    const int32_t sample = seed ^ (seed >> 15);
    return static_cast<T>(min + sample % span);
}
int Pick(int32_t seed, int min, int max) { return Pick<int, uint32_t>(seed, min, max); }

float Pick(int32_t seed, float min, float max) {
    if (!(max > min)) return min;
    // The upper half of the state, 0 to 65535, as the low bits of such a sequence repeat sooner.
    const auto high = static_cast<float>(static_cast<uint32_t>(seed) >> 16);
    return min + (max - min) * (high * RandomHelper::precisionFactor);
}

int32_t Advance() { return RandomHelper::seed = RandomHelper::CalSeed(RandomHelper::seed); }

} // namespace

std::atomic<int32_t> RandomHelper::seed = static_cast<int32_t>(Engine::Clock::LocalTicks());

int RandomHelper::CalSeed(int inputSeed) {
    // Unsigned, because overflow then wraps, where for int it would be undefined.
    return static_cast<int>(static_cast<uint32_t>(inputSeed) * 214013u + 2531011u);
}

int RandomHelper::Range(int min, int max) { return Pick(Advance(), min, max); }
int64_t RandomHelper::Range(int64_t min, int64_t max) { return Pick<int64_t, uint64_t>(Advance(), min, max); }
float RandomHelper::Range(float min, float max) { return Pick(Advance(), min, max); }
int RandomHelper::Range(int min, int max, int newSeed) { return Pick(CalSeed(newSeed), min, max); }
float RandomHelper::Range(float min, float max, int newSeed) { return Pick(CalSeed(newSeed), min, max); }

} // namespace Tovin
