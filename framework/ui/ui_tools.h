#pragma once

#include "framework/core/types.h"

namespace Tovin {

class UITools {
public:
    // On the object and all its descendants, inactive ones too.
    static void SetObjectLayer(SceneObject& root, int layer);
};

} // namespace Tovin
