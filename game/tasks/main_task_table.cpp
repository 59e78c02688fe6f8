/*
 * Gives tasks the main task sheet as an ITaskTable, one column for each getter. TaskItem creates
 * it by class name, so renaming the class means changing the name in MainTaskMgr too.
 */
#include "framework/tables/sheets/td_main_task_table.h"
#include "game/tasks/task_table.h"

namespace Corvanta::Game {

class TDMainTaskTable final : public ITaskTable {
public:
    std::string GetConditionType(int taskId) const override { return Cell(taskId, &Row::conditionType); }
    std::string GetConditionValue(int taskId) const override { return Cell(taskId, &Row::conditionValue); }
    std::string GetEvent(int taskId) const override { return Cell(taskId, &Row::taskEvent); }
    std::string GetRewardType(int taskId) const override { return Cell(taskId, &Row::rewardType); }
    std::string GetRewardValue(int taskId) const override { return Cell(taskId, &Row::rewardValue); }

private:
    using Row = Tovin::TDMainTask;
    // Looks up the row on each call; the member pointer picks the column.
    static std::string Cell(int taskId, std::string Row::*column) {
        const auto row = Tovin::TDMainTaskTable::GetData(taskId);
        // An id without a row reads as empty text.
        return row ? (*row).*column : "";
    }
};

static const RegisterTaskTable<TDMainTaskTable> registeredTDMainTaskTable;

} // namespace Corvanta::Game
