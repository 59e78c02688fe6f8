#pragma once

#include "framework/tables/td_table.h"

namespace Tovin {

// The chapters of the story. Some are known by their place in the file: the second is the first one shown,
// the sixteenth opens the clothes shop.
struct TDScenario {
    int chapterID = 0;
    std::string chapterName;
    std::string cDialogID;
    int cfunctionID = 0;
    std::string rewardParam;
    std::string background; // of the home screen while the chapter shows
    int levelID = 0;
};
using TDScenarioTable = TDTable<TDScenario, "Scenario">;

} // namespace Tovin
