/*
 * Takes batches of sheets through three steps: add the jobs, let a worker thread parse them, then
 * put the rows into force on the calling thread. The two routines look once a frame whether the
 * worker is done, while ReloadAll blocks until it is. Apply has to wait for that end, since the
 * worker uses the same readings until then.
 */
#include "framework/tables/table_mgr.h"

#include "framework/tables/table_config.h"

namespace Tovin {

std::unique_ptr<TableReadThreadWork> TableMgr::CreateTableReadJobs(const Sheets& first,
                                                                   const Sheets& second) {
    auto work = std::make_unique<TableReadThreadWork>();
    for (const TDTableMetaData& sheet : first) work->AddJob(sheet);
    for (const TDTableMetaData& sheet : second) work->AddJob(sheet);
    return work;
}

Engine::Routine TableMgr::ReadAll(Sheets sheets, Run<> onFinish) {
    m_IsLoading = true;
    m_TableReadProgress = 0;
    const auto work = CreateTableReadJobs(sheets, {});
    work->Start();
    do {
        co_await Engine::NextFrame();
        // Sheets without a parser add no job, so a batch may be empty and would divide by zero.
        if (work->readMaxCount() > 0)
            m_TableReadProgress =
                static_cast<float>(work->finishedCount()) / static_cast<float>(work->readMaxCount());
    } while (!work->IsDone());
    work->Apply();
    // Cleared before the callback, which may thus begin another ReadAll without having its flag
    // wiped.
    m_IsLoading = false;
    onFinish();
}

Engine::Routine TableMgr::PreReadAll(Run<> onFinish) {
    const auto work = CreateTableReadJobs(TableConfig::preLoadTableArray, {});
    work->Start();
    do co_await Engine::NextFrame();
    while (!work->IsDone());
    work->Apply();
    onFinish();
}

void TableMgr::ReloadAll() {
    const auto work = CreateTableReadJobs(TableConfig::preLoadTableArray, TableConfig::delayLoadTableArray);
    work->Start();
    work->Wait();
    work->Apply();
}

} // namespace Tovin
