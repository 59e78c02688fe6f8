#pragma once

#include "framework/core/args.h"

namespace Corvanta::Game {

// Tells the player, once and in a box, when progress was lost or can't be kept.
class SaveNotice {
public:
    // From now on, for as long as the game runs.
    static void Start();

private:
    static void TellNext(int key, Tovin::Args args);
};

} // namespace Corvanta::Game
