/*
 * Hands reward texts of the form type,name,count to RewardMgr and checks what is made of them and
 * what the player receives. GetReward and ReadList only build rewards, while GetRewardList and
 * DoRewardByRewardParam also pay them out, which shows in balances compared before and after.
 */
#include "game/rewards/reward_mgr.h"

#include "tests/support/game_test.h"

using namespace Corvanta::Game;
using Match3Engine::BoostType;

class Rewards : public GameTest {
protected:
    Rewards() { StartGame(); }
    static int Count(BoostType type) {
        // An answer that was never filled in stays -1 and can't pass for an empty stock.
        int count = -1;
        GameDataMgr::S->GetPropsDbData().GetCountFromType(type, count);
        return count;
    }
    static int Coins() { return GameDataMgr::S->GetPlayerInfoData().GetCoinNum(); }
};

TEST_F(Rewards, AreReadFromTexts) {
    struct Case {
        // The type may be a number or its exact name, so "currency" makes nothing. Further fields
        // are ignored. "0,1" lacks its count but still makes a reward, without a name and with 0.
        const char *text, *name, *count; // no name: nothing is made
    };
    for (const auto& [text, name, count] : {
             Case{"2,Coin,50", "金币", "50"},
             {"Currency,Coin,50,more", "金币", "50"},
             {"2,Diamond,5", "钻石", "5"},
             {"Life,0,30", "无限生命值", "30:00"},
             {"0,1,2", "生命值", "2"},
             {"0,1", "", "0"},
             {"currency,Coin,50", nullptr, ""},
             {"5,Coin,1", nullptr, ""},
             {"Item", nullptr, ""},
             {"", nullptr, ""},
         }) {
        const RewardMgr::Reward reward = RewardMgr::GetReward(text);
        // A mismatch must end the test here, because the lines below use the reward.
        ASSERT_EQ(bool(reward), name != nullptr) << text;
        if (!reward) continue;
        EXPECT_EQ(reward->GetRewardName(), name) << text;
        EXPECT_EQ(reward->GetRewardCount(), count) << text;
    }
}

TEST_F(Rewards, AreOnlyGivenWhenAskedTo) {
    const int coins = Coins(), hammers = Count(BoostType::ExplodeArea),
              bombs = Count(BoostType::Item_SmallBomb);
    EXPECT_EQ(RewardMgr::ReadList("2,Coin,50;;1,Hammer,2").size(), 2u);
    EXPECT_EQ(Coins(), coins);

    // Four of five: the empty piece is skipped and type 5 is unknown.
    EXPECT_EQ(RewardMgr::GetRewardList("2,Coin,50;;1,Hammer,2;0,0,30;5,x,1;1,Rocket,1").size(), 4u);
    EXPECT_EQ(Coins(), coins + 50);
    EXPECT_EQ(Count(BoostType::ExplodeArea), hammers + 2);
    EXPECT_EQ(Count(BoostType::Item_SmallBomb), bombs + 1); // for one that nobody knows
    // The 30 of an endless life are minutes, stored as 1800 seconds.
    EXPECT_EQ(GameDataMgr::S->GetLifeInfoData().infiniteTime, 1800);

    for (const char* broken : {"2,Diamond,5", "2,Coin,many", "1,Hammer,", "0,1"})
        RewardMgr::DoRewardByRewardParam(broken);
    EXPECT_EQ(Coins(), coins + 50);
    EXPECT_EQ(Count(BoostType::ExplodeArea), hammers + 2);
}
