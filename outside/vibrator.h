#pragma once

#include <cstdint>
#include <span>

#include "engine/base/delegate.h"

namespace Outside {

// The motor that shakes a phone. A desktop has none; the stand-in tells what would be felt.
class Vibrator {
public:
    static void Vibrate(int64_t milliseconds) { Felt()(milliseconds); }
    // Pauses and shakes in turn, in milliseconds, from the place `repeat` on again and again; -1: only once.
    static void Vibrate(std::span<const int64_t> pattern, int repeat);
    static void Cancel() { Felt()(0); }

    // Hears how long each shake lasts, for a pattern all together; 0 for a cancelled one.
    static Engine::Signal<int64_t>& Felt();
};

} // namespace Outside
