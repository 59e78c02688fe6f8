#pragma once

#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "framework/core/types.h"

namespace Tovin {

// Not used by the game yet.
class UICenterHelper {
public:
    // Sets a picture and the text right of it side by side, centred together on their parent's origin. The
    // picture's pivot lies in its middle, the text's at its left edge.
    static void CenterImageWithText(const Ref<Engine::Image>& image, const Ref<Engine::Text>& text,
                                    float gap) {
        Center(*image, *text, gap);
    }
    // The same with a text in the picture's place.
    static void CenterTextWithText(const Ref<Engine::Text>& textOne, const Ref<Engine::Text>& textTwo,
                                   float gap) {
        Center(*textOne, *textTwo, gap);
    }

private:
    static void Center(Engine::Graphic& left, Engine::Graphic& right, float gap);
};

} // namespace Tovin
