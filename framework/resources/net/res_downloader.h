#pragma once

#include <map>
#include <string>
#include <vector>

#include "framework/core/actors/singleton.h"
#include "framework/resources/i_res.h"

namespace Tovin {

// The queue of files to download, one at a time, the latest first. Each job hears once how it ended.
class ResDownloader : public Object, public TSingleton<ResDownloader> {
public:
    // One whose file is already on its way or waiting fails at once.
    void AddDownloadTask(IDownloadTask* res);
    // Forgets a waiting job without telling it. One that runs goes on.
    bool RemoveDownloadTask(IDownloadTask* res);
    bool HasDownloadTask(const IDownloadTask* res) const;

private:
    void TryStartNextTask();
    // False when nobody wants it any more or the downloader refuses it.
    bool StartCurrentTask();
    void FinishCurrentTask(bool result);

    void OnDownloadProgress(int download, int totalFileLenght);
    void OnDownloadError(const std::string& errorMsg);
    void OnDownloadFinish(const std::string& fileName, int download, int totalFileLenght);

    std::map<std::string, Ref<IDownloadTask>, std::less<>> m_AllDownloadTaskMap; // by local path
    std::vector<Ref<IDownloadTask>> m_WaitDownloadList;
    Ref<IDownloadTask> m_DownloadingTask;
};

} // namespace Tovin
