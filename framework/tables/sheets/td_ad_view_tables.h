#pragma once

#include "framework/tables/td_table.h"

namespace Tovin {

// Neither is read by any start-up so far: ads lay themselves out and are reported by their tags.

// How the ad of an interface is laid out on the screen.
struct TDAdNativeView {
    std::string id;
    std::string layoutName;
    std::string widthType; // "Pixel", or "Ratio" of the screen
    float width = 0;
    std::string interactiveArea; // names of what can be clicked
    std::string heightType;
    float height = 0;
};
using TDAdNativeViewTable = TDTable<TDAdNativeView, "ad_native_view">;

// As which scene an ad tag is reported.
struct TDAdSceneConfig {
    std::string id, sceneId;
};
using TDAdSceneConfigTable = TDTable<TDAdSceneConfig, "ad_scene_config">;

} // namespace Tovin
