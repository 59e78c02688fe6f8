#pragma once

#include "match3/types.h"

namespace Match3Engine {

class SquareController;

// Colours for new pieces, out of those that the level has.
class ElementColorGenerator {
public:
    // Pieces without a colour never match.
    static bool IsColorMatch(int first, int second) { return first == second && first > 0; }
    // All alike, or as probable as the level says.
    static int RandomColor(bool useProbability);
    // One that doesn't complete a line of three in that cell, if there is any.
    static int GenColor(const Ref<SquareController>& square);
};

} // namespace Match3Engine
