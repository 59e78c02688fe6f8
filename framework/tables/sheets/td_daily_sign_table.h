#pragma once

#include "framework/tables/td_table.h"

namespace Tovin {

// The rewards of the daily sign-in.
struct TDDailySign {
    int iD = 0;
    std::optional<std::string> rewardParam; // "Currency,Coin,50"

    // Its parts.
    std::string RewardKind, RewardParameter;
    int RewardCount = 0;

    void Reset();
};
using TDDailySignTable = TDTable<TDDailySign, "DailySign">;

} // namespace Tovin
