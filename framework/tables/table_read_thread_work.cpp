/*
 * Reads and parses the sheets of a batch one after another on a single worker thread. Jobs are
 * added before Start and must not change while the worker walks through them. The main thread
 * follows the two atomics and calls Apply once the work is done. A sheet that fails is logged, and
 * the next one is read.
 */
#include "framework/tables/table_read_thread_work.h"

#include "engine/base/background.h"
#include "framework/core/log/log.h"
#include "framework/resources/file_mgr.h"

namespace Tovin {

void TableReadThreadWork::AddJob(const TDTableMetaData& sheet) {
    if (sheet.onParse) m_Jobs.push_back({sheet.tableName, sheet.onParse()});
}

void TableReadThreadWork::Start() {
    FileMgr::S->InitStreamingAssetPath();
    m_Thread = std::jthread(
        [this, work = Engine::BackgroundWork("Reading sheets")](const std::stop_token& stop) { Work(stop); });
}

void TableReadThreadWork::Work(const std::stop_token& stop) {
    for (ReadParams& job : m_Jobs) {
        // Destroying the batch asks for a stop and waits for the sheet in hand. If sheets are
        // left, m_IsDone stays false.
        if (stop.stop_requested()) return;
        // An exception that left the thread's function would end the program.
        try {
            ReadTable(job);
            // A sheet that fails to parse still counts, as ReadTable catches that; one whose file
            // read throws doesn't.
            ++m_FinishedCount;
        } catch (const std::exception& error) {
            Log::e(error);
        }
    }
    m_IsDone = true;
}

void TableReadThreadWork::ReadTable(ReadParams& job) {
    std::optional<std::string> bytes = FileMgr::S->ReadSync(TableHelper::GetTableFilePath(job.fileName));
    try {
        job.reading->Parse(std::move(bytes));
    } catch (const std::exception& error) {
        Log::e("Parse table error TD{0}", job.fileName);
        Log::e(error);
    }
}

void TableReadThreadWork::Apply() {
    // Failed sheets are applied too, with the rows read until the failure.
    for (const ReadParams& job : m_Jobs) job.reading->Apply();
}

void TableReadThreadWork::ReadSync(const TDTableMetaData& sheet) {
    ReadParams job{sheet.tableName, sheet.onParse()};
    ReadTable(job);
    job.reading->Apply();
}

} // namespace Tovin
