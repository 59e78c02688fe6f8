#pragma once

#include <memory>
#include <span>

#include "framework/core/actors/singleton.h"
#include "framework/core/config/color_config.h"

namespace Corvanta::Game {

// Not used by the game yet.
class ColorGradientHelper {
public:
    // On a ramp of colours at equal distances, from 0 for the first to 1 for the last.
    static Engine::Color CalcualteColor(std::span<const Engine::Color> colors, float precent);
};

// The ramp of colours that the asset "ColorConfig" holds.
class ColorModule final : public Tovin::TSingleton<ColorModule> {
public:
    void Init();
    // Nothing where the asset is missing.
    const Tovin::ColorConfig* colorConfig() const { return m_Config.get(); }
    // White without an asset.
    Engine::Color GetColor(float precent) const;
    Engine::Color GetColorByIndex(int index) const;

protected:
    void OnSingletonInit() override;

private:
    std::unique_ptr<Tovin::ColorConfig> m_Config;
};

} // namespace Corvanta::Game
