#pragma once

#include <atomic>
#include <memory>
#include <optional>
#include <string>
#include <thread>
#include <vector>

#include "framework/tables/td_table_meta_data.h"

namespace Tovin {

// A batch of sheets, read by a thread of its own. Filled, started and ended on the main thread.
class TableReadThreadWork {
public:
    void AddJob(const TDTableMetaData& sheet);
    void Start();

    bool IsDone() const { return m_IsDone; }
    int finishedCount() const { return m_FinishedCount; }
    int readMaxCount() const { return static_cast<int>(m_Jobs.size()); }

    // Returns when it is done.
    void Wait() { m_Thread.join(); }
    // Once it is done: from here on lookups answer from the new rows.
    void Apply();

    // One sheet, at once and on this thread.
    static void ReadSync(const TDTableMetaData& sheet);

private:
    struct ReadParams {
        std::string fileName;
        std::unique_ptr<SheetReading> reading;
    };
    static void ReadTable(ReadParams& job);
    void Work(const std::stop_token& stop);

    std::vector<ReadParams> m_Jobs;
    std::atomic<int> m_FinishedCount = 0;
    std::atomic<bool> m_IsDone = false;
    std::jthread m_Thread; // last, as it uses the others until it has ended
};

} // namespace Tovin
