#pragma once

#include <memory>
#include <string_view>
#include <vector>

#include "framework/core/actors/singleton.h"
#include "game/rewards/reward_base.h"

namespace Corvanta::Game {

// Not used by the game yet.
// Makes rewards out of the texts that sheets hold, see RewardBase. Several are joined by ";".
class RewardMgr final : public Tovin::TSingleton<RewardMgr> {
public:
    using Reward = std::unique_ptr<RewardBase>;

    // Nothing for an unknown type. The player doesn't get it yet.
    static Reward GetReward(std::string_view text);
    // That of a level's row in the sheet, else of the first level's.
    static Reward GetRewardByLevel(int level);
    static std::vector<Reward> ReadList(std::string_view text);

    // These give them to the player.
    static void DoRewardByRewardParam(std::string_view text);
    static std::vector<Reward> GetRewardList(std::string_view text);

    // The number in the second part; 0 where there is none.
    static int GetClothesRewardID(std::string_view text);
};

} // namespace Corvanta::Game
