#pragma once

#include <string_view>

#include "engine/flow/tweens.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "framework/core/types.h"

namespace Tovin {

// The animations that screens use again and again.
class TweenHelper {
public:
    // Reveals the text character by character, each in `speed` seconds. Without a label or a text nothing
    // starts and the tween is an ended one.
    static Engine::Tween DoText(const Ref<Engine::Text>& label, std::string_view text, float speed);
    // Only lets time pass, for OnComplete.
    static Engine::Tween DoDelay(float duration) { return Engine::Tweens::Delay(duration); }
    // Grows the image to its full size, leaves it for 2 s, shrinks it away and then hands `win` to the
    // callback. The result is the growing.
    static Engine::Tween DoSpriteScale(const Ref<Engine::Image>& image, Run<bool> callback, bool win);
    // To an even scale and back, `loop` times, -1 for ever.
    static Engine::Sequence DoScale(const Ref<SceneObject>& target, float value, float duration, int loop);
};

} // namespace Tovin
