#pragma once

#include <cstdint>

// New players who follow hands and lessons and don't plan their moves, each with a seed of their own. Tells
// level by level how they fared. False when one of them gets stuck, or needs more than 15 tries for a level.
bool PlayNewPlayers(int untilLevel, int times, uint64_t seed, int jobs);

// Breaks the game off at a random moment of a guide, by killing it, closing it, going home or covering it,
// and plays on. False when a level could not be played after that.
bool BreakGuidesOff(int times, uint64_t seed, int jobs);
