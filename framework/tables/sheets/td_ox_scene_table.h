#pragma once

#include "framework/tables/td_table.h"

namespace Tovin {

// The scenes of the cash-reward service.
struct TDOxScene {
    std::string key, name;
    std::string oXSceneType;   // "FloatScene", "DialogScene" or "NativeScene"
    int width = 0, height = 0; // of a float scene
    std::string iDAndroid, iDIos;
};
using TDOxSceneTable = TDTable<TDOxScene, "ox_scene">;

} // namespace Tovin
