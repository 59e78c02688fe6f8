/*
 * Passes itself to ResDownloader as a task, which reports progress and the result back to it.
 * SetUpdateInfo has to come before LoadAsync, which otherwise returns without changing the state.
 */
#include "framework/resources/bundles/hot_update_res.h"

#include "framework/resources/net/res_downloader.h"

namespace Tovin {

void HotUpdateRes::OnCacheReset() {
    AbstractRes::OnCacheReset();
    m_LocalPath.clear();
    m_Url.clear();
    m_Checker = {};
}

void HotUpdateRes::SetUpdateInfo(const std::string& localPath, const std::string& url, int fileSize,
                                 OnDownloadValidCheck checker) {
    m_LocalPath = localPath;
    m_Url = url;
    m_FileSize = fileSize;
    m_Checker = std::move(checker);
}

void HotUpdateRes::LoadAsync() {
    if (!CheckLoadAble() || m_Url.empty() || m_LocalPath.empty()) return;
    SetResState(eResState::kLoading);
    m_TotalSize = 1;
    m_DownloadSize = 0;
    ResDownloader::S->AddDownloadTask(this);
}

void HotUpdateRes::OnDownLoadResult(bool result) {
    if (!result) OnResLoadFaild();
    else SetResState(refCount() > 0 ? eResState::kReady : eResState::kWaiting);
}

void HotUpdateRes::SetDownloadProgress(int totalSize, int download) {
    // The extra 1 avoids a division by zero for an unknown size and keeps progress below 1 until
    // the state changes: 100 of 100 bytes give 100/101.
    m_TotalSize = totalSize + 1;
    m_DownloadSize = download;
}

float HotUpdateRes::CalculateProgress() const {
    return static_cast<float>(m_DownloadSize) / static_cast<float>(m_TotalSize);
}

void HotUpdateRes::OnReleaseRes() { ResDownloader::S->RemoveDownloadTask(this); }

} // namespace Tovin
