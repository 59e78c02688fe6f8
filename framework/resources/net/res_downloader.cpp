#include "framework/resources/net/res_downloader.h"

#include <utility>

#include "framework/core/log/log.h"
#include "framework/resources/net/www_downloader.h"

namespace Tovin {

void ResDownloader::AddDownloadTask(IDownloadTask* res) {
    if (!res) return;
    const auto [entry, isNew] = m_AllDownloadTaskMap.try_emplace(res->localResPath(), res);
    if (!isNew) {
        res->OnDownLoadResult(false);
        return;
    }
    m_WaitDownloadList.push_back(res);
    TryStartNextTask();
}

bool ResDownloader::RemoveDownloadTask(IDownloadTask* res) {
    if (HasDownloadTask(res)) {
        m_AllDownloadTaskMap.erase(res->localResPath());
        std::erase(m_WaitDownloadList, res);
    }
    return true;
}

bool ResDownloader::HasDownloadTask(const IDownloadTask* res) const {
    const auto found = res ? m_AllDownloadTaskMap.find(res->localResPath()) : m_AllDownloadTaskMap.end();
    return found != m_AllDownloadTaskMap.end() && found->second == res;
}

void ResDownloader::TryStartNextTask() {
    // Asked anew each time: a job that hears of its failure may have started another.
    while (!m_DownloadingTask && !m_WaitDownloadList.empty() && WWWDownloader::S) {
        m_DownloadingTask = m_WaitDownloadList.back();
        m_WaitDownloadList.pop_back();
        if (!StartCurrentTask()) FinishCurrentTask(false);
    }
}

bool ResDownloader::StartCurrentTask() {
    const Ref<IDownloadTask> task = m_DownloadingTask;
    if (!task || !task->needDownload()) return false;
    const bool isAccepted = WWWDownloader::S->AddDownloadTask(
        task->url(), task->localResPath(), task->fileSize(), Bind<&ResDownloader::OnDownloadProgress>(this),
        Bind<&ResDownloader::OnDownloadError>(this), Bind<&ResDownloader::OnDownloadFinish>(this), {},
        [task](std::string_view raw) { return task && task->OnValidCheck(raw); }, task->logError());
    if (isAccepted) task->DeleteOldResFile();
    return isAccepted;
}

void ResDownloader::FinishCurrentTask(bool result) {
    // Cleared first, as the job may start another from its answer.
    const Ref<IDownloadTask> task = std::exchange(m_DownloadingTask, {});
    std::erase_if(m_AllDownloadTaskMap, [&](const auto& entry) { return entry.second == task; });
    if (task) task->OnDownLoadResult(result);
}

void ResDownloader::OnDownloadProgress(int download, int totalFileLenght) {
    if (m_DownloadingTask) m_DownloadingTask->SetDownloadProgress(totalFileLenght, download);
}

void ResDownloader::OnDownloadError(const std::string& errorMsg) {
    if (m_DownloadingTask) {
        Log::i("ResDownloader: Downloading Error:" + errorMsg);
        FinishCurrentTask(false);
    }
    TryStartNextTask();
}

void ResDownloader::OnDownloadFinish(const std::string& fileName, int, int) {
    if (!m_DownloadingTask) {
        Log::e("ResDownloader: Error, Current Res Begin Download Is Null...");
    } else if (m_DownloadingTask->localResPath() != fileName) {
        Log::e("ResDownloader: Error, Not Current Res Begin Download...");
        FinishCurrentTask(false);
    } else {
        FinishCurrentTask(true);
    }
    TryStartNextTask();
}

} // namespace Tovin
