#include "framework/resources/net/www_downloader.h"

#include <utility>

#include "engine/storage/files.h"
#include "framework/core/log/log.h"

namespace Tovin {

using Engine::WebRequest;

bool IHttpDownloader::IsDownloadAble(bool isBusy, const std::string& uri, const std::string& localPath,
                                     const OnDownloadError& onError, const OnDownloadFinished& onFinshed) {
    const auto refuse = [](const char* reason) {
        Log::e(reason);
        return false;
    };
    if (isBusy) return refuse("HttpDownloaderMgr is busy!");
    if (uri.empty()) return refuse("uri is empty");
    if (localPath.empty()) return refuse("LocalPath is empty");
    if (!onError || !onFinshed) return refuse("onError & onFinshed should not be null!");
    return true;
}

bool WWWDownloader::AddDownloadTask(const std::string& uri, const std::string& localPath, int fileSize,
                                    OnDownloadProgress, OnDownloadError onError, OnDownloadFinished onFinshed,
                                    OnDownloadBegin, OnDownloadValidCheck validChecker, bool logError) {
    if (!IsDownloadAble(m_IsDownloading, uri, localPath, onError, onFinshed)) return false;
    Clear();
    m_Uri = uri;
    m_SaveFile = localPath;
    m_FileSize = fileSize;
    m_OnError = std::move(onError);
    m_OnFinished = std::move(onFinshed);
    m_OnValidCheck = std::move(validChecker);
    m_LogError = logError;
    m_IsDownloading = true;
    m_StallWatch.Restart();
    m_Routine = StartRoutine(Download());
    return true;
}

void WWWDownloader::Clear() {
    if (m_IsDownloading) return;
    // With its routine goes whatever that could still report of it.
    m_Routine.Stop();
    m_WWW.Dispose();
    m_WWW = {};
    m_PreSize = 0;
    m_Event.reset();
    m_OnFinished = {};
    m_OnError = {};
    m_OnValidCheck = {};
}

int WWWDownloader::alreadyDownloadSize() const {
    return static_cast<int>(alreadyDownloadProgress() * static_cast<float>(m_FileSize));
}

void WWWDownloader::Push(DownloadEvent event, std::string message) {
    m_Event = event;
    m_EventMsg = std::move(message);
}

Engine::Routine WWWDownloader::Download() {
    m_WWW = WebRequest::Get(m_Uri);
    co_await Engine::Until([this] { return m_WWW.IsDone(); });
    if (m_WWW.Error().empty()) {
        Push(DownloadEvent::Downloaded);
        co_return;
    }
    const std::string message =
        m_LogError ? Format("WWWDownload :{0}, WWW Errors:{1}", m_Uri, m_WWW.Error()) : "";
    if (m_LogError) Log::e(message);
    Push(DownloadEvent::Error, message);
}

void WWWDownloader::OnFrame() {
    ProcessEvent();
    if (m_IsDownloading && !m_Event) CheckTimeOut();
}

void WWWDownloader::ProcessEvent() {
    if (!m_Event) return;
    const DownloadEvent event = *std::exchange(m_Event, {});
    if (event == DownloadEvent::Downloaded) return SavaFileFromMemory();

    // Everything is put away first, as the answer may start the next download.
    m_IsDownloading = false;
    const OnDownloadError onError = m_OnError;
    const OnDownloadFinished onFinished = m_OnFinished;
    const std::string file = m_SaveFile, message = m_EventMsg;
    Clear();
    if (event == DownloadEvent::Error) onError(message);
    else onFinished(file, 0, 0);
}

void WWWDownloader::CheckTimeOut() {
    const float progress = m_WWW.Progress();
    if (progress != m_PreSize) {
        m_PreSize = progress;
        m_StallWatch.Restart();
    } else if (m_StallWatch.IsStalled()) {
        Push(DownloadEvent::Error, "TimeOut");
    }
}

void WWWDownloader::SavaFileFromMemory() {
    const std::string& body = m_WWW.Body();
    if (m_OnValidCheck && !m_OnValidCheck(body)) return Push(DownloadEvent::Error, "Raw Data Invalid.");
    if (Engine::Files::WriteWhole(m_SaveFile, body)) return Push(DownloadEvent::Finish);
    Push(DownloadEvent::Error, "## Write WWW Download Data in File Error:" + m_SaveFile);
}

} // namespace Tovin
