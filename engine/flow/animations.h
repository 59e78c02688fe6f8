#pragma once

namespace Engine {

// Moves all playing animations on by the frame's time.
class Animations {
public:
    static void Update();
};

} // namespace Engine
