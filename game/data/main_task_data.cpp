/*
 * Being in the list is what makes a task finished, and the entry's flag tells whether its reward
 * was claimed. A task must therefore be finished before its claim can be stored.
 */
#include "game/data/main_task_data.h"

#include <algorithm>

#include "framework/core/log/log.h"

namespace Corvanta::Game {

const MainTaskItemData* MainTaskData::GetMainTaskItemData(int taskId) const {
    const auto found = std::ranges::find(finishedTaskList, taskId, &MainTaskItemData::taskId);
    return found == finishedTaskList.end() ? nullptr : &*found;
}

void MainTaskData::OnTaskFinished(int taskId) {
    // Finishing a task again adds no second entry and keeps its claim.
    if (!IsTaskFinished(taskId)) finishedTaskList.push_back({taskId, false});
    SetDataDirty();
}

void MainTaskData::OnTaskRewardClaimed(int taskId) {
    // The cast is allowed because this method isn't const, so the entry isn't either.
    if (auto* const item = const_cast<MainTaskItemData*>(GetMainTaskItemData(taskId)))
        item->isRewardClaimed = true;
    else Tovin::Log::e("OnTaskRewardClaimed, task not found in list : {0}", taskId);
    SetDataDirty();
}

bool MainTaskData::IsTaskRewardClaimed(int taskId) const {
    const MainTaskItemData* const item = GetMainTaskItemData(taskId);
    return item && item->isRewardClaimed;
}

} // namespace Corvanta::Game
