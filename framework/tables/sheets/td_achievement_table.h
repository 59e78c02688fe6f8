/*
 * Two row structs and the tables made of them; neither names a key column, so the first member,
 * id, is the key.
 */
#pragma once

#include "framework/tables/td_table.h"

namespace Tovin {

// Not used by the game yet.
struct TDAchievement {
    int id = 0;
    int group = 0;
    int rewardGold = 0;
    std::string describe;
    int condition1 = 0;
    int title = 0;
    int condition2 = 0;
};
using TDAchievementTable = TDTable<TDAchievement, "achievement">;

struct TDAchievementType {
    int id = 0;
    std::string process;
};
using TDAchievementTypeTable = TDTable<TDAchievementType, "achievement_type">;

} // namespace Tovin
