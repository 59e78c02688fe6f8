#pragma once

#include <cstdint>

// What came of playing one level many times. Plain numbers, as they travel from process to process.
struct LevelResult {
    int level = 0;
    int runs = 0;
    int won = 0;
    int stuck = 0;
    int faults = 0; // exceptions that the engine caught
    double movesLeft = 0; // at the last target, over all that were won
    int reshuffles = 0;
    double frameMs = 0; // 99 of 100 frames took no longer
};

// Each run has a seed of its own, counted up from the first. What goes wrong is told on standard error.
LevelResult PlayLevel(int level, int times, uint64_t seed);
