#pragma once

#include "framework/core/types.h"

namespace Corvanta::Game {

class WorldToRTrsMgr {
public:
    // Lays the rectangle, a child of a panel, over the board that is being played. Returns it.
    static Tovin::Ref<Tovin::SceneObject> GetNeedMaskAreaByGame(
        const Tovin::Ref<Tovin::SceneObject>& rectangle);
};

} // namespace Corvanta::Game
