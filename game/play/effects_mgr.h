#pragma once

#include <vector>

#include "engine/base/maths.h"
#include "framework/core/actors/singleton.h"
#include "framework/core/types.h"
#include "framework/resources/res_loader.h"
#include "match3/board/cells/square_controller.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/play/skills/boost_type.h"

namespace Corvanta::Game {

class EffectBase;

// Shows boosters at work on the board, and answers touches that hit no piece.
class EffectsMgr final : public Tovin::TSingleton<EffectsMgr> {
public:
    void Init();
    void Update();

    // See Match3Engine::IGameShell. What the player has paid for happens even if it can't be shown.
    void PlayEffectByBoostType(const Tovin::Ref<Match3Engine::ElementItemController>& item,
                               Match3Engine::BoostType type, std::vector<Tovin::Run<>> actions);
    void PlayFreeMoveEffects(Engine::Vec3 direction, const Tovin::Ref<Match3Engine::SquareController>& cell);

private:
    static void ShowClickEffect(Engine::Vec2 screenPosition);
    // On a cell, and moving with it.
    static Tovin::Ref<EffectBase> TakeEffect(const char* pool, const Match3Engine::SquareController& cell,
                                             float depth = 0);

    Tovin::Ref<Tovin::ResLoader> m_EffectsResLoader = Tovin::ResLoader::Allocate("Effects");
};

} // namespace Corvanta::Game
