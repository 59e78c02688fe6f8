/*
 * Requests a picture as a counted resource and puts its texture into the image once it has loaded.
 * m_Res holds the current request and m_PreRes the picture still on show, and both are given back
 * through Release. An address set before waking is only stored, and OnWake requests it.
 */
#include "framework/ui/widgets/net_image_view.h"

#include "engine/scene/scene_object.h"
#include "framework/resources/res_mgr.h"

namespace Tovin {

static const Engine::RegisterComponent<NetImageView> registeredNetImageView;

void NetImageView::OnWake() {
    m_IsAwake = true;
    if (!m_Image) m_Image = Node().Get<Engine::RawImage>();
    RequestImage();
}

void NetImageView::OnGone() {
    Release(m_PreRes);
    Release(m_Res);
}

void NetImageView::SetImageUrl(std::string url) {
    if (url == m_Url) return;
    m_Url = std::move(url);
    if (m_IsAwake) RequestImage();
}

void NetImageView::RequestImage() {
    // One that never came can't stand in for the next: then the picture before it stays.
    const bool isShown = m_Res && eResState::isReady(m_Res->resState());
    if (m_HideWhenLoading || isShown) Release(m_PreRes);
    // The shown picture moves to m_PreRes with its reference, which leaves m_Res empty for the new
    // request.
    if (!m_HideWhenLoading && isShown) std::swap(m_PreRes, m_Res);
    Release(m_Res);
    if (m_Image && !m_PreRes) m_Image->SetEnabled(false);
    if (m_Url.empty()) return;

    m_Res = ResMgr::S->GetRes(m_PrefixKey + m_Url, true);
    if (!m_Res) return;
    m_Res->AddRef();
    // Listens before loading starts, so a result that comes at once isn't missed.
    m_Res->RegisteResListener(Bind<&NetImageView::OnImageLoadFinish>(this));
    // Whoever is called back may already have asked for another one.
    if (m_Res) m_Res->LoadAsync();
}

void NetImageView::OnImageLoadFinish(bool result, const Ref<IRes>& res) {
    // Comes before the result is looked at: after a failure the old picture goes as well.
    Release(m_PreRes);
    if (!m_Image) return;
    m_Image->SetEnabled(result);
    if (!result) return;
    m_Image->SetTexture(res->asset().As<Engine::Texture>());
    if (m_ShowCallback) m_ShowCallback();
}

void NetImageView::Release(Ref<IRes>& res) {
    // Emptying the field first makes a second Release do nothing, so each AddRef is met by one
    // SubRef.
    const Ref<IRes> released = std::exchange(res, {});
    if (!released) return;
    // A late result of a dropped request must not replace the newer picture.
    released->UnRegisteResListener(Bind<&NetImageView::OnImageLoadFinish>(this));
    released->SubRef();
}

} // namespace Tovin
