#include "framework/resources/net/http_downloader_mgr.h"

#include <algorithm>
#include <filesystem>
#include <utility>

#include "engine/storage/files.h"
#include "framework/core/log/log.h"
#include "framework/resources/file_path.h"

namespace Tovin {

using Engine::Files;
using Engine::WebRequest;

bool HttpDownloaderMgr::AddDownloadTask(const std::string& uri, const std::string& localPath,
                                        OnDownloadProgress onProgress, OnDownloadError onError,
                                        OnDownloadFinished onFinshed, OnDownloadBegin onBegin) {
    if (!IHttpDownloader::IsDownloadAble(m_IsDownloading, uri, localPath, onError, onFinshed)) return false;
    m_Uri = uri;
    m_SaveFile = localPath;
    m_OnProgress = std::move(onProgress);
    m_OnError = std::move(onError);
    m_OnFinished = std::move(onFinshed);
    m_OnBegin = std::move(onBegin);
    m_IsPending = true;
    return true;
}

void HttpDownloaderMgr::OnFrame() {
    if (m_IsDownloading) ContinueTransfer();
    else if (std::exchange(m_IsPending, false)) StartTransfer();
}

void HttpDownloaderMgr::StartTransfer() {
    m_IsDownloading = true;
    m_HasBegun = false;
    m_StallWatch.Restart();
    WebRequest::Options options{.headers = HeadersToGoOn()};
    options.mostHeld = 512 << 20; // taken each frame, but one may last
    m_Request = WebRequest::Get(m_Uri, options);
}

std::vector<std::string> HttpDownloaderMgr::HeadersToGoOn() {
    m_Position = 0;
    const std::string source = Files::ReadWhole(SourceFile()).value_or("");
    const std::string address = m_Uri + "\n";
    if (!source.starts_with(address) || source.size() == address.size()) return {};
    std::error_code missing;
    const auto size = static_cast<int64_t>(std::filesystem::file_size(TempFile(), missing));
    // The last byte is fetched again: there is always something to ask for.
    m_Position = missing ? 0 : std::max<int64_t>(size - 1, 0);
    if (m_Position == 0) return {};
    // Has the file changed, the server sends all of it.
    return {"Range: bytes=" + std::to_string(m_Position) + "-", "If-Range: " + source.substr(address.size())};
}

// What a server says of this version of a file, and of no other. Empty where it says nothing like that.
static std::string VersionOf(const WebRequest& request) {
    const std::string tag = request.Header("ETag");
    const bool isExact = tag.starts_with('"');
    return isExact ? tag : request.Header("Last-Modified");
}

void HttpDownloaderMgr::DeleteTempFile() {
    Files::Delete(TempFile());
    Files::Delete(SourceFile());
}

bool HttpDownloaderMgr::BeginBody() {
    m_HasBegun = true;
    constexpr int kPartialContent = 206;
    if (m_Request.Status() != kPartialContent) m_Position = 0;
    Files::CreateFolder(FilePath::GetParentDir(TempFile()));
    if (m_Position == 0) {
        DeleteTempFile();
        Files::WriteWhole(SourceFile(), m_Uri + "\n" + VersionOf(m_Request));
    }
    const auto mode = std::ios::binary | std::ios::out;
    m_File.open(TempFile(), m_Position > 0 ? mode | std::ios::in : mode | std::ios::trunc);
    m_File.seekp(m_Position);
    m_Downloaded = m_Position;
    m_Total = m_Position + std::max<int64_t>(m_Request.ExpectedSize(), 0);
    if (m_File) m_OnBegin(static_cast<int>(m_Total));
    return static_cast<bool>(m_File);
}

void HttpDownloaderMgr::ContinueTransfer() {
    const bool isDone = m_Request.IsDone(); // asked first: then all of it is there to take
    const std::string received = m_Request.TakeReceived();
    const bool isRefused = m_Request.Status() >= 300; // asked last: it is known before the first byte comes
    if (!received.empty() && !isRefused) {
        if (!m_HasBegun && !BeginBody()) return Fail("CheckLocalFile fail");
        m_File.write(received.data(), static_cast<std::streamsize>(received.size()));
        if (!m_File.flush()) return Fail("#ReadData:can't write " + TempFile());
        m_Downloaded += static_cast<int64_t>(received.size());
        m_StallWatch.Restart();
        m_OnProgress(static_cast<int>(m_Downloaded), static_cast<int>(m_Total));
    }
    if (!isDone) {
        if (m_StallWatch.IsStalled()) Fail("Time-Out");
        return;
    }
    if (isRefused) Log::e("StatusCode={0}, desc={1}", m_Request.Status(), m_Request.Error());
    // The file has become shorter than what is here of it: the next attempt begins anew.
    constexpr int kNoSuchPart = 416;
    if (m_Request.Status() == kNoSuchPart) DeleteTempFile();
    if (!m_Request.Error().empty() || isRefused) return Fail(m_Request.Error());
    FinishFile();
}

void HttpDownloaderMgr::FinishFile() {
    if (!m_HasBegun && !BeginBody()) return Fail("CheckLocalFile fail");
    m_File.close();
    if (!Files::Rename(TempFile(), m_SaveFile)) return Fail("#ReadData:can't write " + m_SaveFile);
    Files::Delete(SourceFile());
    m_IsDownloading = false;
    m_Request = {};
    const OnDownloadFinished onFinished = m_OnFinished;
    onFinished(std::string(m_SaveFile), static_cast<int>(m_Downloaded), static_cast<int>(m_Total));
}

void HttpDownloaderMgr::Fail(const std::string& reason) {
    const std::string text = Format("{0},{1}", reason, m_Uri);
    Log::e(text);
    m_IsDownloading = false;
    m_Request.Dispose();
    m_Request = {};
    m_File.close();
    m_File.clear();
    const OnDownloadError onError = m_OnError;
    onError(text);
}

} // namespace Tovin
