/*
 * Plays small boards with known targets and checks how collected pieces turn into counts, events
 * and the finished state. In the swap tests Play loads a level, one Swap makes a match, the board
 * runs on, and the counts are read from the target manager. No new pieces come in on these boards,
 * so the totals follow from the rows. The last two tests need no board and check the target types
 * by themselves.
 */
#include "engine/render/sprite_renderer.h"
#include "engine/scene/scene_object.h"
#include "match3/play/targets/target_handler.h"
#include "tests/match3/play/play_test.h"

using namespace Match3Engine;
using enum ElementSubType;

namespace {

class TargetTest : public PlayTest {
protected:
    TargetTest() {
        Listen({Match3EventID::OnTargetCountChanged, Match3EventID::OnAllTargetFinished,
                Match3EventID::OnShowTargetFinishedPanel});
    }
    int Count(ElementSubType kind, int subId = 1) { return Targets()->GetTargetCount(kind, subId); }
};

TEST_F(TargetTest, CountsPiecesInTheirColorUpToTheTarget) {
    Play({"2341", "1123", "3412"}, R"("targets": {"red": 2, "blue": 1})");
    ASSERT_TRUE(Settle());
    // The red piece in column 2, row 2 moves up and row 1 becomes 1113, so three reds go for a
    // target of two.
    Swap({2, 2}, {2, 1});
    ASSERT_TRUE(Settle());
    EXPECT_EQ(Count(Item_Normal, 1), 2);
    EXPECT_EQ(Count(Item_Normal, 3), 0);
    EXPECT_TRUE(Targets()->IsTargetFinished(Item_Normal, 1));
    EXPECT_FALSE(Targets()->IsTarget(Item_Normal, 3));
    // Three reds, three events, though the count stops at 2.
    EXPECT_EQ(CountHeard(Match3EventID::OnTargetCountChanged), 3);
    EXPECT_EQ(CountHeard(Match3EventID::OnAllTargetFinished), 0);
    // Averaged over targets, not pieces: red has nothing left and blue everything, so (0 + 1) / 2
    // = 0.5. One piece of three would give 0.33.
    EXPECT_FLOAT_EQ(Targets()->GetRemainTargetProgress(), 0.5f);
}

TEST_F(TargetTest, PieceThatBecomesABonusPieceCountsOnce) {
    Play({"23141", "11213", "34124"}, R"("targets": {"red": 10})");
    ASSERT_TRUE(Settle());
    // Row 1 becomes 11113, a match of four. The target of 10 is far off, so a piece counted twice
    // would show as 5 and not be hidden by the limit.
    Swap({2, 2}, {2, 1});
    ASSERT_TRUE(Settle());
    EXPECT_EQ(Count(Item_Normal, 1), 4);
}

TEST_F(TargetTest, TellsOnceThatAllIsDoneAndAgainWhenTheBoardIsStill) {
    Play({"2341", "1123", "3412"}, R"("targets": {"red": 3})");
    ASSERT_TRUE(Settle());
    Swap({2, 2}, {2, 1});
    // Long enough for the reds to go, too short for the board to come to rest.
    StepSeconds(1.5);
    EXPECT_EQ(CountHeard(Match3EventID::OnAllTargetFinished), 1);
    EXPECT_EQ(CountHeard(Match3EventID::OnShowTargetFinishedPanel), 0);
    StepSeconds(8);
    EXPECT_EQ(CountHeard(Match3EventID::OnAllTargetFinished), 1);
    EXPECT_EQ(CountHeard(Match3EventID::OnShowTargetFinishedPanel), 1);
}

TEST_F(TargetTest, GoldfishBowlCountsByItsLayersNotByItsRemoval) {
    Play({"Gx12", "xx21", "1212"},
         R"("targets": {"goldfish-bowl": 9}, "legend": {"G": "goldfish-bowl", "x": "none"})");
    ASSERT_TRUE(Settle());
    const Item bowl = ItemAt({0, 0});
    // Sent by hand, so the count depends on the event alone and the bowl stays on the board.
    const auto tell = [&](Match3EventID event) {
        Tovin::EventSystem::S->Send(event, Item_GoldfishBowl, 1, Engine::Ref<Engine::SceneObject>(),
                                    Engine::Ref<ElementController>(bowl));
    };
    tell(Match3EventID::OnElementDestroyed);
    EXPECT_EQ(Count(Item_GoldfishBowl), 0);
    tell(Match3EventID::OnGoldfishCollected);
    tell(Match3EventID::OnGoldfishCollected);
    EXPECT_EQ(Count(Item_GoldfishBowl), 2);
}

TEST_F(TargetTest, CollectedDrinkFliesAsLargeAsAPiece) {
    Play({"23", "1d"}, R"("targets": {"drink": 1}, "legend": {"d": "drink"})");
    ASSERT_TRUE(Settle());
    ItemAt({1, 1})->DestroyItem({});
    EXPECT_EQ(Count(Item_Drinks), 1);
    const auto flyer = Engine::FindObject("ItemAnim");
    ASSERT_TRUE(flyer);
    const auto picture = flyer->Get<Engine::SpriteRenderer>();
    // Width in world units times the scale. A cell is 0.9 wide, as in OnScreen.
    EXPECT_NEAR(picture->GetSprite()->Size().x / Engine::Sprite::kPixelsPerUnit * flyer->LocalScale().x, 0.9f,
                0.02f);
}

TEST(TargetHandler, OneWithNothingToCollectIsDone) {
    EXPECT_TRUE(TargetHandler({Item_Drinks, 0, 1}).IsTargetFinished());
    EXPECT_FALSE(TargetHandler({Item_Drinks, 1, 1}).IsTargetFinished());
}

TEST(TargetData, AddingAKnownKindChangesItsCount) {
    TargetData data;
    data.AddTargetItem({Item_Normal, 10, 2});
    data.AddTargetItem({Parasitism_Ice, 5, 1});
    const TargetData before = data;
    // The same kind and sub id replace the count: 10 becomes 12, not 22, and no third entry
    // appears.
    data.AddTargetItem({Item_Normal, 12, 2});
    ASSERT_EQ(data.targetItemList.size(), 2u);
    EXPECT_EQ(data.targetItemList[0].targetCount, 12);
    EXPECT_EQ(before.targetItemList[0].targetCount, 10);
    EXPECT_EQ(data.GetTargetItem(Item_Normal, 3), nullptr);
    data.RemoveTargetItem(Item_Normal, 2);
    EXPECT_EQ(data.targetItemList.size(), 1u);
}

} // namespace
