/*
 * Swaps neighbors that make no match and follows them there and back. The board changes at once
 * while positions catch up over the next frames, so both are checked.
 */
#include "match3/board/match3_define.h"
#include "match3/play/match3_input_mgr.h"
#include "tests/match3/support/board_test.h"

using namespace Match3Engine;

namespace {

class SwapTest : public BoardTest {
protected:
    static int MovesMade() { return Match3EngineMgr::S->Match3InputMgr()->CurMoveCount(); }
    // Measured without depth, which differs while one piece passes in front of the other.
    float DistanceFromSquare(Cell cell) {
        return glm::distance(Engine::Vec2(ItemAt(cell)->GetPosition()),
                             Engine::Vec2(At(cell)->GetPosition()));
    }
};

TEST_F(SwapTest, ThatMakesNothingBouncesBack) {
    Play({"123", "231", "312"});
    const Item dragged = ItemAt({0, 0}), partner = ItemAt({1, 0});
    // Makes 213 of the top row and 2, 2, 3 of the first column: no three alike.
    Swap({0, 0}, {1, 0});
    EXPECT_EQ(ItemAt({1, 0}), dragged); // at once, for whoever asks
    EXPECT_TRUE(dragged->IsSwitching());
    EXPECT_TRUE(partner->IsSwitched());

    // An eighth of a second there, the dragged one in front, and as long back.
    StepSeconds(0.1);
    // After 0.1 of 0.125 s they have passed each other. A smaller z is nearer to the viewer.
    EXPECT_GT(dragged->GetPosition().x, partner->GetPosition().x);
    EXPECT_LT(dragged->GetPosition().z, partner->GetPosition().z);
    StepSeconds(0.2);
    EXPECT_TRUE(dragged->IsIdle());
    EXPECT_TRUE(partner->IsIdle());
    EXPECT_EQ(Pieces(), (std::vector<std::string>{"123", "231", "312"}));
    EXPECT_EQ(ItemAt({0, 0}), dragged);
    EXPECT_FLOAT_EQ(DistanceFromSquare({0, 0}), 0);
    EXPECT_FLOAT_EQ(DistanceFromSquare({1, 0}), 0);
    // A swap that comes to nothing costs no move.
    EXPECT_EQ(MovesMade(), 0);
}

TEST_F(SwapTest, OfAShakenPieceStillEndsInTheMiddleOfTheSquares) {
    Play({"123", "231", "312"});
    ItemAt({0, 0})->Shake({0, 1});
    ItemAt({1, 0})->Shake({0, 1});
    StepSeconds(0.1);
    // Starts while both are off their places, which must not become the places they return to.
    Swap({0, 0}, {1, 0});
    StepSeconds(1);
    EXPECT_FLOAT_EQ(DistanceFromSquare({0, 0}), 0);
    EXPECT_FLOAT_EQ(DistanceFromSquare({1, 0}), 0);
}

} // namespace
