/*
 * Defines what claiming a task can pay: nothing, or coins. The static objects at the end enter
 * each class in the registry, where TaskItem finds it by name.
 */
#include "game/data/game_data_mgr.h"
#include "game/tasks/reward_handler.h"

// The rewards that tasks can pay.
namespace Corvanta::Game {

class DefaultRewardHandler final : public RewardHandlerBase<int> {
public:
    bool NeedsValue() const override { return false; }
};

// Needs a value, so an empty amount makes Read throw and the handler is left out.
class GoldRewardHandler final : public RewardHandlerBase<int> {
public:
    void OnRewardClaimed() override { GameDataMgr::S->GetPlayerInfoData().AddCoinNum(m_Value); }
};

static const RegisterRewardHandler<DefaultRewardHandler> registeredDefaultRewardHandler;
static const RegisterRewardHandler<GoldRewardHandler> registeredGoldRewardHandler;

} // namespace Corvanta::Game
