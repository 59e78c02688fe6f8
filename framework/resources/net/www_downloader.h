#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

#include "engine/base/clock.h"
#include "engine/net/web_request.h"
#include "framework/core/actors/mono_singleton.h"

namespace Tovin {

using OnDownloadBegin = Run<int>;         // total length
using OnDownloadProgress = Run<int, int>; // downloaded, total length
using OnDownloadError = Run<const std::string&>;
using OnDownloadFinished = Run<const std::string&, int, int>; // file, downloaded, total length
// Looks at what arrived; false refuses it.
using OnDownloadValidCheck = Delegate<bool(std::string_view)>;

// Tells when a transfer has stood still for more than 10 seconds.
class StallWatch {
public:
    void Restart() { m_LastChangeTime = Now(); }
    bool IsStalled() const { return Now() - m_LastChangeTime > TIME_OUT; }

private:
    static constexpr int TIME_OUT = 10;
    static int64_t Now() { return static_cast<int64_t>(Engine::Clock::RealTime()); }
    int64_t m_LastChangeTime = 0; // in whole seconds
};

class IHttpDownloader {
public:
    virtual ~IHttpDownloader() = default;
    // False, and logged, while another download runs or when something is missing. Else it ends with one call
    // of `onError` or `onFinshed`.
    virtual bool AddDownloadTask(const std::string& uri, const std::string& localPath, int fileSize,
                                 OnDownloadProgress onProgress, OnDownloadError onError,
                                 OnDownloadFinished onFinshed, OnDownloadBegin onBegin,
                                 OnDownloadValidCheck validChecker, bool logError) = 0;

    // Whether a download may start with these; logged if not.
    static bool IsDownloadAble(bool isBusy, const std::string& uri, const std::string& localPath,
                               const OnDownloadError& onError, const OnDownloadFinished& onFinshed);
};

// Fetches one file at a time. It is written in one step once all of it has arrived and was found valid. A
// transfer that stands still for more than 10 seconds fails.
class WWWDownloader : public TMonoSingleton<WWWDownloader>, public IHttpDownloader {
public:
    static constexpr TMonoSingletonAttribute kPlace{"[Tools]/HttpDownloader"};

    bool AddDownloadTask(const std::string& uri, const std::string& localPath, int fileSize,
                         OnDownloadProgress onProgress, OnDownloadError onError, OnDownloadFinished onFinshed,
                         OnDownloadBegin onBegin, OnDownloadValidCheck validChecker, bool logError) override;
    // Forgets the last download. Nothing while one runs.
    void Clear();

    float alreadyDownloadProgress() const { return m_WWW ? m_WWW.Progress() : 0; }
    int alreadyDownloadSize() const;
    const std::string& targetFile() const { return m_SaveFile; }

protected:
    void OnFrame() override;

private:
    enum class DownloadEvent { Error, Downloaded, Finish };

    Engine::Routine Download();
    void Push(DownloadEvent event, std::string message = {});
    void ProcessEvent();
    void CheckTimeOut();
    void SavaFileFromMemory();

    std::string m_Uri;
    std::string m_SaveFile;
    bool m_IsDownloading = false;
    std::string m_EventMsg;
    std::optional<DownloadEvent> m_Event; // the latest counts
    OnDownloadFinished m_OnFinished;
    OnDownloadError m_OnError;
    OnDownloadValidCheck m_OnValidCheck;
    Engine::WebRequest m_WWW;
    Engine::RoutineHandle m_Routine;
    float m_PreSize = 0; // the progress seen last
    StallWatch m_StallWatch;
    int m_FileSize = 0;
    bool m_LogError = false;
};

} // namespace Tovin
