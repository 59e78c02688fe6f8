#pragma once

#include <memory>
#include <vector>

#include "framework/core/args.h"
#include "framework/core/types.h"
#include "game/tasks/condition_checker.h"
#include "game/tasks/reward_handler.h"
#include "match3/play/event_id.h"

namespace Corvanta::Game {

// Not used by the game yet.
// A task as a sheet describes it: conditions, the events at which they are looked at, and what it pays.
class TaskItem final : public Tovin::Object {
public:
    using StateChanged = Tovin::Run<TaskItem&>;

    // The callback runs after each look at the conditions. What is wrong with the sheet is logged.
    TaskItem(int id, const std::string& tableName, StateChanged stateChangedCallback);
    ~TaskItem() override { Release(); }

    int JobId() const { return m_JobId; }
    bool IsFinished() const { return m_IsFinished; }
    // One that was finished before the game was last closed.
    void SetFinished();
    // Pays, but only what is finished, and only once.
    bool ClaimReward();
    // Looks at no more events.
    void Release();

    // Of the first condition; empty and 0 without one.
    std::string GetCurValue() const;
    std::string GetTargetValue() const;
    float GetProgressPercent() const;

private:
    void ParseTaskEvents(const std::string& events);
    void HandleEvent(int key, Tovin::Args args);
    bool CheckFinish() const;

    int m_JobId;
    StateChanged m_StateChangedCallback;
    bool m_IsFinished = false;
    bool m_IsClaimed = false;
    std::vector<std::unique_ptr<IConditionChecker>> m_ConditionCheckerList;
    std::vector<std::unique_ptr<IRewardHandler>> m_RewardHandlerList;
    std::vector<EventID> m_EventList; // while it listens
};

} // namespace Corvanta::Game
