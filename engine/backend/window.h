#pragma once

#include <cstdint>
#include <string>

#include "engine/base/maths.h"

namespace Engine {

// The one window the game is played in, with its OpenGL ES 3 context. Opening throws a std::runtime_error
// that says what the system refused.
class Window {
public:
    // Fails where there is no display. Shrinks to fit the display, in the same shape.
    static void Open(const std::string& title, Vector2Int pixelSize, bool isResizable = true);
    // Needs no display; what is drawn can only be read back.
    static void OpenOffscreen(Vector2Int pixelSize);
    static void Close();
    static bool IsOpen();
    static bool IsOffscreen();
    // Changes whenever a window is opened or closed; what the graphics card held before is gone then.
    static uint32_t Epoch();

    // Hands what happened since the last call to Input and Application. Does nothing without a window.
    static void PumpEvents();

    static Vector2Int PixelSize();
    // The part of the window that the game fills, in pixels from the bottom left: all of it, unless its shape
    // is wider than 3:4 or taller than 9:21.
    struct Area {
        Vector2Int min, size;
    };
    static Area PlayArea();
    static Area PlayAreaIn(Vector2Int windowSize);
    // Shows what was drawn; waits for the display where there is one.
    static void Present();
};

} // namespace Engine
