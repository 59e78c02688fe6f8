#pragma once

namespace Match3Engine {

// The shapes in which bonus pieces, alone and in pairs, clear the board.
enum class ExplosionType {
    None,
    Small,
    Intermediate, // small + small
    Big,
    Super,     // small + big
    Legendary, // big + big
    Horizontal,
    Vertical,
    Horizontal3, // horizontal stripes + small
    Vertical3,   // vertical stripes + small
    Cross,       // stripes + stripes
    Cross3,      // stripes + big
    ClearAll,    // umbrella + umbrella
    Single,      // only as a glow on the floor
};

} // namespace Match3Engine
