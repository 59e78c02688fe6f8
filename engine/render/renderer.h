#pragma once

#include <string>

#include "engine/base/maths.h"

namespace Engine {

// Draws what the cameras see. Without a window it only draws when a picture is asked for.
class Renderer {
public:
    // In pixels, the part of the window that the game fills.
    static Vec2 ScreenSize();
    // Saves the next drawn frame as PNG.
    static void SaveScreenshot(std::string file);

    // --- for the frame loop ---
    static void DrawFrame();
};

} // namespace Engine
