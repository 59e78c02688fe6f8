#pragma once

#include <string>

// The game as a player has it, from its first scene on, without a window. One a process: who kills the
// process sees what a player would find at the next start.
class WholeGame {
public:
    // With the player's files in that folder.
    WholeGame(const std::string& dataFolder, uint64_t seed, int framesPerSecond = 60);
    // As the window's close button does it.
    ~WholeGame();

    // Once, at the start: the player has won all levels before this one, and is at that one of their tries.
    // After the first, guides are over and what they gave for free is spent.
    void ComeTo(int level, int tries = 1);

    void Step();
    int FramesPerSecond() const { return m_FramesPerSecond; }
    int Faults() const { return m_Faults; } // exceptions that the engine caught

private:
    int m_FramesPerSecond;
    int m_Subscription;
    int m_Faults = 0;
};
