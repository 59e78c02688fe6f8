/*
 * Builds a task from its table row and follows it until its reward is paid. The constructor
 * creates checkers and reward handlers by class name, and listens to the task's events only if no
 * condition was lost. Each event tests all conditions; once they are met the task stops listening,
 * and the callback hears of it either way. Current value, target and progress come from the first
 * condition alone.
 */
#include "game/tasks/task_item.h"

#include <algorithm>

#include "framework/core/events/event_system.h"
#include "framework/core/log/log.h"
#include "framework/core/text/helper_text.h"
#include "game/helpers/string_helper.h"
#include "game/tasks/task_table.h"

namespace Corvanta::Game {

using Tovin::EventSystem;
using Tovin::Log;

// One for each type, with the value in the same place. A faulty one is left out and told.
template <class T>
static std::vector<std::unique_ptr<T>> Make(const std::string& types, const std::string& values,
                                            const char* suffix, const char* complaint) {
    std::vector<std::unique_ptr<T>> made;
    const std::vector<std::string> typeList = Tovin::Helper::String2ListString(types, "|");
    const std::vector<std::string> valueList = Tovin::Helper::String2ListString(values, "|");
    for (size_t i = 0; i < typeList.size(); ++i) {
        // The index still moves on, so later types keep their own values.
        if (typeList[i].empty()) continue;
        const std::string className = "Corvanta.Game." + typeList[i] + suffix;
        auto one = Engine::ClassRegistry<T>::Create(className);
        if (!one) {
            Log::e("{0}{1}", complaint, className);
            continue;
        }
        try {
            const std::string value = i < valueList.size() ? valueList[i] : "";
            // For "FacilityLevel|Default" with "3_5", the first checker reads "3_5"; the second
            // has no value and needs none, so Read is skipped. A number that is needed but empty
            // throws, and only that entry is dropped.
            if (!value.empty() || one->NeedsValue()) one->Read(value);
            made.push_back(std::move(one));
        } catch (const std::exception& error) {
            Log::e("{0}: {1}", className, error.what());
        }
    }
    return made;
}

TaskItem::TaskItem(int id, const std::string& tableName, StateChanged stateChangedCallback)
    : m_JobId(id), m_StateChangedCallback(std::move(stateChangedCallback)) {
    const auto table = Engine::ClassRegistry<ITaskTable>::Create("Corvanta.Game." + tableName);
    // Without a table the task has no conditions, rewards or events, so no event can finish it.
    if (!table) {
        Log::e("TaskTableType is null");
        return;
    }
    const std::string conditions = table->GetConditionType(id);
    m_ConditionCheckerList = Make<IConditionChecker>(conditions, table->GetConditionValue(id), "Checker",
                                                     "ParseTaskConditions but class not found: ");
    m_RewardHandlerList = Make<IRewardHandler>(table->GetRewardType(id), table->GetRewardValue(id),
                                               "RewardHandler", "ParseRewards but class not found: ");
    // A task that lost one of its conditions would be too easy.
    if (m_ConditionCheckerList.size() == StringHelper::GetStringArror(conditions).size())
        ParseTaskEvents(table->GetEvent(id));
}

void TaskItem::ParseTaskEvents(const std::string& events) {
    for (const std::string& name : StringHelper::GetStringArror(events)) {
        try {
            const auto event = StringHelper::ParseStringToEnum<EventID>(name);
            // An event named twice is registered once, or each occurrence would be handled twice.
            if (std::ranges::find(m_EventList, event) != m_EventList.end()) continue;
            EventSystem::S->Register(event, Tovin::Bind<&TaskItem::HandleEvent>(this));
            m_EventList.push_back(event);
        } catch (const std::exception& error) {
            Log::e(error);
        }
    }
}

void TaskItem::Release() {
    // The list is emptied before the loop, so a second Release finds nothing to do.
    for (const EventID event : std::exchange(m_EventList, {}))
        EventSystem::S->UnRegister(event, Tovin::Bind<&TaskItem::HandleEvent>(this));
}

void TaskItem::HandleEvent(int, Tovin::Args) {
    if (m_IsFinished) return;
    if (CheckFinish()) SetFinished();
    Log::i("Task:{0} is finished: {1}", m_JobId, m_IsFinished);
    // Has to stay last: an observer may claim the reward in this call, and MainTaskMgr then
    // destroys this task.
    if (m_StateChangedCallback) m_StateChangedCallback(*this);
}

bool TaskItem::CheckFinish() const {
    // True for an empty list, so a task without conditions is finished by its first event.
    return std::ranges::all_of(m_ConditionCheckerList,
                               [](const auto& checker) { return checker->IsFinished(); });
}

// Also called by MainTaskMgr for a task saved as finished, so it doesn't use the callback.
void TaskItem::SetFinished() {
    m_IsFinished = true;
    Release();
}

bool TaskItem::ClaimReward() {
    // An unfinished task returns before the exchange and can still be claimed later. The flag is
    // set before anything is paid, so a second claim pays nothing.
    if (!m_IsFinished || std::exchange(m_IsClaimed, true)) return false;
    for (const auto& handler : m_RewardHandlerList) handler->OnRewardClaimed();
    return true;
}

std::string TaskItem::GetCurValue() const {
    return m_ConditionCheckerList.empty() ? "" : m_ConditionCheckerList[0]->GetCurrentValue();
}
std::string TaskItem::GetTargetValue() const {
    return m_ConditionCheckerList.empty() ? "" : m_ConditionCheckerList[0]->GetTargetValue();
}
float TaskItem::GetProgressPercent() const {
    return m_ConditionCheckerList.empty() ? 0 : m_ConditionCheckerList[0]->GetProgressPercent();
}

} // namespace Corvanta::Game
