#pragma once

#include <vector>

#include "app/command_line.h"

// Plays the touches and takes the screenshots that the command line asks for, each in its time.
class Script {
public:
    explicit Script(const CommandLine& line);
    // Before each frame; `time` is seconds since the start. Positions turn into pixels of the screen as it
    // is.
    void Play(double time);
    // When the last of it is over.
    double End() const;
    // The files of all screenshots that were asked for and don't exist.
    std::vector<std::string> MissingScreenshots() const;

private:
    struct Finger {
        CommandLine::Drag drag;
        int id = kWaiting;
    };
    static constexpr int kWaiting = -1;
    static constexpr int kLifted = -2;

    void Move(Finger& finger, double time);
    int FreeId() const;

    std::vector<Finger> m_Fingers;
    std::vector<CommandLine::Screenshot> m_Screenshots;
    size_t m_TakenScreenshots = 0;
};
