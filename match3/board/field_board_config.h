#pragma once

#include "engine/assets/config_asset.h"
#include "match3/types.h"

namespace Match3Engine {

// Measures of all boards, in units of the world.
class FieldBoardConfig final : public Engine::ConfigAsset {
public:
    float squareWidth = 1.2f;
    float squareHeight = 1.2f;
    Vec2 firstSquarePosition{0, 0}; // within the board's object

    template <class V> void Fields(V& v) {
        v("squareWidth", squareWidth);
        v("squareHeight", squareHeight);
        v("firstSquarePosition", firstSquarePosition);
    }
};

} // namespace Match3Engine
