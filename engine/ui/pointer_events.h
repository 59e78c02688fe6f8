#pragma once

namespace Engine {

// Sends presses, releases, clicks and drags of this frame to the canvases.
class PointerEvents {
public:
    static void Dispatch();
};

} // namespace Engine
