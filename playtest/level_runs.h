#pragma once

#include <array>
#include <cstdint>

// What came of playing one level many times. Plain numbers, as they travel from process to process.
struct LevelResult {
    int level = 0;
    int runs = 0;
    int won = 0;
    int stuck = 0;
    int refused = 0;                 // moves that were offered and not taken
    int faults = 0;                  // exceptions that the engine caught
    double movesLeft = 0;            // at the last target, over all that were won
    std::array<int, 100> wonAfter{}; // how many were won after so many moves
    int reshuffles = 0;
    double frameMs = 0; // 99 of 100 frames took no longer
};

// Each run has a seed of its own, counted up from the first, and so many moves; with 0 those of the level.
// Every other one plays on a slow machine. The player is at that one of their tries. What goes wrong is told
// on standard error.
LevelResult PlayLevel(int level, int times, uint64_t seed, int moves, int tries);
