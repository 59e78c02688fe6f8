#pragma once

namespace Match3Engine {

// Where a level stands on its way from the start panel to its end.
enum class LevelStateID {
    None,     // the player went home
    Prepare,  // the board is built behind the start panel
    Tutorial, // every level passes through it, also without a tutorial
    Playing,
    Regen,  // no move is left: the colours are dealt anew
    Prewin, // the bonus show after the last target
    Win,
    Failed, // out of moves; bought ones lead back to Playing
};

} // namespace Match3Engine
