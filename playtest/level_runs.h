#pragma once

#include <array>
#include <cstdint>
#include <functional>

#include "playtest/player.h"

struct LevelWish {
    int first = 1, last = 1; // levels
    int times = 10;
    uint64_t seed = 1; // of the first run; counted up from there
    int moves = 0;     // 0: those of the level
    int tries = 1;     // at which of their tries the player is
    Care care = Care::Full;
    int jobs = 1;
};

// What came of playing one level many times.
struct LevelResult {
    int level = 0;
    int runs = 0;
    int won = 0;
    int stuck = 0;
    int brokenOff = 0;
    int refused = 0;                 // moves that were offered and not taken
    int faults = 0;                  // exceptions that the engine caught
    double movesLeft = 0;            // at the last target, over all that were won
    std::array<int, 100> wonAfter{}; // how many were won after so many moves
    int reshuffles = 0;
    double frameMs = 0; // the longest that 99 of 100 frames took in any run

    bool IsFine() const { return stuck + brokenOff + refused + faults == 0; }
};

// Plays levels as somebody does who has just come to them: with everything around the board, the lessons,
// what guides give for free, and the power umbrella. Each run is a new game, and every other one plays on a
// slow machine. Results are told in the levels' order, what goes wrong on standard error.
void PlayLevels(const LevelWish& wish, const std::function<void(const LevelResult&)>& tell);
