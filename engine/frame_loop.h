#pragma once

namespace Engine {

// The one place that fixes what happens in which order within a frame.
class FrameLoop {
public:
    static void Step();
    // Sends quit, destroys all objects and forgets them. Also what a test calls between two games.
    static void ShutDown();
};

} // namespace Engine
