/*
 * Loads a sprite by name through a loader of its own and puts it into the renderer when the load
 * reports success.
 */
#include "framework/resources/async_sprite_renderer.h"

#include "engine/scene/scene_object.h"

namespace Tovin {

static const Engine::RegisterComponent<AsyncSpriteRenderer> registeredAsyncSpriteRenderer;

void AsyncSpriteRenderer::OnWake() {
    if (!m_SpriteRenderer) m_SpriteRenderer = Node().Get<Engine::SpriteRenderer>();
    // A copy, as Load assigns m_SpriteName while it still reads its argument.
    Load(std::string(m_SpriteName));
}

void AsyncSpriteRenderer::OnGone() {
    if (m_Loader) m_Loader->Recycle2Cache();
}

void AsyncSpriteRenderer::Load(const std::string& spriteName) {
    if (!m_SpriteRenderer || spriteName.empty()) return;
    // The loader is kept for the next name, only its resources go.
    if (m_Loader) m_Loader->ReleaseAllRes();
    else m_Loader = ResLoader::Allocate("AsyncSpriteRenderer");
    m_SpriteName = spriteName;
    m_Loader->Add2Load(spriteName, Bind<&AsyncSpriteRenderer::OnSpriteLoadFinish>(this));
    if (m_IsAsync) m_Loader->LoadAsync();
    else m_Loader->LoadSync();
}

void AsyncSpriteRenderer::OnSpriteLoadFinish(bool result, const Ref<IRes>& res) {
    // After a failed load the renderer isn't touched.
    if (result) m_SpriteRenderer->SetSprite(res->asset().As<Engine::Sprite>());
}

} // namespace Tovin
