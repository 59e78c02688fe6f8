#pragma once

#include <string>

#include "engine/base/maths.h"

namespace Engine {

class Camera;
class Material;
struct Pixels;

// Draws what the cameras see. Without a window it only draws when a picture is asked for.
class Renderer {
public:
    // The screen that everything is designed for, in reference units. Other screens keep its width.
    static constexpr Vec2 kReferenceSize{750, 1334};
    // In pixels, the part of the window that the game fills.
    static Vec2 ScreenSize();
    // The whole of it.
    static Vec2 WindowSize();
    // Saves the next drawn frame as PNG, with what lies beside the game.
    static void SaveScreenshot(std::string file);
    // What the screen shows, in pixels from the bottom left; parts outside it are black. Draws the frame
    // anew, so it can be asked for at any time.
    static Pixels ReadScreen(Vector2Int min, Vector2Int size);
    // What the screen takes to draw as it is now. Needs no window.
    struct Cost {
        size_t drawCalls = 0, vertices = 0, triangles = 0;
    };
    static Cost CountCost();
    static size_t CountDrawCalls() { return CountCost().drawCalls; }
    // Gets the graphics card ready for some more of the shaders, so that none holds up the frame that first
    // shows it. False once all are.
    static bool PrepareShaders();

    // For a material whose shader shows all that lies below, in its own colour and without gaps: with the
    // next frame that picture is kept, as making it takes longer than all the rest of a screen, and what it
    // hides isn't drawn. Its colour may still change; a new size of the screen makes it anew. To be ended
    // before the material is.
    static void HoldBackdrop(const Material& material, bool isHeld);

    // --- for the frame loop and cameras ---
    static void DrawFrame();
    static void DrawInto(Camera& camera);
    // Holds nothing any more.
    static void Clear();
    // Whose picture is being collected; nothing outside of drawing.
    static const Camera* DrawingCamera();
};

} // namespace Engine
