/*
 * Describes a row of the "MainTask" sheet, whose condition, reward and event are kept as text.
 */
#pragma once

#include "framework/tables/td_table.h"

namespace Tovin {

struct TDMainTask {
    int taskID = 0;
    std::string taskDescription;
    std::string conditionType, conditionValue;
    std::string rewardType, rewardValue;
    std::string taskEvent;
};
using TDMainTaskTable = TDTable<TDMainTask, "MainTask">;

} // namespace Tovin
