/*
 * Loads a picture by path and shows it in a raw image. Each new path first clears the image, then
 * releases the old resources and starts an asynchronous load. A plain texture is set once, while a
 * sprite is kept and its texture and area are set anew each frame.
 */
#include "framework/resources/async_texture.h"

#include "engine/scene/scene_object.h"
#include "framework/core/actors/mono_singleton.h"

namespace Tovin {

using Engine::Sprite;
using Engine::Texture;

static const Engine::RegisterComponent<AsyncTexture> registeredAsyncTexture;

void AsyncTexture::OnWake() {
    if (!m_RawImage) m_RawImage = Node().Get<Engine::RawImage>();
    LoadTexture(std::string(m_TexturePath));
}

void AsyncTexture::OnGone() {
    if (m_ResLoader && !MonoSingleton::isApplicationQuit()) m_ResLoader->Recycle2Cache();
}

void AsyncTexture::SetTexturePath(const std::string& path) {
    if (path != m_TexturePath) LoadTexture(path);
}

void AsyncTexture::LoadTexture(const std::string& path) {
    if (!m_RawImage) return;
    m_Sprite.Reset();
    // Cleared before the release below, so that the image no longer refers to a texture that is
    // being let go.
    m_RawImage->SetTexture({});
    if (m_AutoHide) m_RawImage->SetEnabled(false);
    if (m_ResLoader) m_ResLoader->ReleaseAllRes();
    m_TexturePath = path;
    if (path.empty()) return;
    if (!m_ResLoader) m_ResLoader = ResLoader::Allocate("AyncTexture");
    m_ResLoader->Add2Load(path, Bind<&AsyncTexture::OnTextureLoadFinish>(this));
    m_ResLoader->LoadAsync();
}

void AsyncTexture::OnTextureLoadFinish(bool result, const Ref<IRes>& res) {
    // A result that arrives after the path has changed is dropped here.
    if (!result || res->name() != m_TexturePath || !res->asset()) return;
    if (const Ref<Sprite> sprite = res->asset().As<Sprite>()) SetSprite(sprite);
    else Show(res->asset().As<Texture>());
}

void AsyncTexture::Show(const Ref<Texture>& texture) {
    m_RawImage->SetTexture(texture);
    // An earlier sprite may have left only a part of its texture selected.
    m_RawImage->SetUvRect({0, 0, 1, 1});
    m_RawImage->SetEnabled(true);
}

void AsyncTexture::SetSprite(const Ref<Sprite>& sprite) {
    if (!m_RawImage) return;
    m_Sprite = sprite;
    m_RawImage->SetTexture({});
    // Without a sprite the image goes off, whatever m_AutoHide says.
    m_RawImage->SetEnabled(static_cast<bool>(sprite));
    // Sets the picture now instead of with the next frame.
    OnFrame();
}

void AsyncTexture::OnFrame() {
    if (!m_Sprite || !m_RawImage) return;
    // Drawings move to another texture when the window's size changes.
    m_RawImage->SetTexture(const_cast<Texture*>(m_Sprite->Picture()));
    m_RawImage->SetUvRect(m_Sprite->Area());
}

} // namespace Tovin
