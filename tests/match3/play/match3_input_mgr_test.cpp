/*
 * Drives the board with touches and checks what the input code makes of them: swaps, selections,
 * double taps and refusals, and after them the counting of moves and the loss of the level. Tests
 * send touches at cells or screen places, let frames pass, and look at the events heard, the
 * pieces and the move count. Much depends on timing, so the pauses between touches are part of
 * what is tested: without one, a touch may come while the last swap is still running. Other tests
 * let a lock, a panel, a second finger or a new deal interrupt a drag. The last ones wait for the
 * verdict after the final move.
 */
#include "engine/render/renderer.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/raycaster.h"
#include "match3/destruction/element_destroy_pipeline_mgr.h"
#include "tests/match3/play/play_test.h"

using namespace Match3Engine;

namespace {

// Directions count in cells, where y grows downwards, so up is -1.
constexpr Engine::Vec2 kLeft{-1, 0}, kRight{1, 0}, kUp{0, -1};

// Adds a thing that covers the board, a measure for how far a piece is off its place, and a board
// with a known move.
class InputTest : public PlayTest {
protected:
    using enum Match3EventID;

    // Something to touch in front of the board, so many pixels wide and high.
    static Engine::Ref<Engine::SceneObject> Cover(Engine::Vec2 place, float size) {
        // The cover needs a canvas of its own with a raycaster, or touches would pass it by. What
        // is returned is the image and not the canvas, so destroying it uncovers the board while
        // the empty canvas stays.
        const auto node = Engine::SceneObject::Create("Canvas");
        node->Add<Engine::RectTransform>();
        node->Add<Engine::CanvasScaler>();
        node->Add<Engine::Raycaster>();
        const auto canvas = node->Add<Engine::Canvas>();
        canvas->SetCamera(Engine::Camera::Main());
        canvas->Fit();
        const auto cover = Engine::SceneObject::Create("Cover", node);
        const auto rect = cover->Add<Engine::RectTransform>();
        // The anchor is the middle of the screen while place counts from its corner, so half the
        // screen is taken off.
        rect->SetAnchoredPosition(place - Engine::Renderer::ScreenSize() / 2.0f);
        rect->SetSizeDelta({size, size});
        cover->Add<Engine::Image>();
        return cover;
    }
    // Measures on the board's plane and leaves depth out.
    float AwayFromCell(Cell cell) const {
        return glm::distance(Engine::Vec2(ItemAt(cell)->GetPosition()),
                             Engine::Vec2(At(cell)->GetPosition()));
    }
    // Dragging the 1 at the bottom to the left, or the one at the top down, makes a line.
    void PlayOneMove(const std::string& more = "") {
        Play({"2341", //
              "1123", //
              "3412"},
             more);
        // A failed ASSERT returns only from this helper, and the test itself goes on.
        ASSERT_TRUE(Settle());
    }
};

TEST_F(InputTest, DragCountsWithoutLifting) {
    PlayOneMove();
    Listen({OnMoveItem, OnFirstMove, OnMoveCountChanged});
    // The 1 at 2,2 goes up between 11 and 3, and row 1 becomes 1113.
    Drag({2, 2}, kUp);
    EXPECT_EQ(heard, (std::vector<int>{int(OnFirstMove), int(OnMoveCountChanged), int(OnMoveItem)}));
    EXPECT_TRUE(Settle());
    EXPECT_EQ(Hand()->CurMoveCount(), 1);
    // The board names no number of moves; 98 are left after one, so it began with 99.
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
    // Row 0 becomes 3241, which makes no line.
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
    EXPECT_TRUE(partner->IsSwitched());
    // The swap starts with the touch on the neighbour, and the selection is given up at the same
    // moment.
    EXPECT_FALSE(Hand()->ClickItemController());
}

TEST_F(InputTest, TapFarAwaySelectsAnother) {
    PlayOneMove();
    Tap({2, 2});
    StepSeconds(0.5);
    Tap({0, 0});
    // 0,0 is no neighbour of 2,2, so the selection moves on instead of a swap.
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
    // The first swipe makes row 3 into 3242, which matches nothing and costs nothing. This one
    // lifts a 1 into row 1, which becomes 1114. So two swaps are told but one move is counted.
    Swipe({2, 2}, kUp);
    StepSeconds(0.4);
    EXPECT_EQ(CountHeard(OnMoveItem), 2);
    EXPECT_TRUE(Settle());
    EXPECT_EQ(Hand()->CurMoveCount(), 1);
}

// A shaft to fall down, and a field beside it.
class FallingTest : public InputTest {
protected:
    // Column 0 is open down to the 4 at its bottom, and the gap counts as column 1, so the field
    // begins at x 2. After five steps the blue piece is on its way, and each test starts from
    // there.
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
    // Lifts the 1 at 4,2 to make a line with the two at 2,1 and 3,1, away from the shaft.
    Swipe({4, 2}, kUp);
    EXPECT_EQ(CountHeard(OnMoveItem), 1);
    EXPECT_TRUE(falling->IsFalling());
}

// The finger is a little early, not wrong.
TEST_F(FallingTest, DragOfTheFallingPieceWaitsForIt) {
    // The touch has to hit the piece where it is now, between cells, so its place comes from the
    // world position.
    const Engine::Vec2 place(Engine::Camera::Main()->WorldToScreen(falling->GetPosition()));
    Touch(Engine::Touch::Phase::Began, place);
    Touch(Engine::Touch::Phase::Moved, place - Engine::Vec2(0, 40));
    EXPECT_TRUE(heard.empty());
    // The finger neither lifts nor moves again; the drag is kept and carried out once the piece
    // has landed.
    StepSeconds(1);
    EXPECT_EQ(CountHeard(OnMoveItem), 1);
}

TEST_F(InputTest, DragIsOverWhenTheFingerLeftUnheard) {
    PlayOneMove();
    const auto before = Pieces();
    Press({2, 2});
    // While input is locked the lift goes unheard, so the input code may believe the finger is
    // still down.
    Match3EngineMgr::S->GlobalStateMgr()->AddGlobalInputLockCount(1);
    Lift({2, 2});
    Match3EngineMgr::S->GlobalStateMgr()->AddGlobalInputLockCount(-1);
    // Points at the cell that would complete a line if the old drag were still alive.
    Engine::Input::FeedHover(OnScreen({2, 1}));
    EXPECT_TRUE(Settle());
    EXPECT_EQ(Pieces(), before);
}

// As when a second finger has opened the pause panel.
TEST_F(InputTest, DragIsOverWhenAPanelOpensAboveIt) {
    PlayOneMove();
    Listen({OnMoveItem});
    Press({2, 2});
    // 4000 pixels wide and high, so the movement that follows lands on the panel and not on the
    // board.
    const auto panel = Cover(OnScreen({2, 2}), 4000);
    Touch(Engine::Touch::Phase::Moved, OnScreen({2, 1}));
    // With the panel gone nothing covers the board any more, and the old drag must still not go
    // on.
    Engine::Destroy(panel);
    StepSeconds(0.5);
    EXPECT_TRUE(heard.empty());
}

TEST_F(InputTest, AnotherFingerMayRestOnAButton) {
    PlayOneMove();
    Press({0, 0});
    Cover({5, 5}, 20);
    // The finger with id 1 stays down on the button to the end, and the first one must still be
    // able to drag.
    Engine::Input::Feed(Engine::Touch::Phase::Began, {5, 5}, 1);
    Lift({0, 0});
    StepSeconds(0.5);
    Listen({OnMoveItem});
    Drag({2, 2}, kUp);
    EXPECT_EQ(CountHeard(OnMoveItem), 1);
}

TEST_F(InputTest, DragEndsWhereColoursAreDealtAnew) {
    PlayOneMove();
    Listen({OnMoveItem});
    Press({2, 2});
    Level()->SetGameState(LevelStateID::Regen);
    // Would be a valid swap on the old board, but the dealing has ended the drag.
    Touch(Engine::Touch::Phase::Moved, OnScreen({2, 1}));
    ASSERT_TRUE(PlayUntil(LevelStateID::Playing, 5));
    StepSeconds(0.5);
    EXPECT_TRUE(heard.empty());
}

TEST_F(InputTest, QuickTapsSwapAsWell) {
    PlayOneMove();
    Tap({0, 0});
    Tap({2, 2});
    EXPECT_EQ(Hand()->ClickItemController(), ItemAt({2, 2}));
    Tap({2, 1});
    // No time passes between the taps by the test's own doing. The second only selects, since it
    // is far from the first, and the third swaps.
    EXPECT_EQ(Hand()->CurMoveCount(), 1);
}

// The piece that was just refused loses its hold.
TEST_F(InputTest, RefusedPieceFallsAtOnce) {
    Play({"o1", "32", "45"});
    ASSERT_TRUE(Settle());
    const auto global = Match3EngineMgr::S->GlobalStateMgr();
    // Holds up falling, so the gap made below stays open under the 3 until the lock is taken back.
    global->AddFallBlockLockCount(1);
    Match3EngineMgr::S->ElementDestroyPipelineMgr()->HandleDestroy({At({0, 2})}, DestroyReason::Normal);
    StepSeconds(1);
    ASSERT_FALSE(ItemAt({0, 2}));
    const Item item = ItemAt({0, 1});
    // There is nothing to the left of column 0, so the drag is refused, and that must not keep the
    // piece from falling.
    Drag({0, 1}, kLeft);
    global->AddFallBlockLockCount(-1);
    const float before = item->GetPosition().y;
    StepSeconds(0.1);
    // World y grows upwards, so a falling piece loses height.
    EXPECT_LT(item->GetPosition().y, before - 0.3f);
}

TEST_F(InputTest, PieceStaysNearItsPlaceHoweverOftenItIsRefused) {
    // The ice at 0,1 holds its piece, so each swap with it is refused.
    Play({"12", "i3"}, R"("legend": {"i": "red ice"})");
    ASSERT_TRUE(Settle());
    for (int i = 0; i < 4; ++i) {
        Tap({0, 0});
        Tap({0, 1});
        // A refusal pushes the piece a little. Further ones must not add up, so the bound is
        // checked after each.
        EXPECT_LT(AwayFromCell({0, 0}), 0.11f);
    }
    StepSeconds(1);
    // Once left alone it returns to its place, apart from rounding.
    EXPECT_LT(AwayFromCell({0, 0}), 1e-3f);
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
    // Short enough for both taps to count as one double tap.
    StepSeconds(0.2);
    Tap({1, 1});
    EXPECT_EQ(CountHeard(OnDoubleClickItem), 1);
    EXPECT_EQ(Hand()->CurMoveCount(), 1);
    EXPECT_TRUE(Settle());
    EXPECT_NE(SignOf(ItemAt({1, 1})), 'b');
}

// A bomb at the board's edge, with a fence to its right.
class TapsAndSwipes : public InputTest {
protected:
    // Left lies the edge and right the fence, so swipes both ways are refused while the way up is
    // open. The pause keeps the deal apart from the first touch.
    TapsAndSwipes() {
        Play({"1213", "b321", "1312", "2131"},
             R"("legend": {"b": "small-bomb"}, "fences": {"right": [[0, 1]]})");
        EXPECT_TRUE(Settle());
        StepSeconds(0.5);
        Listen({OnDoubleClickItem, OnMoveItem});
    }
    static constexpr Cell kBomb{0, 1};
};

TEST_F(TapsAndSwipes, TwoTapsOnDifferentPiecesAreNoDoubleTap) {
    // Only the second and third taps hit the same piece, so the pair is complete with the third
    // and not before.
    Tap({3, 3});
    Tap(kBomb);
    EXPECT_TRUE(heard.empty());
    Tap(kBomb);
    EXPECT_EQ(heard, std::vector<int>{int(OnDoubleClickItem)}) << "but these two are one";
}

TEST_F(TapsAndSwipes, RefusedSwipesAreNoTaps) {
    Swipe(kBomb, kLeft);
    // Two touches on the same bomb in quick succession, which would fire it if refused swipes
    // passed for taps.
    Swipe(kBomb, kRight);
    StepSeconds(0.5);
    EXPECT_EQ(Hand()->CurMoveCount(), 0);
    // Nor do they swallow any.
    Swipe(kBomb, kLeft);
    Tap(kBomb);
    Tap(kBomb);
    EXPECT_EQ(heard, std::vector<int>{int(OnDoubleClickItem)});
}

TEST_F(TapsAndSwipes, SwipeAfterATapSwaps) {
    Tap(kBomb);
    Swipe(kBomb, kUp);
    StepSeconds(0.5);
    // The whole list is compared, so a double tap told besides the swap would fail the test.
    EXPECT_EQ(heard, std::vector<int>{int(OnMoveItem)});
}

TEST_F(TapsAndSwipes, BombThatWasTouchedLastGoesOffWhenItIsHit) {
    Tap(kBomb);
    StepSeconds(1);
    const Item neighbor = ItemAt({0, 0});
    Match3EngineMgr::S->ElementDestroyPipelineMgr()->HandleDestroy({At(kBomb)},
                                                                   DestroyReason::AutoInExplosion);
    StepSeconds(2);
    // The handle turns false once its piece is destroyed, which shows that the blast reached the
    // cell above the bomb.
    EXPECT_FALSE(neighbor);
}

TEST_F(TapsAndSwipes, BombThatIsHitDuringItsSwapGoesOffOnce) {
    int explosions = 0;
    Tovin::EventSystem::S->Register(OnStartPlayingClearEffect, [&](int, Tovin::Args) { ++explosions; });
    Swipe(kBomb, kUp);
    // Aims at 0,0, the cell the bomb is being moved to. Both the swap and this hit could set it
    // off, but one explosion is allowed.
    Match3EngineMgr::S->ElementDestroyPipelineMgr()->HandleDestroy({At({0, 0})},
                                                                   DestroyReason::AutoInExplosion);
    StepSeconds(2);
    EXPECT_EQ(explosions, 1);
}

TEST_F(InputTest, TellsOfTouchesThatHitNoPiece) {
    PlayOneMove();
    Engine::Vec3 place(0);
    Tovin::EventSystem::S->Register(OnTouchEmptyPlace,
                                    [&](int, Tovin::Args args) { place = args.Get<Engine::Vec3>(0); });
    Touch(Engine::Touch::Phase::Began, {5, 7});
    // The event carries the place on the screen as it was touched, with depth 0.
    EXPECT_EQ(place, Engine::Vec3(5, 7, 0));
}

// --- moves ---

TEST_F(InputTest, ExtraMovesAddToWhatIsLeft) {
    PlayOneMove(R"("moves": 2)");
    for (int i = 0; i < 4; ++i) Hand()->CountMove();
    EXPECT_EQ(Hand()->LeftMoveCount(), 0);
    Hand()->AddExtraMoveCount(5);
    // Four moves were counted though only two were allowed, and the count left shows 0 rather than
    // less. The new moves are set against all four: 2 + 5 - 4 = 3.
    EXPECT_EQ(Hand()->LeftMoveCount(), 3);
}

TEST_F(InputTest, LevelIsLostOnceTheLastMoveIsOver) {
    PlayOneMove(R"("moves": 1, "targets": {"blue": 5})");
    Swipe({2, 2}, kUp);
    StepSeconds(2);
    // Two seconds after the last swap the verdict must still be open.
    EXPECT_TRUE(Level()->IsLevelPlaying());
    EXPECT_TRUE(PlayUntil(LevelStateID::Failed));
}

// Missiles, for one, may still bring the last target.
TEST_F(InputTest, LevelIsNotLostWhileAnEffectHoldsTheBoard) {
    PlayOneMove(R"("moves": 1, "targets": {"blue": 5})");
    Swipe({2, 2}, kUp);
    StepSeconds(3);
    Match3EngineMgr::S->GlobalStateMgr()->AddFallBlockLockCount(1);
    // Much longer than the verdict needs without the lock. Once it is lifted, five seconds must be
    // enough.
    StepSeconds(15);
    EXPECT_TRUE(Level()->IsLevelPlaying());
    Match3EngineMgr::S->GlobalStateMgr()->AddFallBlockLockCount(-1);
    EXPECT_TRUE(PlayUntil(LevelStateID::Failed, 5));
}

TEST_F(InputTest, LastMoveThatBringsTheTargetWins) {
    // The swap clears three 1s, which are red, so the target is met by the very move that brings
    // the count to 0.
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
    // Comes two seconds after the last swap, before the verdict has fallen, which must then be
    // dropped.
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
    // Leaves the level while the verdict is still pending; the wait that follows would let it
    // fall.
    Level()->SetGameState(LevelStateID::None);
    StepSeconds(20);
    EXPECT_TRUE(heard.empty());
}

} // namespace
