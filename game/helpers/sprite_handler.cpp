/*
 * Loads atlases and textures through one loader of its own. Variants are told apart by the end of
 * the name, after an underscore: the currency symbol for icons, the language prefix for textures.
 */
#include "game/helpers/sprite_handler.h"

#include "engine/base/console.h"
#include "framework/core/log/log.h"
#include "framework/core/text/i18_mgr.h"
#include "game/game_services.h"

namespace Corvanta::Game {

using Engine::Sprite;
using Tovin::Ref;

Ref<Sprite> SpriteHandler::GetSprite(const std::string& atlasName, const std::string& spriteName) {
    // A new name gets an empty entry here. A failed load leaves it empty, so the next call for
    // that atlas tries again.
    Ref<Tovin::SpritesData>& atlas = m_AtlasMap[atlasName];
    if (!atlas) atlas = m_Loader->LoadSync(atlasName).As<Tovin::SpritesData>();
    if (atlas) return atlas->Find(spriteName);
    Tovin::Log::e("Not Find Atlas:{0}", atlasName);
    return {};
}

void SpriteHandler::SetCountriesIcon(const Ref<Engine::Image>& image, const std::string& spriteName,
                                     bool setNativeSize) {
    constexpr const char* kAtlas = "CountriesAltas";
    Ref<Sprite> sprite = GetSprite(kAtlas, spriteName + "_" + GameServices::CurrencySymbol());
    if (!sprite) {
        Engine::Console::Error("QXN:没找到这个key的图片:" + spriteName);
        // Where this one is missing too, the image is handed an empty sprite.
        sprite = GetSprite(kAtlas, spriteName + "_$");
    }
    image->SetSprite(sprite);
    if (setNativeSize) image->SetNativeSize();
}

Ref<Engine::Texture> SpriteHandler::SetCountriesTexture(const std::string& spriteName) {
    return m_Loader->LoadSync(spriteName + "_" + Tovin::I18Mgr::S->langugePrefix()).As<Engine::Texture>();
}

} // namespace Corvanta::Game
