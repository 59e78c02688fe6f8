/*
 * Passes vibration calls straight on to the outside vibrator, with 500 milliseconds where no
 * length is given.
 */
#pragma once

#include <cstdint>
#include <span>

#include "outside/vibrator.h"

namespace Tovin {

class CustomVibration {
public:
    static void Vibrate() { Vibrate(500); }
    // The player's buzz setting isn't looked at here; DoBuzz does that.
    static void Vibrate(int64_t milliseconds) { Outside::Vibrator::Vibrate(milliseconds); }
    static void Vibrate(std::span<const int64_t> pattern, int repeat) {
        Outside::Vibrator::Vibrate(pattern, repeat);
    }
    static void Cancel() { Outside::Vibrator::Cancel(); }
    static bool HasVibrator() { return true; }
};

} // namespace Tovin
