#pragma once

#include <algorithm>
#include <optional>
#include <vector>

#include "framework/core/actors/singleton.h"

namespace Tovin {

enum class SaveTrouble {
    Restored,   // the file was put aside, and the save before it taken
    Damaged,    // the file was put aside, and the player starts anew
    Unreadable, // the file is left alone, and nothing is kept in this run
    NotWritten, // the disk is full, for example; each save tries again
};

// What the player should hear about the save files. It may happen before there is a screen to tell it on, so
// it waits here.
class SaveTroubles final : public TSingleton<SaveTroubles> {
public:
    void Report(SaveTrouble trouble) {
        if (std::ranges::count(m_Known, trouble) == 0) m_Known.push_back(trouble);
    }
    // The next that nobody was told of yet. Each kind comes once in a run.
    std::optional<SaveTrouble> Take() {
        return m_Told < m_Known.size() ? std::optional(m_Known[m_Told++]) : std::nullopt;
    }

private:
    std::vector<SaveTrouble> m_Known; // in the order in which they first happened
    size_t m_Told = 0;
};

} // namespace Tovin
