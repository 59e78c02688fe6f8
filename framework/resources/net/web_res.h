#pragma once

#include "engine/net/web_request.h"
#include "framework/resources/abstract_res.h"

namespace Tovin {

// What is fetched by a web request. There is no loading at once. A server that stands still for more than 10
// seconds isn't waited for.
class WebRes : public BaseRes, public IDownloadTask {
public:
    void OnCacheReset() override;
    void LoadAsync() override;
    // In place of the address in its name. Nothing happens for an empty one.
    void SetUrl(const std::string& url);
    Engine::Routine StartIEnumeratorTask(Run<> finishCallback) override;
    bool IsFromOutside() const override { return true; }

    std::string localResPath() const override { return m_Url; }
    bool needDownload() const override { return refCount() > 0; }
    std::string url() const override { return m_Url; }
    int fileSize() const override { return 1; }
    bool logError() const override { return true; }
    void SetDownloadProgress(int, int) override {}
    void DeleteOldResFile() override {}
    void OnDownLoadResult(bool result) override;
    bool OnValidCheck(std::string_view) override { return true; }

protected:
    // The address follows the prefix.
    void OnAllocate() override { SetUrl(name().substr(name().find(':') + 1)); }
    float CalculateProgress() const override { return m_WWW ? m_WWW.Progress() : 0; }

    virtual std::string RequestAddress() const { return m_Url; }
    // Makes the result of what has arrived. Throws when that is something else.
    virtual void TakeBody(const std::string& body) = 0;

private:
    std::string m_Url;
    Engine::WebRequest m_WWW;
};

// A picture from the web, as a Texture: "NetImage:https://...".
class NetImageRes final : public PooledRes<NetImageRes, WebRes> {
public:
    static constexpr const char* PREFIX_KEY = "NetImage:";
    std::string localResPath() const override;

protected:
    void TakeBody(const std::string& body) override;
};

// A text from the web, as the std::string in rawAsset: "NetText:https://...".
class NetTextRes final : public PooledRes<NetTextRes, WebRes> {
public:
    static constexpr const char* PREFIX_KEY = "NetText:";
    std::string localResPath() const override;
    const std::any& rawAsset() const override { return m_RawAsset; }

protected:
    void TakeBody(const std::string& body) override { m_RawAsset = body; }
    void OnReleaseRes() override;

private:
    std::any m_RawAsset;
};

// A sound from a file on disk, as an AudioClip: "LocalMusic:/path".
class LocalAudioRes final : public PooledRes<LocalAudioRes, WebRes> {
public:
    static constexpr const char* PREFIX_KEY = "LocalMusic:";

protected:
    std::string RequestAddress() const override { return "file://" + url(); }
    void TakeBody(const std::string& body) override;
};

} // namespace Tovin
