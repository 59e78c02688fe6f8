/*
 * Reads a ramp of colours from an asset when the singleton is set up, and blends between
 * neighbouring colours on request. Without the asset both getters answer white.
 */
#include "game/ui/widgets/color_module.h"

#include <algorithm>

#include "framework/core/log/log.h"
#include "framework/resources/res_loader.h"

namespace Corvanta::Game {

using Engine::Color;
using Tovin::Log;

Color ColorGradientHelper::CalcualteColor(std::span<const Color> colors, float precent) {
    if (colors.empty()) return Color::White();
    const size_t segments = colors.size() - 1;
    // Three colours make 2 segments: 0.75 gives place 1.5, so index 1 and t 0.5, halfway from the
    // second colour to the third.
    const float place = std::max(precent, 0.0f) * static_cast<float>(segments);
    const auto index = static_cast<size_t>(place);
    // Keeps index + 1 inside the ramp. A single colour has no segments and ends here too.
    if (precent >= 1 || index >= segments) return colors.back();
    const float t = place - static_cast<float>(index);
    const Color &from = colors[index], &to = colors[index + 1];
    return {Engine::Lerp(from.r, to.r, t), Engine::Lerp(from.g, to.g, t), Engine::Lerp(from.b, to.b, t),
            Engine::Lerp(from.a, to.a, t)};
}

void ColorModule::Init() { Log::i("Init ColorModule."); }

void ColorModule::OnSingletonInit() {
    const Tovin::Ref<Tovin::ResLoader> loader = Tovin::ResLoader::Allocate("ColorModule");
    if (const auto config = loader->LoadSync("ColorConfig").As<Tovin::ColorConfig>())
        m_Config = Engine::Clone(*config);
    else Log::e("Not Find Color Config.");
    loader->Recycle2Cache();
}

Color ColorModule::GetColor(float precent) const {
    return m_Config ? ColorGradientHelper::CalcualteColor(m_Config->colors, precent) : Color::White();
}
Color ColorModule::GetColorByIndex(int index) const {
    // No clamping as in GetColor: the index must be from 0 to one less than the number of colours.
    return m_Config ? m_Config->colors.at(static_cast<size_t>(index)) : Color::White();
}

} // namespace Corvanta::Game
