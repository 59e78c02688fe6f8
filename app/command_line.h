#pragma once

#include <cstdint>
#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

#include "engine/base/maths.h"

// What the game was asked for when it was started. Times are seconds since the start, positions reference
// units from the top left.
struct CommandLine {
    struct Drag {
        double time = 0;
        Engine::Vec2 from{0, 0};
        Engine::Vec2 to{0, 0}; // a tap ends where it began
    };
    struct Screenshot {
        double time = 0;
        std::string file;
    };

    bool isHeadless = false;
    bool isRealTime = false; // without a window the clock otherwise runs as fast as the machine allows
    bool hasDeveloperKeys = false;
    bool wantsHelp = false;
    std::optional<double> seconds;
    std::optional<uint64_t> seed;
    std::optional<Engine::Vector2Int> size; // of the window, in pixels
    std::string dataFolder;
    std::string country = "US"; // where the cash-reward service sees the player
    std::vector<Drag> drags;
    std::vector<Screenshot> screenshots;

    // Throws BadArgument with a message for the user.
    static CommandLine Parse(const std::vector<std::string>& arguments);
    static const char* Help();
};

struct BadArgument : std::runtime_error {
    using std::runtime_error::runtime_error;
};
