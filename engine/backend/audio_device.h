#pragma once

#include <string_view>

#include "engine/audio/mixer.h"

namespace Engine {

// The machine's loudspeakers. Until they are opened, and where there are none, the game runs silently.
class AudioDevice {
public:
    // Plays from now on what the Mixer mixes. Says so once in the log when there is nothing to play on.
    static void Open();
    static void Close();

    // Of a whole sound file. Throws a std::runtime_error. From any thread.
    static Samples Decode(std::string_view file);
};

} // namespace Engine
