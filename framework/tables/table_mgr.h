#pragma once

#include <memory>
#include <vector>

#include "engine/scene/routine.h"
#include "framework/core/actors/singleton.h"
#include "framework/tables/table_read_thread_work.h"

namespace Tovin {

// Reads batches of sheets while the game goes on, each on a thread of its own. Several may run at a time; of
// two that read the same sheet, the one begun later counts.
//     StartRoutine(TableMgr::S->ReadAll({TDAdConfigTable::metaData()}, Bind<&AdsMgr::OnRead>(this)));
// The callback runs once in a later frame, whether or not every sheet could be read; the log tells. If the
// routine's owner goes, the batch changes nothing.
class TableMgr final : public TSingleton<TableMgr> {
public:
    using Sheets = std::vector<TDTableMetaData>;

    Engine::Routine ReadAll(Sheets sheets, Run<> onFinish);
    // Those for the start-up, of TableConfig.
    Engine::Routine PreReadAll(Run<> onFinish);
    // All of TableConfig. Returns when they are read.
    void ReloadAll();

    static std::unique_ptr<TableReadThreadWork> CreateTableReadJobs(const Sheets& first,
                                                                    const Sheets& second);

    // Of the last ReadAll, from 0 to 1.
    float tableReadProgress() const { return m_TableReadProgress; }
    bool isLoading() const { return m_IsLoading; }

private:
    float m_TableReadProgress = 0;
    bool m_IsLoading = false;
};

} // namespace Tovin
