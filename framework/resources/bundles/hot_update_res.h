#pragma once

#include "framework/resources/abstract_res.h"
#include "framework/resources/net/www_downloader.h"

namespace Tovin {

// A file to download. It is ready once the file lies in its place. The old one stays until then, also when
// the download fails.
//
//     m_Loader->Add2Load("HotUpdateRes:app_config.txt", Bind<&Checker::OnFinish>(this));
//     ResMgr::S->GetRes<HotUpdateRes>("HotUpdateRes:app_config.txt")->SetUpdateInfo(path, url, size, check);
//     m_Loader->LoadAsync();
class HotUpdateRes final : public PooledRes<HotUpdateRes>, public IDownloadTask {
public:
    static constexpr const char* PREFIX_KEY = "HotUpdateRes:";

    void OnCacheReset() override;

    // Before loading. The checker, if any, refuses what isn't the file by false.
    void SetUpdateInfo(const std::string& localPath, const std::string& url, int fileSize,
                       OnDownloadValidCheck checker = {});
    void LoadAsync() override;

    std::string localResPath() const override { return m_LocalPath; }
    bool needDownload() const override { return refCount() > 0; }
    std::string url() const override { return m_Url; }
    int fileSize() const override { return m_FileSize; }
    bool logError() const override { return false; }
    void SetDownloadProgress(int totalSize, int download) override;
    void DeleteOldResFile() override {}
    void OnDownLoadResult(bool result) override;
    bool OnValidCheck(std::string_view raw) override { return !m_Checker || m_Checker(raw); }

protected:
    float CalculateProgress() const override;
    void OnReleaseRes() override;

private:
    std::string m_Url;
    int m_TotalSize = 1;
    int m_DownloadSize = 0;
    std::string m_LocalPath;
    int m_FileSize = 0;
    OnDownloadValidCheck m_Checker;
};

} // namespace Tovin
