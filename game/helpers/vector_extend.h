#pragma once

#include <string>

#include "engine/base/maths.h"
#include "framework/core/text/formatting.h"

namespace Corvanta::Game {

// Not used by the game yet.
// Vectors as guides and sheets write them: "1.5,2,-3".
class VectorExtend {
public:
    static std::string Vector3ToString(Engine::Vec3 vec) {
        return Tovin::Format("{0},{1},{2}", vec.x, vec.y, vec.z);
    }
    static std::string Vector2ToString(Engine::Vec2 vec) { return Tovin::Format("{0},{1}", vec.x, vec.y); }
};

} // namespace Corvanta::Game
