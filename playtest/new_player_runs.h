#pragma once

#include <cstdint>

// New players who follow hands and lessons and nothing else, each with a seed of their own. Tells level by
// level how they fared. False when one of them doesn't win that level, or gets stuck.
bool PlayNewPlayers(int untilLevel, int times, uint64_t seed, int jobs);

// Breaks the game off at a random moment of a guide, by killing it, closing it, going home or covering it,
// and plays on. False when a level could not be played after that.
bool BreakGuidesOff(int times, uint64_t seed, int jobs);
