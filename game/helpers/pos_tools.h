#pragma once

#include "framework/core/actors/singleton.h"
#include "match3/board/ui_pos_util.h"

namespace Corvanta::Game {

// Not used by the game yet.
// Where on a canvas something of the world is seen.
class PosTools final : public Tovin::TSingleton<PosTools> {
public:
    Engine::Vec2 ConvertWorldToUIPos(Engine::Vec3 worldPos, const Tovin::Ref<Engine::Canvas>& canvas) const {
        return Match3Engine::UIPosUtil::GetWorldToUIPosition(canvas, worldPos);
    }
};

} // namespace Corvanta::Game
