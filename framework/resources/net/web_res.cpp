#include "framework/resources/net/web_res.h"

#include <utility>

#include "engine/assets/assets.h"
#include "engine/audio/audio_clip.h"
#include "engine/render/texture.h"
#include "framework/core/log/log.h"
#include "framework/core/text/string_hash.h"
#include "framework/resources/file_path.h"
#include "framework/resources/net/www_downloader.h"
#include "framework/resources/res_mgr.h"

namespace Tovin {

using Engine::Assets;
using Engine::WebRequest;

void WebRes::OnCacheReset() {
    AbstractRes::OnCacheReset();
    m_Url.clear();
}

void WebRes::LoadAsync() {
    if (!CheckLoadAble() || name().empty()) return;
    SetResState(eResState::kLoading);
    OnDownLoadResult(true);
}

void WebRes::SetUrl(const std::string& url) {
    if (!url.empty()) m_Url = url;
}

void WebRes::OnDownLoadResult(bool result) {
    if (!result) OnResLoadFaild();
    else if (refCount() > 0) ResMgr::S->PostIEnumeratorTask(this);
    else SetResState(eResState::kWaiting);
}

Engine::Routine WebRes::StartIEnumeratorTask(Run<> finishCallback) {
    bool isLoaded = false;
    if (refCount() > 0) {
        m_WWW = WebRequest::Get(RequestAddress());
        StallWatch watch;
        float progress = -1;
        co_await Engine::Until([&] {
            if (std::exchange(progress, m_WWW.Progress()) != m_WWW.Progress()) watch.Restart();
            return m_WWW.IsDone() || watch.IsStalled();
        });
        WebRequest request = std::exchange(m_WWW, {});
        if (!request.IsDone()) Log::e("NetImageRes WWW Not Done! Url:{0}", url());
        request.Dispose(); // nothing where it is done
        std::string error = request.Error();
        try {
            if (error.empty() && refCount() > 0) {
                TakeBody(request.Body());
                isLoaded = true;
            }
        } catch (const std::exception& fault) {
            error = fault.what();
        }
        if (!error.empty()) Log::e("Res:{0}, WWW Errors:{1}", RequestAddress(), error);
    }
    isLoaded ? SetResState(eResState::kReady) : OnResLoadFaild();
    finishCallback();
}

namespace {

std::string PhotoPath(const std::string& url) {
    return FilePath::persistentDataPath4Photo() + Format("Photo_{0}", StringHash(url));
}

} // namespace

std::string NetImageRes::localResPath() const { return PhotoPath(url()); }
void NetImageRes::TakeBody(const std::string& body) {
    m_Asset = Assets::Keep(Engine::Texture::FromImage(body));
}

std::string NetTextRes::localResPath() const { return PhotoPath(url()); }
void NetTextRes::OnReleaseRes() { m_RawAsset.reset(); }

void LocalAudioRes::TakeBody(const std::string& body) {
    m_Asset = Assets::Keep(Engine::AudioClip::Decode(body));
}

} // namespace Tovin
