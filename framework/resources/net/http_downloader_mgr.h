#pragma once

#include <cstdint>
#include <fstream>
#include <string>
#include <vector>

#include "framework/resources/net/www_downloader.h"

namespace Tovin {

// Not used by the game yet.
// Fetches large files, one at a time, straight to the disk. What has arrived stays beside the file as
// ".temp", and the next attempt goes on from there, provided that it is for the same address and the server
// still has the same file there.
class HttpDownloaderMgr : public TMonoSingleton<HttpDownloaderMgr> {
public:
    static constexpr TMonoSingletonAttribute kPlace{"[Tools]/HttpDownloader"};

    // Starts with the next frame. A second one before that takes its place.
    bool AddDownloadTask(const std::string& uri, const std::string& localPath, OnDownloadProgress onProgress,
                         OnDownloadError onError, OnDownloadFinished onFinshed, OnDownloadBegin onBegin = {});

protected:
    void OnFrame() override;

private:
    void StartTransfer();
    void ContinueTransfer();
    // Looks at the answer's beginning: whether it goes on from where the file ended.
    bool BeginBody();
    void FinishFile();
    void Fail(const std::string& reason);
    std::string TempFile() const { return m_SaveFile + ".temp"; }
    // Tells what the other belongs to: the address, and by what the server knows this version of the file.
    std::string SourceFile() const { return TempFile() + ".source"; }
    // Takes up what is there of the file. Leaves the position at 0 where nothing can be used.
    std::vector<std::string> HeadersToGoOn();
    void DeleteTempFile();

    std::string m_Uri;
    std::string m_SaveFile;
    OnDownloadProgress m_OnProgress;
    OnDownloadError m_OnError;
    OnDownloadFinished m_OnFinished;
    OnDownloadBegin m_OnBegin;

    bool m_IsPending = false;
    bool m_IsDownloading = false;
    bool m_HasBegun = false;
    Engine::WebRequest m_Request;
    std::ofstream m_File;
    int64_t m_Position = 0; // where this transfer takes up
    int64_t m_Downloaded = 0;
    int64_t m_Total = 0;
    StallWatch m_StallWatch;
};

} // namespace Tovin
