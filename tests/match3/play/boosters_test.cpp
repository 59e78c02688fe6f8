/*
 * Tests the help a player can get: skills used during a level, props chosen before it, and the
 * difficulty settings that make a level easier. Skills are armed through SkillMgr and then carried
 * out by a tap or swipe, and the tests count the events heard and the moves charged. Props go from
 * a selected list to a used list when a level starts and are paid for later through the game
 * shell. Difficulty tests mostly call OnMove with move numbers directly instead of playing, then
 * ask which help is due. Shells and services that record calls stand in for the surrounding game.
 */
#include <set>

#include "framework/core/platform/services_above.h"
#include "match3/play/difficulty_adjust_mgr.h"
#include "match3/play/skills/prop_mgr.h"
#include "match3/play/skills/skill_data.h"
#include "match3/play/skills/skill_mgr.h"
#include "tests/match3/play/play_test.h"

using namespace Match3Engine;

namespace {

// Deals a quiet board and arms a skill, so that a test has only to tap or swipe.
class SkillTest : public PlayTest {
protected:
    using enum Match3EventID;

    static Engine::Ref<SkillMgr> Skills() { return Match3EngineMgr::S->SkillMgr(); }
    void PlayWith(BoostType skill) {
        // No blue piece lies on the board, so the pieces dealt here cannot meet the target by
        // themselves.
        Play({"1213", "3121", "1312", "2131"}, R"("targets": {"blue": 1})");
        EXPECT_TRUE(Settle());
        Skills()->OnSkillSelected(skill, nullptr);
    }
};

TEST_F(SkillTest, HammerHitsTheTappedPiece) {
    PlayWith(BoostType::ExplodeArea);
    // Listening starts after the board has settled, so only what the hammer does is counted.
    Listen({OnElementDestroyed, OnSkillUsed});
    Tap({1, 1});
    EXPECT_TRUE(Settle());
    EXPECT_EQ(CountHeard(OnElementDestroyed), 1);
    EXPECT_EQ(CountHeard(OnSkillUsed), 1);
    EXPECT_FALSE(Skills()->IsUsingSkill());
    // A skill costs no move.
    EXPECT_EQ(Hand()->CurMoveCount(), 0);
}

TEST_F(SkillTest, HammerIsNotSpentWhereItHitsNothing) {
    Play({"1U13", "D121", "13t2", "2131"},
         R"("targets": {"blue": 1}, "legend": {"U": "umbrella", "D": "drink", "t": "umbrella tile"})");
    EXPECT_TRUE(Settle());
    Listen({OnSkillUsed, OnElementDestroyed});
    Skills()->OnSkillSelected(BoostType::ExplodeArea, nullptr);
    // The umbrella is at 1,0 and the drink at 0,1. Tapping either leaves the hammer armed, so the
    // same one can still be used on 2,2.
    for (const Cell spared : {Cell{1, 0}, Cell{0, 1}}) {
        Tap(spared);
        EXPECT_EQ(Skills()->CurSkillType(), BoostType::ExplodeArea);
    }
    EXPECT_TRUE(heard.empty());
    // What the umbrella stands on breaks all the same.
    Tap({2, 2});
    EXPECT_TRUE(Settle());
    EXPECT_EQ(CountHeard(OnSkillUsed), 1);
    EXPECT_EQ(CountHeard(OnElementDestroyed), 1);
}

TEST_F(SkillTest, CanBeUsedAfterTheLastMove) {
    Play({"1213", "3121", "1312", "2131"}, R"("moves": 1, "targets": {"yellow": 1})");
    EXPECT_TRUE(Settle());
    // Uses up the single move without touching the board, so nothing has been collected when the
    // count reaches 0.
    Hand()->CountMove();
    ASSERT_EQ(Hand()->LeftMoveCount(), 0);
    StepSeconds(4);
    // The verdict waits for who has it in hand, and for its blow.
    Skills()->OnSkillSelected(BoostType::ExplodeArea, nullptr);
    // Far longer than an ordinary verdict takes; only the armed skill keeps the level open.
    StepSeconds(20);
    ASSERT_TRUE(Level()->IsLevelPlaying());
    // The piece at 1,0 is a 2, a yellow one, which is just what the target asks for.
    Tap({1, 0});
    // The level may not have reached Prewin in the time given, so finished targets count as well.
    EXPECT_TRUE(PlayUntil(LevelStateID::Prewin) || Targets()->IsAllTargetFinished());
    EXPECT_FALSE(Level()->IsLevelFailed());
}

TEST_F(SkillTest, LevelIsLostOnceItIsPutAway) {
    Play({"1213", "3121", "1312", "2131"}, R"("moves": 1, "targets": {"blue": 1})");
    EXPECT_TRUE(Settle());
    Hand()->CountMove();
    Skills()->OnSkillSelected(BoostType::FreeMove, nullptr);
    StepSeconds(20);
    ASSERT_TRUE(Level()->IsLevelPlaying());
    // Putting the skill away without using it lifts the delay, and with no move left the level
    // fails.
    Skills()->OnSkillDeselected(BoostType::FreeMove);
    EXPECT_TRUE(PlayUntil(LevelStateID::Failed));
}

TEST_F(SkillTest, IsPutAwayWhenTheLevelIsDecided) {
    Listen({OnDeselectSkill});
    for (const auto decision : {LevelStateID::Failed, LevelStateID::Prewin}) {
        PlayWith(BoostType::CrossClear);
        // Drops what dealing the board may have told, so the size checked below counts only the
        // decision's own event.
        heard.clear();
        Level()->SetGameState(decision);
        EXPECT_FALSE(Skills()->IsUsingSkill());
        EXPECT_EQ(heard.size(), 1u);
        Leave();
    }
}

TEST_F(SkillTest, ScissorsCutRowAndColumn) {
    PlayWith(BoostType::CrossClear);
    Listen({OnElementDestroyed});
    Tap({0, 0});
    EXPECT_TRUE(Settle());
    // Four in the row and four in the column, with the tapped corner counted once: 4 + 4 - 1 = 7.
    EXPECT_EQ(CountHeard(OnElementDestroyed), 7);
}

TEST_F(SkillTest, FreeMoveStandsWithoutAMatchAndCostsNothing) {
    PlayWith(BoostType::FreeMove);
    const Item moved = ItemAt({0, 0});
    // Row 0 becomes 2113 and no line forms in the columns either. An ordinary swap would come
    // back; this one must stay.
    Swipe({0, 0}, {1, 0});
    EXPECT_TRUE(Settle());
    EXPECT_EQ(ItemAt({1, 0}), moved);
    EXPECT_EQ(Hand()->CurMoveCount(), 0);
    EXPECT_FALSE(Skills()->IsUsingSkill());
}

TEST_F(SkillTest, AnotherTakesTheArmedOnesPlace) {
    PlayWith(BoostType::CrossClear);
    std::vector<std::pair<int, BoostType>> told;
    for (const auto event : {OnSelectSkill, OnDeselectSkill}) {
        // The key says which event came, so one list shows the order of both: the old skill is put
        // away before the new one is announced.
        Tovin::EventSystem::S->Register(
            event, [&](int key, Tovin::Args args) { told.emplace_back(key, args.Get<BoostType>(0)); });
    }
    Skills()->OnSkillSelected(BoostType::ExplodeArea, nullptr);
    Skills()->OnSkillUsed(BoostType::ExplodeArea); // else the level's end puts it away
    EXPECT_EQ(told, (std::vector<std::pair<int, BoostType>>{{int(OnDeselectSkill), BoostType::CrossClear},
                                                            {int(OnSelectSkill), BoostType::ExplodeArea}}));
}

TEST_F(SkillTest, TellsHowOftenItWasUsed) {
    // Writes down the use count from each report named UseInnerItem and ignores other events. It
    // only refers to the list, which must therefore outlive it.
    struct Analysis : Tovin::IDataAnalysis {
        std::vector<int>& counts;
        explicit Analysis(std::vector<int>& c) : counts(c) {}
        void CustomEvent(const std::string&, const std::string&) override {}
        void CustomEventDic(const std::string& event,
                            const std::map<std::string, Tovin::Arg>& values) override {
            if (event == "UseInnerItem") counts.push_back(values.at("UseCount").Get<int>());
        }
    };
    std::vector<int> counts;
    Tovin::ServicesAbove::Install(std::make_unique<Analysis>(counts));
    PlayWith(BoostType::ExplodeArea);
    Skills()->OnSkillUsed(BoostType::ExplodeArea);
    Skills()->OnSkillUsed(BoostType::ExplodeArea);
    // The count runs on within the level instead of reporting 1 each time.
    EXPECT_EQ(counts, (std::vector<int>{1, 2}));
    // Takes the recorder out again before the list it refers to goes out of scope.
    Tovin::ServicesAbove::Install(std::unique_ptr<Tovin::IDataAnalysis>());
}

TEST(SkillData, CountsNeverGoBelowNothing) {
    SkillData data;
    data.OnSkillBought(SkillType::FreeMove, 5);
    EXPECT_EQ(data.GetSkillCount(SkillType::FreeMove), 1);
    data.OnSkillBought(SkillType::FreeMove, 2);
    // Taking nine ends at 0 and not at a negative count.
    data.OnSkillUsed(SkillType::FreeMove, 9);
    EXPECT_EQ(data.GetSkillCount(SkillType::FreeMove), 0);
}

// --- props ---

class PropTest : public PlayTest {
protected:
    // Records which props were paid for and leaves out the amount.
    struct Shell : IGameShell {
        std::vector<BoostType> spent;
        void ReduceCountFromType(BoostType type, int) override { spent.push_back(type); }
    };
    // The member is initialised before the constructor body runs, although it is declared below,
    // so the shell is ready to be installed.
    PropTest() { GameShell::Install(shell); }
    const std::shared_ptr<Shell> shell = std::make_shared<Shell>();
};

TEST_F(PropTest, AreOnlyPaidForOnce) {
    // Choosing the umbrella twice still gives one entry: the used list holds two props, not three.
    PropMgr::S->OnPropSelected(BoostType::Item_Umbrella);
    PropMgr::S->OnPropSelected(BoostType::Item_Umbrella);
    PropMgr::S->OnPropSelected(BoostType::Item_BigBomb);
    Play({"1213", "3121", "1312", "2131"});
    EXPECT_TRUE(PropMgr::S->SelectedPropList().empty());
    EXPECT_EQ(PropMgr::S->LevelUsedPropList().size(), 2u);
    PropMgr::S->SpendLevelUsedProp();
    // Spending again must not charge again, so the shell has still heard of two props.
    PropMgr::S->SpendLevelUsedProp();
    EXPECT_EQ(shell->spent, (std::vector<BoostType>{BoostType::Item_Umbrella, BoostType::Item_BigBomb}));
}

TEST_F(PropTest, LeaveWhatALessonNeeds) {
    PropMgr::S->OnPropSelected(BoostType::Item_BigBomb);
    // These pairs are row first, unlike Cell. Nine masked cells and the two of the forced swipe
    // cover 11 of the 12, which leaves only the last cell of the last row for the big bomb. It
    // shows as B in the result.
    Play({"1213", "3121", "1312"}, R"("tutorial": {"isOpenTutorialData": true, "dataList": [{
        "MaskItemIndex": [[0, 0], [0, 1], [0, 2], [0, 3], [1, 0], [1, 1], [1, 2], [1, 3], [2, 0]],
        "ForceSlipeHandMovePos": [[2, 1], [2, 2]]}]})");
    StepSeconds(1);
    EXPECT_EQ(Pieces(), (std::vector<std::string>{"1213", "3121", "131B"}));
}

TEST_F(PropTest, CostNothingInALevelThatWasLeftBeforeItsFirstMove) {
    PropMgr::S->OnPropSelected(BoostType::Item_Umbrella);
    Play({"1213", "3121", "1312", "2131"});
    // Leaving without a move drops the used prop, so the next level has nothing to pay for.
    Leave();
    Play({"1213", "3121", "1312", "2131"});
    PropMgr::S->SpendLevelUsedProp();
    EXPECT_TRUE(shell->spent.empty());
}

// --- help ---

class DifficultyTest : public PlayTest {
protected:
    static Engine::Ref<DifficultyAdjustMgr> Help() { return Match3EngineMgr::S->DifficultyAdujstMgr(); }
    // The master switch is followed by a comma, so settings must hold at least one key with its
    // value.
    void PlayWith(const std::string& settings) {
        Play({"123", "231", "312"}, R"("difficulty": {"isDifficultyAdjustEnabled": true, )" + settings + "}");
    }
};

TEST_F(DifficultyTest, BombIsDueUntilTheNextMove) {
    PlayWith(R"("isSpawnBombStrategyEnabled": true,
                "spawnBombStrategy": {"triggerInterval": 5, "maxCountPerLevel": 2, "bombTypeList": ["Item_SmallBomb"]})");
    std::string due;
    for (int move = 1; move <= 20; ++move) {
        Help()->OnMove(move);
        due += Help()->ShouldSpawnBomb() ? 'x' : '.';
        // The one after move 5 finds no way in.
        if (move > 5 && Help()->ShouldSpawnBomb()) Help()->TriggerSpawnBomb();
    }
    EXPECT_EQ(due, "....x....x....x.....");
    EXPECT_EQ(Help()->GetBombType(), ElementSubType::Item_SmallBomb);
}

TEST_F(DifficultyTest, RunOfOneColorEndsWithItsLastPieceOrTheNextMove) {
    PlayWith(R"("isSpawnSameColorItemStrategyEnabled": true,
                "spawnSameColorItemStrategy": {"triggerInterval": 1, "maxCountPerLevel": 2, "maxItemCountWithSameColor": 3})");
    Help()->OnMove(1);
    ASSERT_TRUE(Help()->ShouldSpawnSameColorItem());
    for (int i = 0; i < 3; ++i) {
        EXPECT_NE(Help()->ItemColor(), -1);
        Help()->TriggerSpawnSameColorItem();
    }
    // The three pieces allowed for one run have come, so it ends within the same move.
    EXPECT_FALSE(Help()->ShouldSpawnSameColorItem());
    Help()->OnMove(2);
    EXPECT_TRUE(Help()->ShouldSpawnSameColorItem());
    Help()->OnMove(3);
    // The second run gave no piece, yet it counts towards the limit of two, so move 3 starts no
    // other.
    EXPECT_FALSE(Help()->ShouldSpawnSameColorItem());
    // The colour is -1 while no run is under way.
    EXPECT_EQ(Help()->ItemColor(), -1);
}

TEST_F(DifficultyTest, HelpsWithTheLevelsOwnColors) {
    Play({"235", "352", "523"}, R"("colors": [2, 3, 5], "difficulty": {"isDifficultyAdjustEnabled": true,
        "isSpawnSameColorItemStrategyEnabled": true, "spawnSameColorItemStrategy": {"maxCountPerLevel": 50}})");
    std::set<int> colors;
    for (int move = 1; move <= 50; ++move) {
        Help()->OnMove(move);
        colors.insert(Help()->ItemColor());
    }
    // Also proves that a run is under way after each of the fifty moves, since a single -1 would
    // spoil the set.
    EXPECT_EQ(colors, (std::set{2, 3, 5}));
}

TEST_F(DifficultyTest, HelpsOnlyWhoHasTriedInVain) {
    struct Shell : IGameShell {
        int GetPassLevelCount(int) const override { return tries; }
        int tries = 0;
    };
    const auto shell = std::make_shared<Shell>();
    GameShell::Install(shell);
    PlayWith(R"("triesBefore": 2, "isReduceUmbrellaNeedPowerStrategyEnabled": true,
                "reduceUmbrellaNeedPowerStrategy": {"reducePowerValue": 3})");
    // Help needs more than two tries: 2 still gives 0 and 3 gives the full value. The value does
    // not grow with further tries, as 9 shows. The shell changes without a new level, so the
    // number is asked for again on each call.
    for (const auto& [tries, help] : {std::pair(1, 0), {2, 0}, {3, 3}, {9, 3}}) {
        shell->tries = tries;
        EXPECT_EQ(Help()->GetUmbrellaPowerReduceValue(), help) << tries;
    }
}

TEST_F(DifficultyTest, NothingHelpsWithoutTheMasterSwitch) {
    // Both strategies are switched on by themselves, but isDifficultyAdjustEnabled is left out.
    Play({"123", "231", "312"}, R"("difficulty": {
        "isReduceUmbrellaNeedPowerStrategyEnabled": true, "isTriggerDoubleUmbrellaStrategyEnabled": true,
        "reduceUmbrellaNeedPowerStrategy": {"reducePowerValue": 3}, "triggerDoubleUmbrellaStrategy": {"maxCountPerLevel": 1}})");
    EXPECT_EQ(Help()->GetUmbrellaPowerReduceValue(), 0);
    EXPECT_FALSE(Help()->ShouldTriggerDoubleUmbrella());
}

} // namespace
