#pragma once

#include <vector>

#include "match3/play/states/level_state.h"

namespace Match3Engine {

// The show after the last target: every bonus piece fires, and moves that are left become more of them.
class LevelStatePrewin final : public LevelState {
public:
    using LevelState::LevelState;
    void Enter(Match3LevelMgr& owner) override;
    void Exit(Match3LevelMgr& owner) override;

    using Items = std::vector<Engine::Ref<ElementItemController>>;
    static Items GetAllBonusItems(const Match3LevelMgr& level);
    // Adds those candidates that the bomb will set off, directly or through others.
    static void GetAllBonusItemInExplosionRange(const Engine::Ref<ElementItemController>& bomb,
                                                const Items& candidates, Items& result);

private:
    Engine::RoutineHandle m_PreWinCor;
};

} // namespace Match3Engine
