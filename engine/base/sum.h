#pragma once

#include <limits>

namespace Engine {

// For numbers from files, which may be as large as they get: a sum that doesn't fit stays at the limit.
constexpr int AddWithinLimits(int a, int b) {
    int sum = 0;
    if (!__builtin_add_overflow(a, b, &sum)) return sum;
    return a < 0 ? std::numeric_limits<int>::min() : std::numeric_limits<int>::max();
}

} // namespace Engine
