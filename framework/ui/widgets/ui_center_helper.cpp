/*
 * Centres an image and a text as one row on x 0, from their preferred widths and the gap.
 */
#include "framework/ui/widgets/ui_center_helper.h"

#include "framework/core/scene/custom_extensions_scene.h"

namespace Tovin {

void UICenterHelper::CenterImageWithText(const Ref<Engine::Image>& image, const Ref<Engine::Text>& text,
                                         float gap) {
    const float imageWidth = image->PreferredWidth();
    // Widths 30 and 60 with a gap of 10 start at -50: the image goes to -35, the text to -10.
    const float left = -(imageWidth + text->PreferredWidth() + gap) / 2;
    CustomExtensions::SetLocalX(&image->Node(), left + imageWidth / 2);
    CustomExtensions::SetLocalX(&text->Node(), left + imageWidth + gap);
}

} // namespace Tovin
