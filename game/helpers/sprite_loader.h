#pragma once

#include <string>

#include "engine/ui/image.h"
#include "framework/core/actors/singleton.h"
#include "framework/resources/res_loader.h"

namespace Corvanta::Game {

// Not used by the game yet.
// Pictures by the name of their resource, whether that is a sprite or a plain texture. They stay loaded.
class SpriteLoader final : public Tovin::TSingleton<SpriteLoader> {
public:
    ~SpriteLoader() override;

    // Nothing for what is no picture.
    Tovin::Ref<Engine::Sprite> GetSpriteByName(const std::string& newSpriteName);
    void ResetImageSprite(const std::string& newSpriteName, const Tovin::Ref<Engine::Image>& image) {
        image->SetSprite(GetSpriteByName(newSpriteName));
    }

private:
    Tovin::Ref<Tovin::ResLoader> m_UILoader;
    std::map<std::string, std::unique_ptr<Engine::Sprite>> m_OfTextures;
};

} // namespace Corvanta::Game
