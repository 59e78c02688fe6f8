#include "tests/match3/play/play_test.h"

using namespace Match3Engine;
using enum Match3EventID;

namespace {

constexpr Engine::Vec2 kLeft{-1, 0}, kRight{1, 0}, kUp{0, -1}, kDown{0, 1};

class InputTest : public PlayTest {
protected:
    // Dragging the 1 at the bottom to the left, or the one at the top down, makes a line.
    void PlayOneMove(const std::string& more = "") {
        Play({"2341", //
              "1123", //
              "3412"},
             more);
        ASSERT_TRUE(Settle());
    }
};

TEST_F(InputTest, DragCountsWithoutLifting) {
    PlayOneMove();
    Listen({OnMoveItem, OnFirstMove, OnMoveCountChanged});
    Drag({2, 2}, kUp);
    EXPECT_EQ(heard, (std::vector<int>{int(OnFirstMove), int(OnMoveCountChanged), int(OnMoveItem)}));
    EXPECT_TRUE(Settle());
    EXPECT_EQ(Hand()->CurMoveCount(), 1);
    EXPECT_EQ(Hand()->LeftMoveCount(), 98);
}

TEST_F(InputTest, SelectsThePieceInTheFrameOfTheTouch) {
    PlayOneMove();
    Press({2, 2});
    EXPECT_EQ(Hand()->ClickItemController(), ItemAt({2, 2}));
}

TEST_F(InputTest, SwapWithoutAMatchIsFreeAndComesBack) {
    PlayOneMove();
    const auto before = Pieces();
    Swipe({0, 0}, kRight);
    EXPECT_TRUE(Settle());
    EXPECT_EQ(Pieces(), before);
    EXPECT_EQ(Hand()->CurMoveCount(), 0);
}

TEST_F(InputTest, TapsOnNeighborsSwapThem) {
    PlayOneMove();
    Tap({2, 2});
    StepSeconds(0.5);
    const Item moving = ItemAt({2, 2}), partner = ItemAt({2, 1});
    Press({2, 1});
    EXPECT_TRUE(moving->IsSwitching());
    // Neither of them fires by being hit, whichever the finger was on last.
    EXPECT_EQ(Hand()->TouchedItemController(), moving);
    EXPECT_EQ(Hand()->SwitchedItemController(), partner);
    EXPECT_FALSE(Hand()->ClickItemController());
}

TEST_F(InputTest, TapFarAwaySelectsAnother) {
    PlayOneMove();
    Tap({2, 2});
    StepSeconds(0.5);
    Tap({0, 0});
    EXPECT_EQ(Hand()->ClickItemController(), ItemAt({0, 0}));
    EXPECT_EQ(Hand()->CurMoveCount(), 0);
}

TEST_F(InputTest, QuickSwipesAreNotLost) {
    Play({"2311", //
          "1124", //
          "3413", //
          "2342"});
    ASSERT_TRUE(Settle());
    Listen({OnMoveItem});
    // Faster than a hand may drag twice: the second one comes a moment later.
    Swipe({0, 3}, kRight);
    Swipe({2, 2}, kUp);
    StepSeconds(0.4);
    EXPECT_EQ(CountHeard(OnMoveItem), 2);
    EXPECT_TRUE(Settle());
    EXPECT_EQ(Hand()->CurMoveCount(), 1);
}

// A shaft to fall down, and a field beside it.
class FallingTest : public InputTest {
protected:
    FallingTest() {
        Play({"o 2341", "o 1123", "o 3412", "o 2341", "4 1234"});
        EXPECT_TRUE(Settle());
        falling = Put({0, 0}, "blue").As<ElementItemController>();
        Step(5);
        EXPECT_TRUE(falling->IsFalling());
        Listen({OnMoveItem});
    }
    Item falling;
};

TEST_F(FallingTest, FreePiecesCanBeSwappedMeanwhile) {
    Swipe({4, 2}, kUp);
    EXPECT_EQ(CountHeard(OnMoveItem), 1);
    EXPECT_TRUE(falling->IsFalling());
}

// The finger is a little early, not wrong.
TEST_F(FallingTest, DragOfTheFallingPieceWaitsForIt) {
    const Engine::Vec2 place(Engine::Camera::Main()->WorldToScreen(falling->GetPosition()));
    Touch(Engine::Touch::Phase::Began, place);
    Touch(Engine::Touch::Phase::Moved, place - Engine::Vec2(0, 40));
    EXPECT_TRUE(heard.empty());
    StepSeconds(1);
    EXPECT_EQ(CountHeard(OnMoveItem), 1);
}

TEST_F(InputTest, DragIsOverWhenTheFingerLeftUnheard) {
    PlayOneMove();
    const auto before = Pieces();
    Press({2, 2});
    Match3EngineMgr::S->GlobalStateMgr()->AddGlobalInputLockCount(1);
    Lift({2, 2});
    Match3EngineMgr::S->GlobalStateMgr()->AddGlobalInputLockCount(-1);
    Engine::Input::FeedHover(OnScreen({2, 1}));
    EXPECT_TRUE(Settle());
    EXPECT_EQ(Pieces(), before);
}

TEST_F(InputTest, RefusesToDragOffTheBoard) {
    PlayOneMove();
    Listen({OnMoveItem});
    Swipe({0, 0}, kLeft);
    EXPECT_TRUE(heard.empty());
    EXPECT_TRUE(Settle());
    EXPECT_EQ(Hand()->CurMoveCount(), 0);
}

TEST_F(InputTest, DoubleTapFiresABombAndCostsAMove) {
    Play({"1213", "3b21", "1312", "2131"}, R"("legend": {"b": "small-bomb"})");
    ASSERT_TRUE(Settle());
    Listen({OnDoubleClickItem});
    Tap({1, 1});
    StepSeconds(0.2);
    Tap({1, 1});
    EXPECT_EQ(CountHeard(OnDoubleClickItem), 1);
    EXPECT_EQ(Hand()->CurMoveCount(), 1);
    EXPECT_TRUE(Settle());
    EXPECT_NE(SignOf(ItemAt({1, 1})), 'b');
}

TEST_F(InputTest, TwoTapsOnDifferentPiecesAreNoDoubleTap) {
    Play({"1213", "3b21", "1312", "2131"}, R"("legend": {"b": "small-bomb"})");
    ASSERT_TRUE(Settle());
    Tap({3, 3});
    StepSeconds(0.2);
    Tap({1, 1});
    EXPECT_EQ(Hand()->CurMoveCount(), 0);
    // The first press still counts for its own piece only.
    StepSeconds(0.1);
    Tap({1, 1});
    EXPECT_EQ(Hand()->CurMoveCount(), 0);
}

TEST_F(InputTest, TellsOfTouchesThatHitNoPiece) {
    PlayOneMove();
    Engine::Vec3 place(0);
    Tovin::EventSystem::S->Register(OnTouchEmptyPlace,
                                    [&](int, Tovin::Args args) { place = args.Get<Engine::Vec3>(0); });
    Touch(Engine::Touch::Phase::Began, {5, 7});
    EXPECT_EQ(place, Engine::Vec3(5, 7, 0));
}

// --- moves ---

TEST_F(InputTest, ExtraMovesAddToWhatIsLeft) {
    PlayOneMove(R"("moves": 2)");
    for (int i = 0; i < 4; ++i) Hand()->CountMove();
    EXPECT_EQ(Hand()->LeftMoveCount(), 0);
    Hand()->AddExtraMoveCount(5);
    EXPECT_EQ(Hand()->LeftMoveCount(), 3);
}

TEST_F(InputTest, LevelIsLostOnceTheLastMoveIsOver) {
    PlayOneMove(R"("moves": 1, "targets": {"blue": 5})");
    Swipe({2, 2}, kUp);
    StepSeconds(2);
    EXPECT_TRUE(Level()->IsLevelPlaying());
    EXPECT_TRUE(PlayUntil(LevelStateID::Failed));
}

TEST_F(InputTest, LastMoveThatBringsTheTargetWins) {
    PlayOneMove(R"("moves": 1, "targets": {"red": 3})");
    Listen({OnLevelFailed, OnShowTargetFinishedPanel});
    Swipe({2, 2}, kUp);
    StepSeconds(15);
    EXPECT_EQ(heard, std::vector<int>{int(OnShowTargetFinishedPanel)});
}

TEST_F(InputTest, MovesBoughtInTimeKeepTheLevelGoing) {
    PlayOneMove(R"("moves": 1, "targets": {"blue": 5})");
    Swipe({2, 2}, kUp);
    StepSeconds(2);
    Hand()->AddExtraMoveCount(5);
    StepSeconds(15);
    EXPECT_TRUE(Level()->IsLevelPlaying());
}

// Nobody may be told at home that the level is lost.
TEST_F(InputTest, WhoWentHomeDoesNotLose) {
    PlayOneMove(R"("moves": 1, "targets": {"blue": 5})");
    Listen({OnLevelFailed});
    Swipe({2, 2}, kUp);
    StepSeconds(1);
    Level()->SetGameState(LevelStateID::None);
    StepSeconds(20);
    EXPECT_TRUE(heard.empty());
}

} // namespace
