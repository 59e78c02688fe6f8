/*
 * Makes swaps on small boards and checks the cells, the positions on screen and the move count. A
 * swap exchanges the pieces between their cells at once, while their positions take time to
 * follow, so tests that step a few frames see the move on its way. Settle lets everything finish
 * before Pieces reads the rows as text, with dots for empty cells. Leave ends a level where
 * another Play follows.
 */
#include "match3/destruction/element_destroy_pipeline_mgr.h"
#include "match3/play/match3_input_mgr.h"
#include "match3/play/skills/skill_mgr.h"
#include "tests/match3/support/board_test.h"

using namespace Match3Engine;

namespace {

class SwapTest : public BoardTest {
protected:
    static int MovesMade() { return Match3EngineMgr::S->Match3InputMgr()->CurMoveCount(); }
    // Compares x and y alone, since pieces rest at a depth of their own.
    float DistanceFromSquare(Cell cell) {
        return glm::distance(Engine::Vec2(ItemAt(cell)->GetPosition()),
                             Engine::Vec2(At(cell)->GetPosition()));
    }
};

TEST_F(SwapTest, ThatMakesNothingBouncesBack) {
    Play({"123", "231", "312"});
    const Item dragged = ItemAt({0, 0}), partner = ItemAt({1, 0});
    Swap({0, 0}, {1, 0});
    EXPECT_EQ(ItemAt({1, 0}), dragged); // at once, for whoever asks
    EXPECT_TRUE(dragged->IsSwitching());
    EXPECT_TRUE(partner->IsSwitched());

    // An eighth of a second there, the dragged one in front, and as long back.
    StepSeconds(0.1);
    EXPECT_GT(dragged->GetPosition().x, partner->GetPosition().x);
    EXPECT_LT(dragged->GetPosition().z, partner->GetPosition().z);
    // That makes 0.3 seconds, past the 0.25 that the way there and back takes.
    StepSeconds(0.2);
    EXPECT_TRUE(dragged->IsIdle());
    EXPECT_TRUE(partner->IsIdle());
    EXPECT_EQ(Pieces(), (std::vector<std::string>{"123", "231", "312"}));
    EXPECT_EQ(ItemAt({0, 0}), dragged);
    EXPECT_FLOAT_EQ(DistanceFromSquare({0, 0}), 0);
    EXPECT_FLOAT_EQ(DistanceFromSquare({1, 0}), 0);
    EXPECT_EQ(MovesMade(), 0);
}

TEST_F(SwapTest, OfAShakenPieceStillEndsInTheMiddleOfTheSquares) {
    Play({"123", "231", "312"});
    // A shake moves a piece off the middle of its square, and the swap begins before that has to
    // be over. The offset mustn't be carried along to the end.
    ItemAt({0, 0})->Shake({0, 1});
    ItemAt({1, 0})->Shake({0, 1});
    StepSeconds(0.1);
    Swap({0, 0}, {1, 0});
    StepSeconds(1);
    EXPECT_FLOAT_EQ(DistanceFromSquare({0, 0}), 0);
    EXPECT_FLOAT_EQ(DistanceFromSquare({1, 0}), 0);
}

TEST_F(SwapTest, ThatMakesALineTakesItAwayAndCounts) {
    Play({"121", "213", "343"});
    // Row 0 becomes 1 1 1 and goes, row 1 becomes 2 2 3 and stays. The move counts at once, before
    // the pieces are gone.
    Swap({1, 0}, {1, 1});
    EXPECT_EQ(MovesMade(), 1);
    ASSERT_TRUE(Settle());
    EXPECT_EQ(Pieces(), (std::vector<std::string>{"...", "223", "343"}));
}

TEST_F(SwapTest, TurnsTheMovedPieceIntoABonusPiece) {
    // The bonus piece appears in the cell that the piece was moved to, and then falls like others.
    // In the second case v is made in row 2 of column 1 and falls to row 3, and a 2 from the left
    // and a 4 from the right slide in above it.
    const struct {
        const char* what;
        std::vector<std::string> board;
        Cell from, to;
        std::vector<std::string> leaves;
    } cases[]{
        {"a line of four",
         {"1141", "2313", "5454", "3232"},
         {2, 1},
         {2, 0},
         {"..h.", "2343", "5454", "3232"}},
        {"one on top of the other",
         {"2145", "3124", "1345", "5132"},
         {0, 2},
         {1, 2},
         {"...5", "3424", "3245", "5v32"}},
        {"a line of five", {"11411", "23123", "54545"}, {2, 1}, {2, 0}, {"..U..", "23423", "54545"}},
        {"a line of five with others beside it",
         {"343434", "211411", "112134"},
         {3, 2},
         {3, 1},
         {"3..4..", "243U34", "112434"}},
        {"a corner", {"2342", "3414", "4213", "1151"}, {3, 3}, {2, 3}, {"....", "2324", "3443", "42B5"}},
        {"a square", {"1142", "1315", "5454", "3232"}, {2, 1}, {1, 1}, {"..42", ".b35", "5454", "3232"}},
    };
    for (const auto& c : cases) {
        Play(c.board);
        Swap(c.from, c.to);
        EXPECT_TRUE(Settle());
        EXPECT_EQ(Pieces(), c.leaves) << c.what;
        Leave();
    }
}

TEST_F(SwapTest, MovesIntoAnEmptyCellOnlyForAMatch) {
    Play({"1o", "21", "12"});
    Swap({0, 0}, {1, 0});
    ASSERT_TRUE(Settle());
    EXPECT_EQ(Pieces(), (std::vector<std::string>{"1.", "21", "12"}));
    Leave();
    Play({"1o", "21", "31"});
    // The 1 now meets two more in column 1 and all three go; then the 2 slides down beside the 3.
    Swap({0, 0}, {1, 0});
    ASSERT_TRUE(Settle());
    EXPECT_EQ(Pieces(), (std::vector<std::string>{"..", "..", "32"}));
}

TEST_F(SwapTest, LeavesBothCellsFreeWhenThePieceGoesOnTheWay) {
    Play({"1o", "21", "12"});
    Swap({0, 0}, {1, 0});
    // Two frames are a thirtieth of a second, well within the eighth that the way takes. The
    // target cell already has the piece, so it is found there.
    Step(2);
    ItemAt({1, 0})->DestroyItem({});
    Step(30);
    EXPECT_EQ(Pieces(), (std::vector<std::string>{"..", "21", "12"}));
    EXPECT_FALSE(Logged("Missing object"));
}

// The partner has the cell that the dragged piece came from until the swap is over.
TEST_F(SwapTest, KeepsBothInPlaceWhateverIsHitMeanwhile) {
    const auto hit = [this](std::vector<Cell> cells) {
        std::vector<Square> squares;
        for (const Cell cell : cells) squares.push_back(At(cell));
        Match3EngineMgr::S->ElementDestroyPipelineMgr()->HandleDestroy(squares, DestroyReason::Normal);
    };
    for (const bool isDraggedHit : {true, false}) {
        // The way out takes 7.5 frames and the whole swap 15, so 1 and 4 fall on the way out, 8
        // and 12 on the way back.
        for (const int frames : {1, 4, 8, 12}) {
            SCOPED_TRACE(frames);
            Play({"123", "231", "312"}, R"("letsPiecesIn": true, "colors": [1, 2, 3, 4, 5])");
            Swap({0, 0}, {1, 0});
            Step(frames);
            // The further hits open gaps below both cells of the swap, so there is room to fall
            // meanwhile.
            hit({isDraggedHit ? Cell{1, 0} : Cell{0, 0}, {0, 1}, {0, 2}, {1, 1}});
            ASSERT_TRUE(Settle());
            ExpectWholeBoard();
            Leave();
        }
    }
}

TEST_F(SwapTest, WithAFreeMoveStandsInAnyCase) {
    Play({"123", "231", "312"});
    const auto skills = Match3EngineMgr::S->SkillMgr();
    skills->OnSkillSelected(BoostType::FreeMove, {});
    ASSERT_TRUE(skills->IsUsingFreeMove());
    Swap({0, 0}, {1, 0});
    EXPECT_FALSE(skills->IsUsingFreeMove()) << "used up";
    StepSeconds(0.7); // the hand shows the way first
    // The cell already has the piece, but on screen it still stands where it came from.
    EXPECT_FLOAT_EQ(ItemAt({1, 0})->GetPosition().x, At({0, 0})->GetPosition().x);
    ASSERT_TRUE(Settle());
    EXPECT_EQ(Pieces(), (std::vector<std::string>{"213", "231", "312"}));
    EXPECT_EQ(MovesMade(), 0);
}

} // namespace
