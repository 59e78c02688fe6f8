#pragma once

#include "framework/tables/td_table.h"

namespace Tovin {

// Not used by the game yet.
struct TDStage {
    int stageID = 0;
    int levelStart = 0, levelEnd = 0;
    std::string name, reward;
};
using TDStageTable = TDTable<TDStage, "Stage">;

} // namespace Tovin
