/*
 * Adds up the shakes of a pattern and signals the sum through Felt, however often it repeats.
 */
#include "outside/vibrator.h"

namespace Outside {

void Vibrator::Vibrate(std::span<const int64_t> pattern, int) {
    int64_t shaking = 0;
    // Shakes stand at the odd places: {100, 200, 50, 300} gives 500.
    for (size_t i = 1; i < pattern.size(); i += 2) shaking += pattern[i];
    Felt()(shaking);
}

Engine::Signal<int64_t>& Vibrator::Felt() {
    static Engine::Signal<int64_t> felt;
    return felt;
}

} // namespace Outside
