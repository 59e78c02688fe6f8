#pragma once

#include <cstdint>

namespace Engine {

// How many pixels one reference unit takes on the screen. Drawings and letters are rasterised for it and made
// anew when it changes.
class RasterScale {
public:
    static float Get();
    // Rises with each change.
    static uint32_t Version();
    // Follows the window once its size has settled: redrawing every picture for each step of a window that is
    // being pulled larger would stutter.
    static void BeginFrame();
};

} // namespace Engine
