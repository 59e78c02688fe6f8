#pragma once

#include "framework/tables/td_table.h"

namespace Tovin {

// The occasions for ads on the game's screens.
struct TDAdPlacement {
    std::string id;
    std::string adInterface0, adInterface1; // tried in this order
    bool isEnable = false;
    bool rewardWhenDisable = false; // players get the reward without an ad
    int displayPrecent = 0;
    int timeInterval = 0;      // least seconds between two shows
    int timeIntervalGroup = 0; // placements of one group share that interval; below 0: on its own
    int maxWaitTime = 0;       // seconds to wait for an ad that isn't loaded yet
};
using TDAdPlacementTable = TDTable<TDAdPlacement, "ad_placement">;

} // namespace Tovin
