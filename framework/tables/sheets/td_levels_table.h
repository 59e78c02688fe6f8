#pragma once

#include "framework/tables/td_table.h"

namespace Tovin {

// There is a row for every level that can be reached. Who finds none shows the number and keeps the picture.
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
        const RowPtr row = GetData(level);
        return row ? row->levelName : std::to_string(level);
    }
};

} // namespace Tovin
