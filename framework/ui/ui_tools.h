#pragma once

#include "framework/core/types.h"

namespace Tovin {

// On an object and all its descendants, inactive ones included.
class UITools {
public:
    static void SetObjectLayer(SceneObject& root, int layer);
    // Whether what stands on their canvases can be touched.
    static void SetGraphicRaycasterState(SceneObject& root, bool state);
    static void SetCanvasState(SceneObject& root, bool state);
};

} // namespace Tovin
