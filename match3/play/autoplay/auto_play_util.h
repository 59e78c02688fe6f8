#pragma once

#include <vector>

#include "match3/play/autoplay/auto_play_combine.h"

namespace Match3Engine {

// Finds every move on the board that would do something. Only reads.
class AutoPlayUtil {
public:
    using Combines = std::vector<AutoPlayCombine>;

    static Combines GetUmbrellasCombines();
    static Combines GetPossibleTwoBombCombines();
    // Those that make a bonus piece.
    static Combines GetPossibleBonusCombines();
    static Combines GetPossibleMatch3Combines();
    // Taps on bombs, and swaps of them with other pieces.
    static Combines GetPossibleOneBombCombines();
};

} // namespace Match3Engine
