/*
 * Sets two graphics side by side by their preferred widths, so that the pair with its gap is
 * centred on x 0.
 */
#include "framework/ui/widgets/place/ui_center_helper.h"

#include "framework/core/scene/custom_extensions_scene.h"

namespace Tovin {

void UICenterHelper::Center(Engine::Graphic& left, Engine::Graphic& right, float gap) {
    const float leftWidth = left.PreferredWidth();
    // Widths 40 and 100 with a gap of 10 reach from -75 to 75: left goes to -55, right to -25.
    const float edge = -(leftWidth + right.PreferredWidth() + gap) / 2;
    CustomExtensions::SetLocalX(&left.Node(), edge + leftWidth / 2);
    CustomExtensions::SetLocalX(&right.Node(), edge + leftWidth + gap);
}

} // namespace Tovin
