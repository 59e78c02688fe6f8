/*
 * Loads pictures by name through a loader that is allocated at the first request, and wraps plain
 * textures in sprites of its own.
 */
#include "game/helpers/sprite_loader.h"

#include "framework/core/log/log.h"

namespace Corvanta::Game {

SpriteLoader::~SpriteLoader() {
    // There is no loader if no picture was ever asked for.
    if (m_UILoader) m_UILoader->Recycle2Cache();
}

Tovin::Ref<Engine::Sprite> SpriteLoader::GetSpriteByName(const std::string& newSpriteName) {
    if (!m_UILoader) {
        m_UILoader = Tovin::ResLoader::Allocate("UI_UpgradePreviewLoader");
        Tovin::Log::i("loaded init upgrade panel");
    }
    const Tovin::Ref<Engine::Object> asset = m_UILoader->LoadSync(newSpriteName);
    const auto texture = asset.As<Engine::Texture>();
    if (!texture) return asset.As<Engine::Sprite>();
    // The map owns the sprite made for a texture, so asking again for the same name gives the same
    // sprite instead of another one.
    auto& sprite = m_OfTextures[newSpriteName];
    if (!sprite) sprite = Engine::Sprite::Of(texture);
    return sprite.get();
}

} // namespace Corvanta::Game
