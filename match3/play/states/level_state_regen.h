#pragma once

#include "match3/play/states/level_state.h"

namespace Match3Engine {

// Deals the colours of the free normal pieces anew, as no move is left.
class LevelStateRegen final : public LevelState {
public:
    using LevelState::LevelState;
    void Enter(Match3LevelMgr& owner) override;
    // Whatever came in between, nobody finds an invisible board.
    void Exit(Match3LevelMgr& owner) override;

private:
    Engine::RoutineHandle m_Regen;
};

} // namespace Match3Engine
