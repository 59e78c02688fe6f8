#pragma once

#include "framework/tables/td_table.h"

namespace Tovin {

// There is a row for every level that was drawn. Levels go on after them, by their number alone.
struct TDLevels {
    int levelID = 0;
    std::string levelName; // as in "LEVEL 12"
    int difficulty = 0;
    std::string rewardParam;
    std::string background; // of the home screen
};

class TDLevelsTable : public TDTable<TDLevels, "Levels"> {
public:
    static std::string NameOf(int level) {
        const RowPtr row = Find(level);
        return row ? row->levelName : std::to_string(level);
    }
};

} // namespace Tovin
