#pragma once

#include <string>

// The game as a player has it, from its first scene on, without a window. One a process: who kills the
// process sees what a player would find at the next start.
class WholeGame {
public:
    // With the player's files in that folder.
    WholeGame(const std::string& dataFolder, uint64_t seed);
    // As the window's close button does it.
    ~WholeGame();

    void Step();
    int Faults() const { return m_Faults; } // exceptions that the engine caught

private:
    int m_Subscription;
    int m_Faults = 0;
};
