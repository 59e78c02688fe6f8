/*
 * Checks how often interstitials may come and what is counted for it. AdsAnalysisMgr works out an
 * interval and a grade from remote values and saved habits, then keeps a gate shut until the
 * interval is over. Tests replace the instance to play a restart, so whatever must last has to
 * come back from the settings.
 */
#include "tests/ads/ads_test.h"

using namespace Tovin;
using Engine::Settings;

namespace {

class AdPacing : public AdsTest {
protected:
    // Whole seconds from now until the gate opens.
    static int SecondsUntilOpen() {
        int seconds = 0;
        for (; seconds < 1000; ++seconds) {
            Step(1, 1.0001);
            if (AdsAnalysisMgr::S->IsInterAvailable()) break;
        }
        return seconds + 1;
    }
};

} // namespace

TEST_F(AdPacing, ComputesIntervalAndGradeFromThePlayersHabits) {
    // The intervals fit 120 less 10 for each whole point: 7 * 0.5 = 3.5 counts as 3 and gives 90,
    // 7 - 1.5 = 5.5 counts as 5 and gives 70. A hundred points stop at 0, and an incomplete
    // setting leaves -1.
    const struct {
        const char* remote;
        int minutes, rewards, grade;
        int interval, newGrade;
    } cases[] = {{"show_inter_time 120#10", 0, 0, 4, 120, 4},
                 {"show_inter_time 120#10,playtime_weight 0.5", 7, 0, 0, 90, 2},
                 {"show_inter_time 120#10,playtime_weight 1,reward_weight -0.5", 7, 3, 0, 70, 4},
                 {"show_inter_time 120#10,playtime_weight 1", 100, 0, 0, 0, 10},
                 {"show_inter_time 120", 7, 0, 0, -1, 10},
                 {"playtime_weight 1", 7, 0, 0, -1, 10}};
    for (const auto& one : cases) {
        Settings::DeleteAll();
        Settings::SetInt("Play_MinTime", one.minutes);
        Settings::SetInt("Reward_Show_Count", one.rewards);
        Settings::SetInt("User_Grade", one.grade);
        SetRemote(one.remote);
        // The new instance computes at once, so the settings and the remote table have to be
        // filled before.
        AdsAnalysisMgr::ResetInstance();
        EXPECT_EQ(Settings::GetInt("Inter_Interval", -1), one.interval) << one.remote;
        EXPECT_EQ(Settings::GetInt("User_Grade"), one.newGrade) << one.remote;
    }
}

TEST_F(AdPacing, OpensASecondAfterTheInterval) {
    SetRemote("show_inter_time 5#1");
    Step();
    AdsAnalysisMgr::S.Get();
    EXPECT_EQ(SecondsUntilOpen(), 6);
    Step(1, 100);
    EXPECT_TRUE(AdsAnalysisMgr::S->IsInterAvailable());
    // An open gate stays open, even for 100 s, until a shown ad is counted.
    AdsAnalysisMgr::S->AddInterShowCount();
    Step(1, 1.1);
    EXPECT_FALSE(AdsAnalysisMgr::S->IsInterAvailable());
    // A new start puts the old one out of effect.
    AdsAnalysisMgr::S->AddInterShowCount();
    // The first wait was 1.1 s old; if it still counted, the gate would open after 5 steps.
    EXPECT_EQ(SecondsUntilOpen(), 6);
}

TEST_F(AdPacing, CountsMinutesAndVideosOverRestarts) {
    SetRemote("show_inter_time 120#10,playtime_weight 0.5");
    AdsAnalysisMgr::S.Get();
    for (int i = 0; i < 7; ++i) Step(1, 60.1);
    AdsAnalysisMgr::S->AddRewardShowCount();
    EXPECT_EQ(Settings::GetInt("Play_MinTime"), 7);
    EXPECT_EQ(Settings::GetInt("Inter_Interval"), 90);
    EXPECT_EQ(Happened(), (Texts{"User_Grade User_Grade1+day", "User_Grade User_Grade2+day"}));
    AdsAnalysisMgr::ResetInstance();
    EXPECT_EQ(AdsAnalysisMgr::S->lastVideoShowTime(), 7);
}

TEST_F(AdPacing, CountsImpressionsForGood) {
    // Fifteen and five make one report at 10 and one at 20, so the count goes on from the 15 of
    // the earlier instance.
    for (int i = 0; i < 15; ++i) AdAnalysisMgr::S->RecordAdReward("Reward0");
    AdAnalysisMgr::ResetInstance();
    for (int i = 0; i < 5; ++i) AdAnalysisMgr::S->RecordAdReward("Reward0");
    EXPECT_EQ(Happened(), (Texts{"RewardCount Reward0-10", "RewardCount Reward0-20"}));
}
