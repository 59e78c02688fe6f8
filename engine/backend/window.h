#pragma once

#include <string>

#include "engine/base/maths.h"

namespace Engine {

// The one window the game is played in, with its OpenGL ES 3 context. Opening throws a std::runtime_error that
// says what the system refused.
class Window {
public:
    // Shrinks to fit the display, in the same shape.
    static void Open(const std::string& title, Vector2Int pixelSize, bool isResizable = true);
    // Needs no display; what is drawn can only be read back.
    static void OpenOffscreen(Vector2Int pixelSize);
    static void Close();
    static bool IsOpen();

    // Hands what happened since the last call to Input and Application. Does nothing without a window.
    static void PumpEvents();

    static Vector2Int PixelSize();
    // Shows what was drawn; waits for the display where there is one.
    static void Present();
};

} // namespace Engine
