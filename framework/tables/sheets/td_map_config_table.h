#pragma once

#include "framework/tables/td_table.h"

namespace Tovin {

// The maps as ranges of levels; where they overlap, the last one in the file counts.
struct TDMapConfig {
    int mapID = 0;
    std::string mapName, background;
    std::string chapterID; // several
    std::string content;
    int levelStart = 0, levelEnd = 0; // both belong to it
};
using TDMapConfigTable = TDTable<TDMapConfig, "MapConfig">;

} // namespace Tovin
