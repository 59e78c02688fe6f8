#pragma once

#include <functional>
#include <optional>
#include <string>

namespace Engine {

// Reads back what Files::WriteKeepingOlder wrote. All files that hold something of the player's go this way,
// so that damage to one costs a few moments at most, and never goes untold.
class KeptFile {
public:
    enum class State {
        Whole,
        Restored,  // from the one before; to be written anew
        New,       // there is none, or nothing in it can be used
        LeftAlone, // out of reach, and perhaps whole: never to be written over in this run
    };
    // Takes over what the file holds, and returns false when that can't be used. The flag is that of
    // Files::ReadWhole.
    using Reader = std::function<bool(const std::string& file, bool* isUnreadable)>;

    // What can't be used is put aside, and the file before it read instead.
    static State Read(const std::string& file, const Reader& read);
};

enum class SaveTrouble {
    Restored,   // the file was put aside, and the one before it taken
    Damaged,    // the file was put aside, and what it held begins anew
    Unreadable, // the file is left alone, and nothing is kept in this run
    NotWritten, // the disk is full, for example; each save tries again
};

// What the player should hear about these files. It may happen before there is a screen to tell it on, so it
// waits here. For the main thread.
class SaveTroubles {
public:
    static void Report(SaveTrouble trouble);
    // The next that nobody was told of yet. Each kind comes once in a run.
    static std::optional<SaveTrouble> Take();
    // For the frame loop.
    static void Clear();
};

} // namespace Engine
