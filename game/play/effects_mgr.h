#pragma once

#include <vector>

#include "engine/base/maths.h"
#include "framework/core/actors/singleton.h"
#include "framework/core/types.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/square_controller.h"
#include "match3/play/boost_type.h"

namespace Corvanta::Game {

// Shows boosters at work on the board.
class EffectsMgr final : public Tovin::TSingleton<EffectsMgr> {
public:
    void Init() {}
    void Update() {}

    // See Match3Engine::IGameShell.
    void PlayEffectByBoostType(const Tovin::Ref<Match3Engine::ElementItemController>& item,
                               Match3Engine::BoostType type, std::vector<Tovin::Run<>> actions);
    void PlayFreeMoveEffects(Engine::Vec3 direction, const Tovin::Ref<Match3Engine::SquareController>& cell);
};

} // namespace Corvanta::Game
