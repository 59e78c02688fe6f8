#pragma once

#include <string>

#include "engine/ui/image.h"
#include "framework/core/actors/singleton.h"
#include "framework/core/types.h"

namespace Corvanta::Game {

// Pictures that come in several variants.
class SpriteHandler final : public Tovin::TSingleton<SpriteHandler> {
public:
    // The variant for the player's currency, else the one for "$".
    void SetCountriesIcon(const Tovin::Ref<Engine::Image>& image, const std::string& spriteName,
                          bool setNativeSize = false) const;
};

} // namespace Corvanta::Game
