/*
 * Feeds small task tables to MainTaskMgr and follows tasks from open, through finished by a game
 * event, to paid once. A table must be read before Init, which builds the open list from it.
 * Events then mark tasks as finished, and ClaimReward pays a finished one and takes it off the
 * list. Open() writes that list as a text in which + marks the finished tasks.
 */
#include "game/tasks/main_task_mgr.h"

#include "framework/core/events/event_system.h"
#include "framework/tables/sheets/td_main_task_table.h"
#include "tests/support/game_test.h"

using namespace Corvanta::Game;
using Tovin::EventSystem;
using Tovin::TDMainTaskTable;

namespace {

// Claiming in here changes the task list while the manager is still telling its observers. Only
// successful claims add to paid.
class Observer final : public Tovin::Object, public IMainTaskObserver {
public:
    // Claims within the call that tells of the end, as a screen may.
    void OnTaskStateChanged(TaskItem& task) override { paid += MainTaskMgr::S->ClaimReward(task.JobId()); }
    int paid = 0;
};

class MainTaskMgrTest : public GameTest {
protected:
    // A bar separates several conditions, values, rewards or events within one task. Task 2 pays 5
    // + 6, and its sum with task 1 is the 41 seen below.
    MainTaskMgrTest() {
        Read(
            "1\t\tDefaultCondition\t1\tGold\t30\tOnLevelSuccessed\n"
            "2\t\tDefaultCondition|DefaultCondition\t1|2\tGold|Gold\t5|6\tOnLevelFailed|OnLevelSuccessed\n"
            "3\t\tFacilityLevel\t3_5\tGold\t99\tOnLevelSuccessed\n"
            "4\t\tDefaultCondition\t1\tGold\t40\tOnAddDiamondNum\n");
        StartGame();
        MainTaskMgr::S->Init();
    }
    static void Read(const std::string& rows) {
        TDMainTaskTable::Parse(
            "ID\t\t\t\t\t\t\n\t\t\t\t\t\t\nTaskID\tTaskDescription\tConditionType\tConditionValue\tRewardType"
            "\t"
            "RewardValue\tTaskEvent\n" +
            rows);
    }
    static std::string Open() {
        std::string ids;
        for (const auto& task : MainTaskMgr::S->CurTaskList()) {
            ids += std::to_string(task->JobId()) + (task->IsFinished() ? "+ " : " ");
        }
        return ids;
    }
    static int Coins() { return GameDataMgr::S->GetPlayerInfoData().GetCoinNum(); }
    static void Send(EventID event) { EventSystem::S->Send(event); }
};

TEST_F(MainTaskMgrTest, PaysEachTaskOnceAlsoAfterARestart) {
    // Three tasks are open at a time; the fourth moves up once one has been paid.
    EXPECT_EQ(Open(), "1 2 3 ");
    EXPECT_FALSE(MainTaskMgr::S->ClaimReward(1)) << "it isn't finished";
    // Task 2 also lists OnLevelFailed, but one of its events is enough.
    Send(EventID::OnLevelSuccessed);
    EXPECT_EQ(Open(), "1+ 2+ 3 ");
    EXPECT_TRUE(MainTaskMgr::S->ClaimReward(1));
    EXPECT_FALSE(MainTaskMgr::S->ClaimReward(1));
    EXPECT_EQ(Coins(), 30);

    // Saved with task 1 paid and task 2 finished but unpaid. After the restart the first must not
    // return and the second must still be payable.
    GameDataMgr::S->Save();
    KillAndRestart();
    MainTaskMgr::S->Init();
    EXPECT_EQ(Open(), "2+ 3 4 ");
    EXPECT_TRUE(MainTaskMgr::S->ClaimReward(2));
    EXPECT_EQ(Coins(), 41);
}

TEST_F(MainTaskMgrTest, EachTypeHasItsOwnValueEvenIfItNeedsNone) {
    // Types and values are paired by position, so an empty place counts. In task 2 the values 5||6
    // give Default nothing and the two Golds 5 and 6, 11 in all; without the gap the 6 would go to
    // Default. In task 3 Gold itself has no value, which is logged but doesn't keep the task from
    // finishing.
    Read(
        "1\t\tDefaultCondition|FacilityLevel\t|3_5\tDefault|Gold\t|30\tOnLevelSuccessed\n"
        "2\t\tDefaultCondition\t\tGold|Default|Gold\t5||6\tOnLevelSuccessed\n"
        "3\t\tDefaultCondition\t\tDefault|Gold\t\tOnLevelSuccessed\n");
    Tovin::Singletons::Reset();
    MainTaskMgr::S->Init();
    EXPECT_TRUE(Logged("Corvanta.Game.GoldRewardHandler: '' is no number")) << "it does need one";
    Send(EventID::OnLevelSuccessed);
    EXPECT_EQ(Open(), "1 2+ 3+ ");
    EXPECT_TRUE(MainTaskMgr::S->ClaimReward(2));
    EXPECT_EQ(Coins(), 11);
}

TEST_F(MainTaskMgrTest, ObserversMayClaimAtOnce) {
    Observer first, second;
    MainTaskMgr::S->AddMainTaskObserver(&first);
    MainTaskMgr::S->AddMainTaskObserver(&second);
    Send(EventID::OnLevelSuccessed);
    // Both observers try to claim the two finished tasks, and each task pays once. Just the sum is
    // checked, so it doesn't matter who came first.
    EXPECT_EQ(first.paid + second.paid, 2);
    EXPECT_EQ(Coins(), 41);
}

TEST_F(MainTaskMgrTest, AFaultyRowNeitherFinishesNorPays) {
    // An unknown condition holds task 1 back although its other one is met, and a value that is no
    // number holds back task 2. Task 3 has its faults in the reward and in one event, so the event
    // that is known still finishes it.
    Read(
        "1\t\tNobody|DefaultCondition\t1|1\tGold\t30\tOnLevelSuccessed\n"
        "2\t\tDefaultCondition\tmany\tGold\t30\tOnLevelSuccessed\n"
        "3\t\tDefaultCondition\t1\tSilver\t30\tOnLevelSuccessed|NoSuchEvent\n");
    MainTaskMgr::S->Init();
    Send(EventID::OnLevelSuccessed);
    EXPECT_EQ(Open(), "1 2 3+ ");
    EXPECT_TRUE(Logged("ParseTaskConditions but class not found: Corvanta.Game.NobodyChecker"));
    EXPECT_TRUE(Logged("ParseRewards but class not found: Corvanta.Game.SilverRewardHandler"));
}

TEST_F(MainTaskMgrTest, TellsHowFarAFacilityTaskIs) {
    // The third open task is number 3. Of its value 3_5, the 5 is the target.
    const auto& task = MainTaskMgr::S->CurTaskList().at(2);
    EXPECT_EQ(task->GetCurValue() + " of " + task->GetTargetValue(), "0 of 5");
    EXPECT_EQ(task->GetProgressPercent(), 0);
}

} // namespace
