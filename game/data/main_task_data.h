#pragma once

#include <vector>

#include "framework/core/saves/data_dirty.h"

namespace Corvanta::Game {

struct MainTaskItemData {
    int taskId = 1;
    bool isRewardClaimed = false;

    template <class V> void Fields(V& v) {
        v("taskId", taskId);
        v("isRewardClaimed", isRewardClaimed);
    }
};

// The main tasks that the player has finished. In the save once tasks are first used.
class MainTaskData final : public Tovin::DataDirtyHandler {
public:
    static constexpr int MAIN_TASK_MAX_COUNT = 10; // their ids run from 1 to this

    std::vector<MainTaskItemData> finishedTaskList;

    void OnTaskFinished(int taskId);
    void OnTaskRewardClaimed(int taskId);
    const MainTaskItemData* GetMainTaskItemData(int taskId) const;

    bool IsTaskFinished(int taskId) const { return GetMainTaskItemData(taskId) != nullptr; }
    bool IsTaskRewardClaimed(int taskId) const;

    template <class V> void Fields(V& v) { v("finishedTaskList", finishedTaskList); }
};

} // namespace Corvanta::Game
