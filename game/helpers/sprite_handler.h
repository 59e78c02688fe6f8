#pragma once

#include <map>
#include <string>

#include "engine/ui/image.h"
#include "framework/core/actors/singleton.h"
#include "framework/resources/res_loader.h"
#include "framework/ui/widgets/sprites_data.h"

namespace Corvanta::Game {

// Pictures out of atlases, and those that come in several variants. What was loaded once stays loaded.
class SpriteHandler final : public Tovin::TSingleton<SpriteHandler> {
public:
    // Nothing for an atlas that doesn't exist, or a sprite that isn't in it.
    Tovin::Ref<Engine::Sprite> GetSprite(const std::string& atlasName, const std::string& spriteName);
    // The variant for the player's currency, else the one for "$".
    void SetCountriesIcon(const Tovin::Ref<Engine::Image>& image, const std::string& spriteName,
                          bool setNativeSize = false);
    // The variant for the player's language, if there is one.
    Tovin::Ref<Engine::Texture> SetCountriesTexture(const std::string& spriteName);

private:
    std::map<std::string, Tovin::Ref<Tovin::SpritesData>> m_AtlasMap;
    const Tovin::Ref<Tovin::ResLoader> m_Loader = Tovin::ResLoader::Allocate("SpriteHandler");
};

} // namespace Corvanta::Game
