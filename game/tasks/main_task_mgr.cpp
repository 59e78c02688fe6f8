/*
 * Keeps up to three main tasks open and takes each from open to finished to claimed. A task
 * reports through OnTaskStateChanged, which records a finish and tells the observers. ClaimReward
 * pays, removes the task and opens the next, going by the saved data.
 */
#include "game/tasks/main_task_mgr.h"

#include <algorithm>

#include "game/data/game_data_mgr.h"

namespace Corvanta::Game {

using Tovin::Ref;

static constexpr const char* kMainTaskTableName = "TDMainTaskTable";

void MainTaskMgr::Init() {
    m_CurTaskList.clear();
    OpenTasks();
}

bool MainTaskMgr::IsOpen(int taskId) const {
    return std::ranges::any_of(m_CurTaskList, [&](const auto& task) { return task->JobId() == taskId; });
}

void MainTaskMgr::OpenTasks() {
    const MainTaskData& data = GameDataMgr::S->GetMainTaskData();
    for (int id = 1; id <= MainTaskData::MAIN_TASK_MAX_COUNT; ++id) {
        if (m_CurTaskList.size() >= CUR_TASK_MAX_COUNT) return;
        // With 1, 2 and 3 open and 2 just claimed, the scan passes over all three and opens 4.
        if (IsOpen(id) || data.IsTaskRewardClaimed(id)) continue;
        m_CurTaskList.push_back(std::make_unique<TaskItem>(
            id, kMainTaskTableName, Tovin::Bind<&MainTaskMgr::OnTaskStateChanged>(this)));
        // Finished earlier but not yet claimed: it only waits for its claim, and observers aren't
        // told again.
        if (data.IsTaskFinished(id)) m_CurTaskList.back()->SetFinished();
    }
}

bool MainTaskMgr::ClaimReward(int taskId) {
    const auto found = std::ranges::find(m_CurTaskList, taskId, &TaskItem::JobId);
    if (found == m_CurTaskList.end() || !(*found)->ClaimReward()) return false;
    m_CurTaskList.erase(found);
    // Has to come before OpenTasks, which would otherwise open the same task again, as it is no
    // longer in the list.
    GameDataMgr::S->GetMainTaskData().OnTaskRewardClaimed(taskId);
    GameDataMgr::S->Save();
    OpenTasks();
    return true;
}

void MainTaskMgr::AddMainTaskObserver(Ref<IMainTaskObserver> observer) {
    const bool isKnown = std::ranges::find(m_MainTaskObserverList, observer) != m_MainTaskObserverList.end();
    if (observer && !isKnown) m_MainTaskObserverList.push_back(observer);
}
void MainTaskMgr::RemoveMainTaskObserver(const Ref<IMainTaskObserver>& observer) {
    std::erase(m_MainTaskObserverList, observer);
}

void MainTaskMgr::OnTaskStateChanged(TaskItem& task) {
    if (task.IsFinished()) GameDataMgr::S->GetMainTaskData().OnTaskFinished(task.JobId());
    const Ref<TaskItem> open = &task; // until an observer claims its reward
    // Goes through a copy, so that an observer may add or remove observers while being told.
    for (const Ref<IMainTaskObserver>& observer : std::vector(m_MainTaskObserverList)) {
        if (observer && open) observer->OnTaskStateChanged(*open);
    }
}

} // namespace Corvanta::Game
