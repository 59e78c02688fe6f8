/*
 * Extracts zip archives, each on a thread of its own, while OnFrame asks the workers how far they
 * are and calls the listeners from there. The thread only writes atomic counters and, before it
 * sets m_IsFinish, the error text. A worker leaves the list when Report says it is over or when
 * Clean drops it, and its destructor then stops and joins the thread. The UnZipData functions need
 * no worker: they do their work on the calling thread.
 */
#include "framework/resources/zip_mgr.h"

#include <algorithm>
#include <atomic>
#include <thread>

#include "engine/base/background.h"
#include "engine/storage/zip_archive.h"
#include "framework/core/log/log.h"

namespace Tovin {

using Engine::ZipArchive;

// One archive being extracted, by a thread of its own.
class ZipMgr::ZipWorker {
public:
    ZipWorker(std::string zipFilePath, std::string outDirPath)
        : m_ZipFilePath(std::move(zipFilePath)), m_OutDirPath(std::move(outDirPath)) {}
    ~ZipWorker() {
        // Set before the join, so that the thread breaks off at its next progress call instead of
        // extracting the rest. Without the join, destroying a running std::thread would end the
        // program.
        m_IsStopped = true;
        if (m_Thread.joinable()) m_Thread.join();
    }

    void Start() {
        // The thread uses members that are declared after m_Thread, so it may start only once the
        // worker is fully constructed.
        m_Thread =
            std::thread([this, work = Engine::BackgroundWork("Extracting " + m_ZipFilePath)] { Work(); });
    }

    // Tells the listeners how it stands. True when it is over.
    bool Report() {
        // Read first: what the thread did before it set this is then there to see.
        const bool isFinish = m_IsFinish;
        if (isFinish && m_ErrorMsg) {
            if (m_OnZipError) m_OnZipError(m_ZipFilePath, m_OutDirPath, *m_ErrorMsg);
            return true;
        }
        // Also called on the last report of a success, just before `finished`. A failure reports
        // its error only.
        if (m_OnZipProgress) m_OnZipProgress(m_ZipFilePath, m_OutDirPath, Percent());
        if (isFinish && m_OnZipFinished) m_OnZipFinished(m_ZipFilePath, m_OutDirPath);
        return isFinish;
    }

    OnZipFinished m_OnZipFinished;
    OnZipError m_OnZipError;
    OnZipProgress m_OnZipProgress;

private:
    void Work() {
        // An exception that left the thread's function would end the program, so it is turned into
        // text for Report.
        try {
            const auto archive = ZipArchive::Open(m_ZipFilePath);
            m_FileTotalCount = static_cast<int64_t>(archive->EntryCount());
            archive->ExtractTo(m_OutDirPath, {[this](int64_t written, int64_t size) {
                                                  // Throwing is the way out of ExtractTo. The catch
                                                  // below doesn't log it when the stop was wanted.
                                                  if (m_IsStopped) throw std::runtime_error("Stopped");
                                                  // For an entry of unknown size the total follows
                                                  // what is written, so Percent gives 1 as soon as
                                                  // there are any bytes.
                                                  m_CurFileTotalByteCount = size > 0 ? size : written;
                                                  m_CurFileProcessByteCount = written;
                                              },
                                              [this](const std::string&) { ++m_FileCompletedCount; }});
        } catch (const std::exception& error) {
            if (!m_IsStopped) Log::e(error);
            m_ErrorMsg = error.what();
        }
        m_IsFinish = true;
    }

    // A fraction from 0 to 1. Several entries are counted by entry, so 3 of 12 give 0.25; a single
    // one is counted by bytes, so 512 of 2048 give 0.25 as well. Returning 0 while nothing is done
    // also covers an archive without entries.
    float Percent() const {
        const bool isSingle = m_FileTotalCount == 1;
        const int64_t done = isSingle ? m_CurFileProcessByteCount : m_FileCompletedCount;
        const int64_t total = isSingle ? m_CurFileTotalByteCount : m_FileTotalCount;
        if (done == 0) return 0;
        return total == 0 ? 1 : static_cast<float>(done) / static_cast<float>(total);
    }

    const std::string m_ZipFilePath, m_OutDirPath;
    std::thread m_Thread;
    std::atomic<bool> m_IsStopped = false;
    std::atomic<bool> m_IsFinish = false;
    std::optional<std::string> m_ErrorMsg; // the thread's own until m_IsFinish
    std::atomic<int64_t> m_FileTotalCount = 0, m_FileCompletedCount = 0;
    std::atomic<int64_t> m_CurFileProcessByteCount = 0, m_CurFileTotalByteCount = 0;
};

ZipMgr::ZipMgr() = default;
ZipMgr::~ZipMgr() = default;

void ZipMgr::UnZip(const std::string& zipFilePath, const std::string& outDirPath, OnZipFinished finished,
                   OnZipError error, OnZipProgress progress) {
    auto worker = std::make_shared<ZipWorker>(zipFilePath, outDirPath);
    worker->m_OnZipFinished = std::move(finished);
    worker->m_OnZipError = std::move(error);
    worker->m_OnZipProgress = std::move(progress);
    worker->Start();
    m_ZipWorkerList.push_back(std::move(worker));
}

// Dropping the last reference to a worker joins its thread, so this can block until the threads
// have noticed the stop.
void ZipMgr::Clean() { m_ZipWorkerList.clear(); }

void ZipMgr::OnFrame() {
    // Listeners may start further ones or stop everything.
    const auto workers = m_ZipWorkerList;
    for (size_t i = workers.size(); i-- > 0;) {
        const auto found = std::find(m_ZipWorkerList.begin(), m_ZipWorkerList.end(), workers[i]);
        // The search skips workers that a listener has removed during this frame. The copy of the
        // list keeps them alive meanwhile, so a worker is never destroyed in the middle of its own
        // Report.
        if (found != m_ZipWorkerList.end() && workers[i]->Report()) std::erase(m_ZipWorkerList, workers[i]);
    }
}

bool ZipMgr::UnZipData(std::string bytes, const std::string& outDirPath) {
    try {
        ZipArchive::FromBytes(std::move(bytes), "Zip data")->ExtractTo(outDirPath, {});
        return true;
    } catch (const std::exception& error) {
        Log::e(std::string("Unzip Data error: ") + error.what());
        return false;
    }
}

std::optional<std::string> ZipMgr::UnZipData(std::string bytes) {
    try {
        return ZipArchive::FromBytes(std::move(bytes), "Zip data")->ReadAt(0);
    } catch (const std::exception&) {
        // Fails without a log entry, unlike the overload above; the caller only sees the empty
        // result.
        return {};
    }
}

} // namespace Tovin
