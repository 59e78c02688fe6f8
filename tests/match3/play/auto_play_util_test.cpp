/*
 * Checks the search for possible moves, and the hint that picks one of them, on small boards
 * written as rows of characters. A test deals a board with Play, asks AutoPlayUtil for moves or
 * lets Match3MoveTipMgr wait and choose, and compares the answer with moves worked out by hand.
 * Cells are written x first, with row 0 at the top. Where a test plays several boards, Leave ends
 * one level before the next is dealt. Some hint tests also let game time pass, because the hint
 * depends on how long the board has been left alone.
 */
#include "match3/play/autoplay/auto_play_util.h"
#include "engine/scene/scene_object.h"

#include "framework/resources/res_mgr.h"
#include "framework/ui/ui_mgr.h"
#include "match3/destruction/explosion_type.h"
#include "match3/play/match3_move_tip_mgr.h"
#include "tests/match3/play/play_test.h"

using namespace Match3Engine;
using enum ElementSubType;

namespace {

// Turns moves into short texts, so that a failed comparison shows both lists in readable form.
class MoveFinderTest : public PlayTest {
protected:
    // The form is x,y>x,y, from the piece that moves to the square it goes to. A bomb tapped in
    // place has the same cell on both sides, as in 0,0>0,0.
    static std::string Describe(const AutoPlayCombine& move) {
        const Cell from = move.nextSwitchingItem->GetCoord(), to = move.nextSwitchedItemSquare->GetCoord();
        return std::to_string(from.x) + "," + std::to_string(from.y) + ">" + std::to_string(to.x) + "," +
               std::to_string(to.y);
    }
    // Keeps the order of the search, so comparing with a list checks the order as well as the
    // moves.
    static std::vector<std::string> Describe(const AutoPlayUtil::Combines& moves) {
        std::vector<std::string> all;
        for (const AutoPlayCombine& move : moves) all.push_back(Describe(move));
        return all;
    }
    // Holds a bare key and its value without outer braces, so a test can append more settings
    // after a comma, as FencesBarTheWay does.
    static constexpr const char* kLegend =
        R"("legend": {"U": "umbrella", "b": "small-bomb", "h": "horizontal", "i": "red ice", "p": "red paper-box", "B": "small-bomb ice"})";
};

using Moves = std::vector<std::string>;

TEST_F(MoveFinderTest, FindsLinesAndTheWayThere) {
    // The 2 above completes the line below it, from its left end.
    Play({"2131", "3224", "4313"});
    const auto moves = AutoPlayUtil::GetPossibleMatch3Combines();
    ASSERT_EQ(Describe(moves), (Moves{"0,0>0,1"}));
    // Rows count downwards while world y grows upwards, so one row down is -1.
    EXPECT_EQ(moves[0].switchDir, Engine::Vec3(0, -1, 0));
    EXPECT_EQ(moves[0].matchColor, 2);
    EXPECT_EQ(moves[0].combineResult, CombineResult::MatchClear);
    EXPECT_EQ(moves[0].combineItems.size(), 3u);
}

TEST_F(MoveFinderTest, KnowsWhatShapesMake) {
    struct Case {
        std::vector<std::string> board;
        const char* move;
        ElementSubType bonus;
    };
    // In the second case the 1 at 2,0 drops into 11211 and makes five in a row, which gives a big
    // bomb. Four in a row give a vertical striped piece, four in a column a horizontal one. The
    // fifth case makes only three, so no bonus is listed. The last two complete a block of two by
    // two, such as 1,0, 2,0, 1,1 and 2,1, which gives a small bomb.
    const Case cases[]{
        {{"34143", "43434", "11211", "34343"}, "2,0>2,1", None}, // too far: stays out
        {{"34143", "11211", "43434"}, "2,0>2,1", Item_BigBomb},
        {{"3414", "1121", "4343"}, "2,0>2,1", Item_VerticalStriped},
        {{"414", "314", "231", "314"}, "2,2>1,2", Item_HorizontalStriped},
        {{"343", "413", "121", "343"}, "", None},
        {{"3114", "4123", "3411"}, "2,2>2,1", Item_SmallBomb},
        {{"1134", "1213", "3441"}, "2,1>1,1", Item_SmallBomb},
    };
    for (const Case& test : cases) {
        Play(test.board);
        const auto moves = AutoPlayUtil::GetPossibleBonusCombines();
        if (test.bonus == None) {
            EXPECT_TRUE(moves.empty()) << test.board[0];
        } else {
            // Must stop the test here, since moves[0] is read next.
            ASSERT_FALSE(moves.empty()) << test.board[0];
            EXPECT_EQ(Describe(moves[0]), test.move);
            EXPECT_EQ(moves[0].bonusType, test.bonus);
        }
        Leave();
    }
}

TEST_F(MoveFinderTest, IceHoldsAPieceButLetsItMatch) {
    Play({"2131", "3224", "4313"}, R"("legend": {"3": "green ice"})");
    EXPECT_EQ(AutoPlayUtil::GetPossibleMatch3Combines().size(), 0u); // the 3 in the way is held
    Leave();
    // The iced 2 sits at 1,1 and need not move itself: the 2 from 0,0 comes to it. A paper box in
    // the same cell, further down, does not match.
    Play({"2131", "3i24", "4313"}, R"("legend": {"i": "yellow ice"})");
    EXPECT_EQ(Describe(AutoPlayUtil::GetPossibleMatch3Combines()), (Moves{"0,0>0,1"}));
    Leave();
    Play({"2131", "3p24", "4313"}, R"("legend": {"p": "yellow paper-box"})");
    EXPECT_TRUE(AutoPlayUtil::GetPossibleMatch3Combines().empty());
}

TEST_F(MoveFinderTest, FencesBarTheWay) {
    Play({"2131", "3224", "4313"}, R"("fences": {"below": [[0, 0]]})");
    EXPECT_TRUE(AutoPlayUtil::GetPossibleMatch3Combines().empty());
    Leave();
    // The fence stands between the two bombs, so they cannot be swapped into each other, yet both
    // can still fire where they are.
    Play({"bh"}, std::string(kLegend) + R"(, "fences": {"right": [[0, 0]]})");
    EXPECT_TRUE(AutoPlayUtil::GetPossibleTwoBombCombines().empty());
    EXPECT_EQ(AutoPlayUtil::GetPossibleOneBombCombines().size(), 2u) << "to be tapped";
}

TEST_F(MoveFinderTest, UmbrellasAndBombs) {
    Play({"UU", "34"}, kLegend);
    auto moves = AutoPlayUtil::GetUmbrellasCombines();
    // Grouped by the umbrella that is moved into, first the one at 0,0, then the one at 1,0. For
    // each, the piece below comes before the other umbrella.
    ASSERT_EQ(Describe(moves), (Moves{"0,1>0,0", "1,0>0,0", "1,1>1,0", "0,0>1,0"}));
    EXPECT_EQ(moves[1].explosionType, ExplosionType::ClearAll);
    EXPECT_EQ(moves[0].combineResult, CombineResult::UmbrellaClear);
    // The 3 at 0,1 moves up into the umbrella, so 3 is the colour to be cleared.
    EXPECT_EQ(moves[0].matchColor, 3);
    Leave();

    Play({"bh", "34"}, kLegend);
    EXPECT_EQ(Describe(AutoPlayUtil::GetPossibleTwoBombCombines()), (Moves{"1,0>0,0", "0,0>1,0"}));
    moves = AutoPlayUtil::GetPossibleOneBombCombines();
    EXPECT_EQ(Describe(moves), (Moves{"0,0>0,0", "0,1>0,0", "1,0>1,0", "1,1>1,0"}));
    // A tap moves nothing, hence no direction.
    EXPECT_EQ(moves[0].switchDir, Engine::Vec3(0));
    EXPECT_EQ(moves[0].explosionType, ExplosionType::Small);
    Leave();

    Play({"bB", "34"}, kLegend);
    EXPECT_TRUE(AutoPlayUtil::GetPossibleTwoBombCombines().empty());
    // The bomb under ice can be neither swapped nor tapped, so only the moves of the free one at
    // 0,0 remain.
    EXPECT_EQ(Describe(AutoPlayUtil::GetPossibleOneBombCombines()), (Moves{"0,0>0,0", "0,1>0,0"}));
}

// --- the hint ---

class HintTest : public MoveFinderTest {
protected:
    static Engine::Ref<Match3MoveTipMgr> Hints() { return Match3EngineMgr::S->Match3MoveTipMgr(); }
};

TEST_F(HintTest, PrefersWhatDoesMost) {
    // The match of three 2s is open on all three boards, so each result shows what outranks it:
    // two umbrellas do, two bombs side by side do, a single bomb does not.
    Play({"2131", "3224", "43UU"}, kLegend);
    EXPECT_EQ(Match3MoveTipMgr::GetNextCombine()->explosionType, ExplosionType::ClearAll);
    Leave();
    Play({"2131", "3224", "43bh"}, kLegend);
    EXPECT_EQ(Match3MoveTipMgr::GetNextCombine()->combineResult, CombineResult::TriggerExplosion);
    Leave();
    Play({"2131", "3224", "431b"}, kLegend);
    EXPECT_EQ(Match3MoveTipMgr::GetNextCombine()->combineResult, CombineResult::MatchClear);
}

TEST_F(HintTest, ComesAfterThreeSecondsAndGoesWithATouch) {
    Play({"2131", "3224", "4313"});
    ASSERT_TRUE(Settle());
    Hints()->StartTip();
    // Together with the next step this makes 3.3 seconds, so the two checks lie on either side of
    // the three second limit.
    StepSeconds(2.8);
    EXPECT_FALSE(Hints()->IsShowingTip());
    StepSeconds(0.5);
    EXPECT_TRUE(Hints()->IsShowingTip());
    StepSeconds(0.2);
    // Keeps hold of the node itself, so that the same view can be checked again after the touch.
    const auto view = Engine::Ref<Engine::SceneObject>(&ItemAt({0, 0})->GetElementView()->Node());
    EXPECT_GT(view->LocalScale().x, 1);
    Press({3, 2});
    EXPECT_FALSE(Hints()->IsShowingTip());
    EXPECT_EQ(view->LocalScale(), Engine::Vec3(1));
    // Whoever rests a finger on the board is thinking.
    StepSeconds(5);
    EXPECT_FALSE(Hints()->IsShowingTip());
}

// The bot touches nothing. Else it would stand still, and nobody would deal anew.
TEST_F(HintTest, DoesNotStayWhenItsMoveIsGone) {
    // The only line comes from moving the last 1 one cell to the left. Turning that piece into a
    // drink takes the move away while the hint shows it, and the level must then deal anew.
    Play({"1121"});
    ASSERT_TRUE(Settle());
    Hints()->StartTip();
    StepSeconds(3.5);
    ASSERT_TRUE(Hints()->IsShowingTip());
    ItemAt({3, 0})->TurnInto(ElementSubType::Item_Drinks);
    EXPECT_TRUE(PlayUntil(LevelStateID::Regen, 10));
}

TEST_F(HintTest, GoesWhenAWindowOpensOverTheBoard) {
    Tovin::ResMgr::S->InitResMgr();
    Tovin::UIDataTable::SetABMode(true);
    constexpr auto kWindow = Tovin::EngineUI::MaskPanel;
    Tovin::UIDataTable::AddPanelData(kWindow, nullptr, "Common/MaskPanel", true, 0, Tovin::PanelRole::Errand);
    Play({"2131", "3224", "4313"});
    ASSERT_TRUE(Settle());
    Hints()->StartTip();
    StepSeconds(3.5);
    ASSERT_TRUE(Hints()->IsShowingTip());
    Tovin::UIMgr::S->OpenPanel(kWindow);
    // Longer than the wait for a hint, so one that ignored the window would be back by now.
    StepSeconds(5);
    EXPECT_FALSE(Hints()->IsShowingTip());
    Tovin::UIMgr::S->ClosePanelAsUIID(kWindow);
    StepSeconds(5);
    EXPECT_TRUE(Hints()->IsShowingTip());
}

TEST_F(HintTest, StaysAwayBehindOtherScreens) {
    struct Shell : IGameShell {
        bool IsSettingBtnClick() const override { return true; }
    };
    GameShell::Install(std::make_shared<Shell>());
    Play({"2131", "3224", "4313"});
    Hints()->StartTip();
    // Twice the usual wait, on a board that does have a move.
    StepSeconds(6);
    EXPECT_FALSE(Hints()->IsShowingTip());
}

} // namespace
