#pragma once

#include <memory>
#include <vector>

#include "framework/core/actors/singleton.h"
#include "game/tasks/task_item.h"

namespace Corvanta::Game {

// Not used by the game yet.
// Hears what becomes of the open tasks. An Object.
class IMainTaskObserver {
public:
    virtual ~IMainTaskObserver() = default;
    virtual void OnTaskStateChanged(TaskItem& task) = 0;
};

// Keeps a few of the main tasks open: whose reward was claimed makes room for the next. What is finished and
// claimed is saved, so that no task pays twice.
class MainTaskMgr final : public Tovin::Object, public Tovin::TSingleton<MainTaskMgr> {
public:
    static constexpr int CUR_TASK_MAX_COUNT = 3;

    // To be called once the sheets are loaded.
    void Init();
    const std::vector<std::unique_ptr<TaskItem>>& CurTaskList() const { return m_CurTaskList; }
    // Pays the player. False for a task that isn't finished, or isn't open any more.
    bool ClaimReward(int taskId);

    void AddMainTaskObserver(Tovin::Ref<IMainTaskObserver> observer);
    void RemoveMainTaskObserver(const Tovin::Ref<IMainTaskObserver>& observer);

private:
    // Those that are neither open nor claimed, the lowest ids first.
    void OpenTasks();
    bool IsOpen(int taskId) const;
    void OnTaskStateChanged(TaskItem& task);

    std::vector<std::unique_ptr<TaskItem>> m_CurTaskList;
    std::vector<Tovin::Ref<IMainTaskObserver>> m_MainTaskObserverList;
};

} // namespace Corvanta::Game
