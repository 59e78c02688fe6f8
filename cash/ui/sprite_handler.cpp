/*
 * Gives an image the variant of a sprite that belongs to the player's currency, with the dollar
 * one as the fallback.
 */
#include "cash/ui/sprite_handler.h"

#include "cash/ui/cash_texts.h"
#include "engine/base/console.h"
#include "game/ui/ui_mgr_extend.h"

namespace Corvanta::Game {

void SpriteHandler::SetCountriesIcon(const Tovin::Ref<Engine::Image>& image, const std::string& spriteName,
                                     bool setNativeSize) const {
    const auto find = [&](const std::string& symbol) {
        // "lan_img_cash_small" with the symbol "$" is looked up as "lan_img_cash_small_$".
        return Tovin::UIMgrExtend::FindSpriteGlobal("CountriesAltas", spriteName + "_" + symbol);
    };
    auto sprite = find(CashTexts::Symbol());
    if (!sprite) {
        Engine::Console::Error("QXN:没找到这个key的图片:" + spriteName);
        sprite = find("$");
    }
    image->SetSprite(sprite);
    // Comes last, as the native size is that of the sprite just set.
    if (setNativeSize) image->SetNativeSize();
}

} // namespace Corvanta::Game
