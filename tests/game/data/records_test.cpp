/*
 * Drives the player, level, life and booster data and checks their numbers and what they tell
 * others. Fake reward and report services and a listener for three events write into one list, so
 * a test can compare the order of calls as well as their content. The fixture starts a game and
 * then empties that list. The reward service answers when a test calls the stored callback, so
 * success and failure can be played at will.
 */
#include "framework/core/events/event_system.h"
#include "game/data/inventory_db_data.h"
#include "game/game_services.h"
#include "match3/play/event_id.h"
#include "tests/support/booster_debuts.h"
#include "tests/support/game_test.h"
#include "tests/support/test_package.h"

using namespace Corvanta::Game;
using enum Match3Engine::BoostType;
using Texts = std::vector<std::string>;

namespace {

// What the game told others, in its order.
Texts told;

struct FakeRewards : ICashRewards {
    // Static, because the fake itself belongs to GameServices once installed. Holds the callback
    // of the latest mission.
    static inline Callback callback;
    void DoMission(const std::string& id, Callback onAnswer) override {
        told.push_back("mission " + id);
        callback = onAnswer;
    }
    void DoVariableMission(const std::string& id, double amount, Callback onAnswer) override {
        told.push_back("mission " + id + " " + std::to_string(static_cast<int>(amount)));
        callback = onAnswer;
    }
};
struct FakeReports : ILevelReports {
    void UpdateLevelCount(int level) override { told.push_back("count " + std::to_string(level)); }
};

class Records : public GameTest {
protected:
    Records() {
        // The list outlives a test, so it is emptied here; the second time drops what starting the
        // game told.
        told.clear();
        GameServices::Install(std::make_unique<FakeRewards>());
        GameServices::Install(std::make_unique<FakeReports>());
        for (const EventID id : {EventID::OnAddCoinNum, EventID::OnLevelSuccessed, EventID::OnLifeRefresh})
            Tovin::EventSystem::S->Register(id, Tovin::Bind<&Records::Tell>());
        StartGame();
        told.clear();
    }
    ~Records() override {
        // Puts null in place of the fakes, so they don't stay for tests that follow.
        GameServices::Install(std::unique_ptr<ICashRewards>());
        GameServices::Install(std::unique_ptr<ILevelReports>());
    }
    static void Tell(int key, Tovin::Args) { told.push_back(Engine::EnumName(static_cast<EventID>(key))); }

    // These are bound before the constructor's body runs, thus before StartGame. The manager must
    // exist by then and keep the objects in place when it loads or resets.
    PlayerInfoData& player = GameDataMgr::S->GetPlayerInfoData();
    LevelInfoData& levels = GameDataMgr::S->GetLevelInfoData();
    LifeInfoData& lives = GameDataMgr::S->GetLifeInfoData();
    PropsDbData& props = GameDataMgr::S->GetPropsDbData();
};

} // namespace

TEST_F(Records, CoinsNeverFallBelowZero) {
    player.AddCoinNum(500);
    // 500 - 700 would be -200 and is held at 0; the event goes out all the same.
    player.AddCoinNum(-700);
    EXPECT_EQ(player.coinNum, 0);
    EXPECT_EQ(told, (Texts{"OnAddCoinNum", "OnAddCoinNum"}));
    player.AddCoinNum(2'000'000'000);
    // 4,000,000,000 is too much for an int, so the sum stops at the largest one instead of
    // wrapping.
    player.AddCoinNum(2'000'000'000);
    EXPECT_EQ(player.coinNum, 2'147'483'647) << "nor does a rich player lose them all";
    GameDataMgr::S->OnReset();
    EXPECT_EQ(player.coinNum, 0);
    player.sumPlayerCash = 1234.5;
    EXPECT_EQ(player.GetSumPlayerCashString(), "1.23k");
}

TEST_F(Records, StayAtTheirLimit) {
    constexpr int kMost = std::numeric_limits<int>::max();
    player.sumDiamondNum = kMost - 1;
    player.AddDiamondNum(5);
    EXPECT_EQ(player.sumDiamondNum, kMost);
    PropsItemDb booster{kMost};
    booster.AddCount(1);
    EXPECT_EQ(booster.count, kMost);
    // What went beyond the limit isn't remembered: one less is counted from the limit itself.
    booster.AddCount(-1);
    EXPECT_EQ(booster.count, kMost - 1);
}

TEST_F(Records, CountClicksPerChapter) {
    player.UpdateMapClickData(3, 2);
    player.UpdateMapClickData(4, 1);
    // A chapter has one entry whose clicks add up, here 2 + 2. A chapter without an entry answers
    // 0.
    player.UpdateMapClickData(3, 2);
    EXPECT_EQ(player.mapClickDataList.size(), 2u);
    EXPECT_EQ(player.GetMapClickCount(3), 4);
    EXPECT_EQ(player.GetMapClickCount(5), 0);
    player.AddMapItemClickId(8);
    // A second click on an item adds no second id, and a click alone doesn't count as a reward
    // taken.
    player.AddMapItemClickId(8);
    EXPECT_TRUE(player.MapItemIsClick(8));
    EXPECT_FALSE(player.MapItemRewardIsHad(8));
    EXPECT_EQ(player.playerMapRewardData.mapItemClickHadList.size(), 1u);
}

TEST_F(Records, FirstStartIsStampedOnce) {
    const Tovin::DateTime first = Tovin::DateTime::Now();
    player.SetFirstLoginTime();
    Engine::Clock::Advance(3 * 86400);
    // This call finds a stamp and leaves it, so three whole days lie between it and now.
    player.SetFirstLoginTime();
    EXPECT_EQ((Tovin::DateTime::Now() - player.GetFirstLoginTime()) / std::chrono::days(1), 3);
    EXPECT_LT(first - player.GetFirstLoginTime(), std::chrono::seconds(1));
    // A stamp in this notation isn't read; the getter answers with the present time.
    player.firstPlayTime = "12/25/2026 6:30:05 PM";
    EXPECT_EQ(player.GetFirstLoginTime(), Tovin::DateTime::Now());
}

TEST_F(Records, PassingALevelIsReportedAndNeverWaits) {
    levels.PassLevel();
    // The reports name the passed level, 1, and currentLevel moves on to 2 before an answer has
    // come.
    EXPECT_EQ(told, (Texts{"count 1", "mission 10004 1", "OnLevelSuccessed"}));
    EXPECT_EQ(levels.currentLevel, 2);
    EXPECT_EQ(levels.m_maxLevel, 2);
    EXPECT_TRUE(levels.GetIsDataDirty());

    FakeRewards::callback({true});
    EXPECT_TRUE(Logged("QXN: 完成资产任务 10004"));
    EXPECT_FALSE(Logged("Message_NoNet"));
    // An answer changes the log but not the level; a failure also brings the Message_NoNet entry.
    FakeRewards::callback({false, 7, "no net"});
    EXPECT_TRUE(Logged("QXN: 失败资产任务 10004,  code:7  msg：no net"));
    EXPECT_TRUE(Logged("Message_NoNet"));
    EXPECT_EQ(levels.currentLevel, 2);
}

TEST_F(Records, CountStartsAndKeepBestResults) {
    for (int i = 0; i < 3; ++i) levels.UpdatePassLevelCountData(7, 1);
    EXPECT_EQ(levels.passLevelDataList.size(), 1u);
    EXPECT_EQ(levels.GetPassLevelCount(7), 3);
    EXPECT_EQ(levels.GetPassLevelCount(8), 0);

    EXPECT_EQ(levels.GetMaxLevel(), 1);
    levels.OnLevelPassed(1, 100, 3);
    // Score and stars are kept separately: 200 comes from this run, the 3 stars from the one
    // before.
    levels.OnLevelPassed(1, 200, 2);
    levels.OnLevelPassed(2, 50, 1);
    EXPECT_EQ(levels.GetLevelDataByLevelID(1)->score, 200);
    EXPECT_EQ(levels.GetLevelDataByLevelID(1)->star, 3);
    EXPECT_EQ(levels.GetMaxLevel(), 2);
    // Ids start at 1 and two levels are recorded, so 3 is the first beyond the end.
    for (const int outside : {-1, 0, 3}) EXPECT_FALSE(levels.GetLevelDataByLevelID(outside)) << outside;
}

TEST_F(Records, LivesAlwaysFillUp) {
    for (const int count : {-1, 0, 3}) {
        lives.life = 2;
        // The number given doesn't matter: from 2 lives even -1 leads to the full 5.
        lives.AddLife(count);
        EXPECT_EQ(lives.life, 5);
    }
    EXPECT_EQ(told, (Texts{"OnLifeRefresh", "OnLifeRefresh", "OnLifeRefresh"}));
    lives.life = 0;
    EXPECT_FALSE(lives.CanContinueLevel());
    lives.StartInfiniteTime(10);
    EXPECT_TRUE(lives.CanContinueLevel());
}

TEST_F(Records, UnlimitedLivesCountDown) {
    // Taking time away when none is running must not start a period.
    lives.ADDInfiniteTime(-50);
    EXPECT_FALSE(lives.isInfiniteTime);
    lives.ADDInfiniteTime(300);
    lives.StartInfiniteTime(1800);
    EXPECT_EQ(lives.infiniteTime, 300) << "a running period keeps its time";
    PassSeconds(100);
    EXPECT_NEAR(lives.infiniteTime, 200, 1);
    // About 200 less 500 falls below zero, which ends the period.
    lives.ADDInfiniteTime(-500);
    EXPECT_FALSE(lives.isInfiniteTime);
    lives.ADDInfiniteTime(5);
    PassSeconds(7);
    EXPECT_FALSE(lives.isInfiniteTime);
    lives.ADDInfiniteTime(5); // the clock let it go and takes it again
    PassSeconds(2);
    EXPECT_LT(lives.infiniteTime, 5);
}

TEST_F(Records, ALifeComesBackAfterHalfAnHour) {
    lives.life = 3;
    lives.StartRecover();
    PassSeconds(1790);
    EXPECT_EQ(lives.life, 3);
    // 1790 + 12 = 1802 seconds, just past the 1800 of half an hour. The lives then go from 3 to
    // the full 5 at once, and recovery stops.
    PassSeconds(12);
    EXPECT_EQ(lives.life, 5);
    EXPECT_FALSE(lives.isNeedRecover);
}

TEST_F(Records, BoostersUnlockByLevel) {
    EXPECT_FALSE(props.CheckPropsIsUnlock(CrossClear, DebutOf(CrossClear).level - 1));
    EXPECT_TRUE(props.CheckPropsIsUnlock(CrossClear, DebutOf(CrossClear).level));
    int unlockLevel = 0;
    // The level needed is handed back even when the answer is no.
    EXPECT_FALSE(props.CheckPropsIsUnlock(FreeMove, 1, unlockLevel));
    EXPECT_EQ(unlockLevel, DebutOf(FreeMove).level);
    EXPECT_TRUE(props.CheckPropsIsUnlock(Bomb, 1));
}

TEST_F(Records, BoostersNeedNoUnlockingWithoutGuides) {
    const TestPackage package(
        {{"assets/resources/Config/ProjectConfig.json", R"({"class": "ProjectPathConfig"})"},
         {"assets/resources/Config/AppConfig.json", R"({"class": "AppConfig"})"}});
    int unlockLevel = 0;
    // With these configs, which hold nothing but their class, the debut level of CrossClear isn't
    // applied: level 1 is enough, and 1 is handed back.
    EXPECT_TRUE(props.CheckPropsIsUnlock(CrossClear, 1, unlockLevel));
    EXPECT_EQ(unlockLevel, 1);
}

TEST_F(Records, BoostersAreTakenAndGiven) {
    int count = 0;
    EXPECT_TRUE(props.ReduceCountFromType(FreeMove, 5));
    EXPECT_TRUE(props.GetCountFromType(FreeMove, count));
    EXPECT_EQ(count, 0);
    EXPECT_TRUE(props.AddCountFromType(FreeMove, 2));
    props.propIdList.push_back({9, FreeMove, 1}); // an old fault in some saves
    // The first entry counts: 2, neither the 9 nor the sum of 11.
    EXPECT_TRUE(props.GetCountFromType(FreeMove, count));
    EXPECT_EQ(count, 2);

    // A type without an entry is a case of its own: its count reads -1, adding fails and makes no
    // entry, and even level 99 doesn't unlock it.
    std::erase_if(props.propIdList, [](const PropsItemDb& item) { return item.type == Item_BigBomb; });
    EXPECT_FALSE(props.GetCountFromType(Item_BigBomb, count));
    EXPECT_EQ(count, -1);
    EXPECT_TRUE(Logged("PropsDbData:GetCountFromType 未找到-- Item_BigBomb"));
    EXPECT_FALSE(props.AddCountFromType(Item_BigBomb, 1));
    int unlockLevel = 0;
    EXPECT_FALSE(props.CheckPropsIsUnlock(Item_BigBomb, 99, unlockLevel));
    EXPECT_EQ(unlockLevel, 1);

    // Makes the missing entry with 4; the second call finds it and changes nothing.
    EXPECT_TRUE(props.GetPropsItemAdd(Item_BigBomb, 4));
    EXPECT_FALSE(props.GetPropsItemAdd(Item_BigBomb, 9));
    EXPECT_TRUE(props.GetCountFromType(Item_BigBomb, count));
    EXPECT_EQ(count, 4);
}

TEST_F(Records, ABagForgetsWhatIsSold) {
    InventoryDbData bag;
    bag.inventoryItemIdList = {{4, 1}, {5, 2}, {4, 3}};
    // 2 - 9 is held at 0, and an item with count 0 is still listed as owned.
    bag.GetInventoryItem(5)->AddCount(-9);
    EXPECT_EQ(bag.GetInventoryItem(5)->count, 0);
    // Removes both entries of item 4, not just the first.
    bag.SellItem(4);
    EXPECT_EQ(bag.GetAllOwnItemList(), std::vector{5});
    EXPECT_FALSE(bag.GetInventoryItem(4));
}
