#pragma once

#include <cstdint>

namespace Engine {

// How many pixels one reference unit takes on the screen. Drawings and letters are rasterised for it and made
// anew when it changes.
class RasterScale {
public:
    static float Get();
    static void Set(float pixelsPerUnit);
    // Rises with each change.
    static uint32_t Version();
};

} // namespace Engine
