/*
 * Puts special pieces on small boards, sets them off by a swap, a double tap, a direct call or a
 * hit from outside, and looks at what is gone some time later. Many tests take a piece's handle
 * before the action: it turns false once the piece is destroyed, wherever it has moved meanwhile.
 * The list of destroyed cells shows where pieces went and how often. Falling and input may be
 * blocked during an act, but have to be free again after it.
 */
#include "engine/scene/scene_object.h"
#include "match3/destruction/item_explosion_feature.h"
#include "match3/destruction/item_pen_container_feature.h"
#include "match3/destruction/umbrella_launcher.h"
#include "match3/play/match3_input_mgr.h"
#include "tests/match3/destruction/destruction_test.h"

using namespace Match3Engine;

namespace {

class SpecialPiecesTest : public DestructionTest {
protected:
    static bool IsHeldBack() {
        const GlobalStateMgr& state = *Match3EngineMgr::S->GlobalStateMgr();
        // One block is enough, so a false result means that both are released.
        return state.IsFallBlocked() || !state.IsGlobalInputEnabled();
    }
    int CountOf(char sign) const {
        int count = 0;
        for (const std::string& row : Pieces()) count += static_cast<int>(std::ranges::count(row, sign));
        return count;
    }
};

} // namespace

TEST_F(SpecialPiecesTest, ExplodeTogetherWhereTheMovedOneStands) {
    using enum ExplosionType;
    struct Pair {
        const char *moving, *partner;
        ExplosionType explosion;
    };
    // Bombs and striped pieces join into something bigger, and so do two umbrellas. Which of them
    // was moved makes no difference: small-bomb onto big-bomb gives Super, and so does the
    // reverse. In the last five pairs the moved piece just does what it does alone.
    const Pair pairs[] = {
        {"horizontal", "horizontal", Cross},   {"horizontal", "vertical", Cross},
        {"vertical", "horizontal", Cross},     {"horizontal", "small-bomb", Horizontal3},
        {"small-bomb", "vertical", Vertical3}, {"vertical", "big-bomb", Cross3},
        {"big-bomb", "horizontal", Cross3},    {"small-bomb", "small-bomb", Intermediate},
        {"small-bomb", "big-bomb", Super},     {"big-bomb", "small-bomb", Super},
        {"big-bomb", "big-bomb", Legendary},   {"umbrella", "umbrella", ClearAll},
        {"horizontal", "red", Horizontal},     {"vertical", "umbrella", Vertical},
        {"small-bomb", "drink", Small},        {"big-bomb", "metal-box:1", Big},
        {"horizontal", "fish:1", Horizontal},
    };
    int explosions = 0;
    const auto count = [&explosions](int, Tovin::Args) { ++explosions; };
    Tovin::EventSystem::S->Register(Match3EventID::OnStartPlayingClearEffect, count);
    for (const Pair& pair : pairs) {
        SCOPED_TRACE(std::string(pair.moving) + " onto " + pair.partner);
        PlayMixed(9, 9);
        Put({3, 4}, pair.moving);
        Put({4, 4}, pair.partner);
        const Item moving = ItemAt({3, 4}), partner = ItemAt({4, 4});
        Swap({3, 4}, {4, 4});
        StepSeconds(0.2);
        EXPECT_TRUE(Explosions().IsExplosionAlreadyInList(pair.explosion, {4, 4}));
        StepSeconds(3);
        EXPECT_FALSE(moving);
        // A partner that still stands has to be an umbrella or a piece to collect; others go with
        // the explosion.
        EXPECT_EQ(bool(partner), partner && (partner->IsUmbrella() || partner->IsCollectItem()));
        // Hands out the count of this pair and sets it back to 0 for the next. Two pieces that
        // join must make one explosion, not one each.
        EXPECT_EQ(std::exchange(explosions, 0), 1);
        EXPECT_TRUE(Settle());
        EXPECT_FALSE(IsHeldBack());
        Leave();
    }
}

// The other way round it goes off where it stands after the swap.
TEST_F(SpecialPiecesTest, ActWhenAnotherPieceIsMovedOntoThem) {
    for (const char* moving : {"red", "drink", "fish:1", "metal-box:1", "umbrella", "monkey"}) {
        SCOPED_TRACE(moving);
        PlayMixed(7, 7);
        Put({3, 3}, moving);
        Put({4, 3}, "vertical");
        const Item bomb = ItemAt({4, 3});
        Swap({3, 3}, {4, 3});
        StepSeconds(0.2);
        EXPECT_TRUE(Explosions().IsExplosionAlreadyInList(ExplosionType::Vertical, {3, 3}));
        StepSeconds(2);
        EXPECT_FALSE(bomb);
        EXPECT_TRUE(Settle());
        Leave();
    }
}

TEST_F(SpecialPiecesTest, GoOffOnceByADoubleTap) {
    PlayMixed(7, 7);
    Put({3, 3}, "small-bomb");
    ItemAt({3, 3})->OnDoubleClicked();
    StepSeconds(0.1);
    // The second tap comes while the first is still at work. The list then has nine cells, the
    // bomb's own among them; a second explosion must not add to it.
    ItemAt({3, 3})->OnDoubleClicked();
    StepSeconds(3);
    EXPECT_EQ(destroyed.size(), 9u);
}

TEST_F(SpecialPiecesTest, GoOffWhereTheirLikeHasJustDone) {
    PlayMixed(7, 7);
    // The hole has to stay open, so that nothing but the pieces put there later is in reach of the
    // second bomb.
    StopFalling();
    Put({3, 3}, "small-bomb");
    ItemAt({3, 3})->OnDoubleClicked();
    StepSeconds(0.7);
    EXPECT_EQ(std::exchange(destroyed, {}).size(), 9u);
    // Others have come in meanwhile.
    Put({3, 3}, "small-bomb");
    Put({3, 4}, "red");
    ItemAt({3, 3})->OnDoubleClicked();
    StepSeconds(1);
    // The new bomb and the red piece below it. If the first explosion at this cell were still
    // remembered as done, the second would be swallowed.
    EXPECT_EQ(destroyed.size(), 2u);
}

// While it waits for its explosion a fired piece must not fall out of it.
TEST_F(SpecialPiecesTest, StayForTheirExplosion) {
    PlayMixed(5, 3);
    Put({2, 0}, "horizontal");
    // Another one's turn comes first, and meanwhile the ground goes.
    Explosions().AddExplosion(ExplosionType::Vertical, {4, 2}, DestroyReason::ManualInExplosion, 1);
    ItemAt({2, 0})->UseFunction(DestroyReason::ManualInExplosion);
    // The two cells below it, so that it would drop from row 0 if nothing held it.
    Destroy({{2, 1}, {2, 2}}, DestroyReason::Normal);
    const Item fired = ItemAt({2, 0});
    StepSeconds(2.5);
    EXPECT_FALSE(fired);
    // Its explosion has swept the top row. Had it fallen first, it would have cleared a lower row
    // and left pieces standing here.
    EXPECT_EQ(Pieces()[0], ".....");
}

TEST_F(SpecialPiecesTest, UmbrellaTakesItsPartnersColor) {
    PlayMixed(7, 7, R"("letsPiecesIn": true)");
    Put({3, 3}, "umbrella");
    const char color = SignOf(ItemAt({4, 3}));
    const int ofColor = CountOf(color);
    const Item umbrella = ItemAt({3, 3});
    std::vector<Item> taken;
    // Collected before the swap, because pieces of the same color that come in later are not
    // meant.
    for (const Item& item : Board().GetItemList())
        if (SignOf(item) == color) taken.push_back(item);

    Swap({3, 3}, {4, 3});
    // The wait grows with the number of pieces: ten of them make 0.13 + 0.5 + 0.5 = 1.13 s. By
    // then the umbrella has marked and locked them but destroyed none; they go together, within
    // the 0.3 s that follow.
    StepSeconds(0.13 + 0.05 * ofColor + 0.5);
    for (const Item& item : taken) EXPECT_TRUE(item && item->IsLocked() && item->IsSelectedDontDestroy());
    StepSeconds(0.3);
    for (const Item& item : taken) EXPECT_TRUE(!item || item->IsDestroying());
    EXPECT_TRUE(Settle());
    EXPECT_FALSE(umbrella);
}

// At once, when nobody looks.
TEST_F(SpecialPiecesTest, UmbrellaLeavesTheBonusPieceOfItsSwap) {
    for (const PlayMode mode : {PlayMode::Manual, PlayMode::AutoInstantly}) {
        Play({"11U11", "23123"}, R"("legend": {"U": "umbrella"})");
        Match3EngineMgr::S->Match3LevelMgr()->SetPlayMode(mode);
        // The 1 from below moves up and completes 11111 in row 0, while the umbrella gets a 1 as
        // its partner. So the match leaves a bonus piece at {2, 0} just when the umbrella clears
        // that color, and the bonus piece has to outlive it.
        ItemAt({2, 0})->StartSwitching(At({2, 1}), ItemAt({2, 1}), {0, 1, 0});
        // In the instant mode a single frame has to do all of this.
        if (mode == PlayMode::Manual) StepSeconds(1.5);
        else Step();
        const Item bonus = ItemAt({2, 0});
        EXPECT_TRUE(bonus && !bonus->IsNormalItem()) << static_cast<int>(mode);
        Leave();
    }
}

TEST_F(SpecialPiecesTest, UmbrellaIsAsFastOnASlowMachine) {
    PlayMixed(9, 9);
    StopFalling();
    Put({4, 4}, "umbrella");
    ItemAt({4, 4})->UseFunction(DestroyReason::UmbreallaClear);
    // Going by 0.05 s a piece, 16 lines take 0.8 s. With one line a frame they would take 1.6 s
    // here, and the pause would come on top.
    Step(20, 0.1); // some 16 lines, and the pause after them
    EXPECT_GT(destroyed.size(), 14u);
}

TEST_F(SpecialPiecesTest, UmbrellaFiredAloneTakesAColorThatIsThere) {
    Play({"2323U"}, R"("legend": {"U": "umbrella"}, "colors": [1, 2, 3, 4, 5])");
    ItemAt({4, 0})->UseFunction(DestroyReason::UmbreallaClear);
    EXPECT_TRUE(Settle());
    // The umbrella and two pieces of one color. Colors 1, 4 and 5 belong to the level but are not
    // on the board, and choosing one of them would take nothing.
    EXPECT_EQ(destroyed.size(), 3u);

    // With nothing to take it only goes itself.
    Leave();
    Play({"U"}, R"("legend": {"U": "umbrella"}, "colors": [1, 2, 3, 4, 5])");
    ItemAt({0, 0})->UseFunction(DestroyReason::UmbreallaClear);
    StepSeconds(1);
    EXPECT_EQ(Pieces(), Rows{"."});
}

// Else it would stay unseen and keep its cell from the pieces above.
TEST_F(SpecialPiecesTest, LeaveWhenTheyHaveGoneOffWhateverLiesOverThem) {
    for (const char* cover : {"cover", "ice:2", "chain:2", "paper-box:3"}) {
        for (const char* piece : {"vertical", "small-bomb", "umbrella"}) {
            SCOPED_TRACE(std::string(piece) + " below " + cover);
            PlayMixed(5, 5);
            StopFalling();
            Put({2, 2}, piece);
            const Element over = Put({2, 2}, cover);
            // Remembered before the explosion, to tell later whether the cover was hit.
            const int layers = over->GetLayerCount();
            const Item special = ItemAt({2, 2});
            special->UseFunction(DestroyReason::AutoInExplosion);
            StepSeconds(2);
            EXPECT_FALSE(special);
            // The cell has to be reported once, not again for what lies over the piece.
            EXPECT_EQ(std::ranges::count(destroyed, Cell{2, 2}), 1);
            // Only a cloud takes no harm.
            ASSERT_TRUE(over);
            // Both sides have to agree: ice:2 has lost a layer and is no Mask, while the cloud has
            // kept its count and is one.
            EXPECT_EQ(over->GetLayerCount() == layers, over->GetElementType() == ElementType::Mask);
            // Emptied by hand, or this round's {2, 2} would be counted again in the next.
            destroyed.clear();
            Leave();
        }
    }
}

TEST_F(SpecialPiecesTest, WorkUnderACloudAsAnywhereElse) {
    for (const char* piece : {"horizontal", "big-bomb", "umbrella"}) {
        SCOPED_TRACE(piece);
        PlayMixed(7, 7, R"("letsPiecesIn": true)");
        Put({2, 3}, piece);
        Put({3, 3}, "cover");
        const Item special = ItemAt({2, 3});
        // The swap carries the piece into the covered cell, so it has to go off from below the
        // cloud.
        Swap({2, 3}, {3, 3});
        StepSeconds(2.5);
        EXPECT_FALSE(special);
        EXPECT_TRUE(Settle());
        EXPECT_EQ(Layers({3, 3}, ElementType::Mask), 1);
        ExpectWholeBoard();
        Leave();
    }
}

TEST_F(SpecialPiecesTest, TwoUmbrellasClearTheBoard) {
    PlayMixed(9, 9);
    Put({3, 4}, "umbrella");
    Put({4, 4}, "umbrella");
    Swap({3, 4}, {4, 4});
    StepSeconds(0.2);
    EXPECT_TRUE(IsHeldBack());
    StepSeconds(1.7);
    // Still held 1.9 s after the swap and free at 3.4 s. The 81 entries at the end are the 9 by 9
    // cells, those of both umbrellas included.
    EXPECT_TRUE(IsHeldBack());
    StepSeconds(1.5);
    EXPECT_FALSE(IsHeldBack());
    EXPECT_EQ(destroyed.size(), 81u);
}

TEST_F(SpecialPiecesTest, MonkeyFiresAMissileForEachLayer) {
    PlayMixed(7, 7);
    Put({3, 3}, "monkey:3");
    // One hit sets off all three layers. The four cells at the end are the monkey's own and one
    // for each of its missiles.
    Destroy({{3, 3}}, DestroyReason::SkillExplodeArea);
    StepSeconds(0.5);
    EXPECT_TRUE(IsHeldBack());
    StepSeconds(5);
    EXPECT_FALSE(IsHeldBack());
    EXPECT_EQ(destroyed.size(), 4u);
    EXPECT_TRUE(Settle());
}

TEST_F(SpecialPiecesTest, VendingMachineThrowsADrinkAtEveryThirdHit) {
    Play({"W.23232", "..32323", "2323232", "3232323"}, R"("legend": {"W": "vending-machine"})");
    for (int hit = 1; hit <= 6; ++hit) {
        // The machine spans two by two cells. This is the corner farthest from the one that the
        // legend names, and a hit there has to count too.
        Destroy({{1, 1}}, DestroyReason::Normal);
        Step();
        EXPECT_EQ(IsHeldBack(), hit % 3 == 0) << hit;
        StepSeconds(1.5);
        EXPECT_FALSE(IsHeldBack());
        // Whole division: hits 1 and 2 give no drink, 3 to 5 give one and 6 gives two.
        EXPECT_EQ(CountOf('D'), hit / 3);
    }
    StepSeconds(3);
    // Its four cells are free again, so what stands above or beside can come in.
    EXPECT_EQ(CountOf('W'), 0);
    // Another piece may stand at {1, 1} by now, but not the same one as at {0, 0}, for that would
    // mean that one piece still spans both.
    EXPECT_FALSE(At({1, 1})->ItemController() && At({1, 1})->ItemController() == ItemAt({0, 0}));
}

TEST_F(SpecialPiecesTest, DrinksLeaveAtTheirExitOnlyWhenNothingCoversThem) {
    Play({"2D3", "3E2"}, R"("legend": {"D": "drink", "E": "drink exit ice"})");
    const Item covered = ItemAt({1, 1});
    StepSeconds(1);
    EXPECT_TRUE(covered);
    // Something holds it back in the very frame in which the way gets free.
    Destroy({{1, 1}}, DestroyReason::Normal);
    // An exit that looked for its drink only at the moment the ice broke would miss this one for
    // good. It has to look again once the mark is off.
    covered->SetIsSelectedDontDestroy(true);
    StepSeconds(0.1);
    covered->SetIsSelectedDontDestroy(false);
    StepSeconds(2);
    EXPECT_FALSE(covered);
    // The upper drink has come down and left by the same exit.
    EXPECT_EQ(CountOf('D'), 0);
}

TEST_F(SpecialPiecesTest, PensGoByTheirColor) {
    Play({"2P3"}, R"("legend": {"P": "pens"}, "colors": [1, 2, 3, 4])");
    // The feature belongs to the piece, so this reference is not used after Leave.
    const auto& pens = dynamic_cast<ItemPenContainerFeature&>(*ItemAt({1, 0})->ItemFeatureHandler());
    EXPECT_EQ(pens.ColorList(), (std::vector{1, 2, 3, 4}));
    const auto hit = [this](int color) {
        // Has to come before the hit: it tells the pens which color is meant, and the hit then
        // takes that one out.
        ItemAt({1, 0})->ValidateMatchRangeClearColor(color);
        Destroy({{1, 0}}, DestroyReason::Normal);
        Step();
    };
    hit(3);
    EXPECT_EQ(pens.ColorList(), (std::vector{1, 2, 4}));
    EXPECT_FALSE(ItemAt({1, 0})->ValidateMatchRangeClearColor(3));
    // To ask changes nothing.
    EXPECT_TRUE(pens.CanMatchRangeClearColor(1));
    hit(4);
    EXPECT_EQ(pens.ColorList(), (std::vector{1, 2}));
    // Of no colour, as by a missile: any of them.
    Destroy({{1, 0}}, DestroyReason::MonkeyClear);
    Step();
    EXPECT_EQ(pens.ColorList().size(), 1u);

    // Enough for its layers, or the last ones could no longer be matched away.
    Leave();
    Play({"2P1"}, R"("legend": {"P": "pens"}, "colors": [1, 2])");
    const Item few = ItemAt({1, 0});
    for (int hits = 0; few && !few->IsDestroying(); ++hits) {
        // Hits 0 to 3 have to be enough. Without a limit, pens left with a color that nobody can
        // match would keep the loop running.
        ASSERT_LT(hits, 4);
        // The hit falls on the cell beside the pens and reaches them from there, in color 1 as
        // long as they take it and in 2 after that.
        Destroy({{0, 0}}, DestroyReason::AutoColorMatch, few->CanMatchRangeClearColor(1) ? 1 : 2);
        Step();
    }
}

TEST_F(SpecialPiecesTest, PowerUmbrellaArrivesEvenIfItIsNoLongerSeen) {
    for (const bool isSeen : {true, false}) {
        SCOPED_TRACE(isSeen);
        PlayMixed(5, 5);
        const auto effect = Engine::SceneObject::Create("Umbrella");
        effect->Add<UmbrellaLauncher>()->ShowUmbrella(effect, ItemAt({2, 2}));
        StepSeconds(0.5);
        EXPECT_TRUE(IsHeldBack());
        // The target goes while the umbrella is on its way. The umbrella has to arrive in the cell
        // all the same, and with the effect object destroyed too it must still release what it
        // holds.
        Destroy({{2, 2}}, DestroyReason::ManualInExplosion);
        if (!isSeen) Engine::Destroy(effect);
        StepSeconds(0.6);
        EXPECT_EQ(SignOf(ItemAt({2, 2})), 'U');
        EXPECT_FALSE(IsHeldBack());
        EXPECT_TRUE(Settle());
        Leave();
    }
}
