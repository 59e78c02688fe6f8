/*
 * Sends destroy requests to cells and checks what each one takes away, depending on its reason and
 * on what is stacked there. Most tests use the helper Destroy, and one goes to the pipeline itself
 * to give each request its own delay. After a step they read the layers left and whether the piece
 * is breaking.
 */
#include "engine/scene/scene_object.h"
#include "tests/match3/destruction/destruction_test.h"

using namespace Match3Engine;
using enum DestroyReason;

namespace {

class HitsTest : public DestructionTest {};

} // namespace

// One request takes one layer off what it reaches in a cell, whatever is stacked there.
TEST_F(HitsTest, TakeOneLayerOffWhatTheyReach) {
    struct Case {
        const char* stack;
        DestroyReason reason;
        bool isPieceHit;
        int tilesLeft, holdersLeft;
    };
    // What holds the piece takes the hit first: ice:2 goes down to one layer while the piece and
    // both tile layers are spared. A paper box shields them too, but a colour match in its own
    // cell doesn't even cost it a layer. A cell without a piece still loses a tile layer.
    const Case cases[] = {
        {"red tile:2", AutoColorMatch, true, 1, 0},
        {"red tile:2", ManualInExplosion, true, 1, 0},
        {"red tile:2 ice:2", AutoColorMatch, false, 2, 1},
        {"red tile:2 ice:2", ManualInExplosion, false, 2, 1},
        {"red tile:2 paper-box:2", AutoColorMatch, false, 2, 2},
        {"none tile:2", Normal, false, 1, 0},
        {"none tile:2", ManualInExplosion, false, 1, 0},
        // A drink survives explosions, but what it stands on doesn't.
        {"drink tile:2", ManualInExplosion, false, 1, 0},
        {"drink tile:2", Collected, true, 1, 0},
        {"metal-box tile:2", MonkeyClear, true, 1, 0},
    };
    for (const Case& test : cases) {
        SCOPED_TRACE(std::string(test.stack) + ", " + Engine::EnumName(test.reason));
        Play({"2s2", "323"}, std::string(R"("legend": {"s": ")") + test.stack + "\"}");
        // Given twice, as a piece that belongs to two matches is.
        Destroy({{1, 0}, {1, 0}}, test.reason, 1);
        Step();
        // The cells with "none" have no piece to ask, so its presence is checked first.
        EXPECT_EQ(ItemAt({1, 0}) && ItemAt({1, 0})->IsDestroying(), test.isPieceHit);
        EXPECT_EQ(Layers({1, 0}, ElementType::BaseBoard), test.tilesLeft);
        EXPECT_EQ(Layers({1, 0}, ElementType::Parasitism), test.holdersLeft);
        Leave();
    }
}

TEST_F(HitsTest, BreakACoverOnlyWhereABonusPieceIsMade) {
    for (const DestroyReason reason : {AutoColorMatch, ManualInExplosion, MonkeyClear, AutoBonusCombine}) {
        Play({"2s2", "323"}, R"("legend": {"s": "red cover"})");
        Destroy({{1, 0}}, reason, 1);
        Step();
        // The cover has one layer. It withstands a match, an explosion and a missile, and goes
        // only when pieces combine into a bonus.
        EXPECT_EQ(Layers({1, 0}, ElementType::Mask), reason == AutoBonusCombine ? 0 : 1)
            << Engine::EnumName(reason);
        Leave();
    }
}

TEST_F(HitsTest, PassByPiecesThatAreTakenButNotWhatTheyStandOn) {
    Play({"ssss", "2323"}, R"("legend": {"s": "small-bomb tile:2"})");
    // Three different marks, each enough to spare its piece. The fourth piece has none and shows
    // what happens otherwise: it breaks and its explosion is queued. The tiles go from two layers
    // to one under all four.
    ItemAt({0, 0})->SetIgnoreDestroy(true);
    ItemAt({1, 0})->SetIsSelectedDontDestroy(true);
    ItemAt({2, 0})->SetJustCreatedItem(true);
    const std::vector<Cell> row{{0, 0}, {1, 0}, {2, 0}, {3, 0}};
    Destroy(row, Normal);
    Step();
    for (const Cell cell : row) {
        SCOPED_TRACE(cell.x);
        EXPECT_EQ(Layers(cell, ElementType::BaseBoard), 1);
        EXPECT_EQ(ItemAt(cell)->IsDestroying(), cell.x == 3);
        EXPECT_EQ(Explosions().IsExplosionAlreadyInList(ExplosionType::Small, cell), cell.x == 3);
    }
}

TEST_F(HitsTest, ReachALargePieceOnceAndSpareWhatABowlStandsOn) {
    Play({"W.G.", "....", "1212"},
         R"("legend": {"W": "vending-machine tile:2", "G": "goldfish-bowl tile:2"})");
    // Three cells of each large piece are named in one request, which must count as one hit. The
    // tile below the machine loses a layer, the one below the bowl keeps both.
    Destroy({{0, 0}, {1, 0}, {0, 1}, {2, 0}, {3, 0}, {3, 1}}, ManualInExplosion);
    Step();
    EXPECT_EQ(ItemAt({0, 0})->GetLayerCount(), 5);
    EXPECT_EQ(Layers({0, 0}, ElementType::BaseBoard), 1);
    EXPECT_EQ(ItemAt({2, 0})->GetLayerCount(), 4);
    EXPECT_EQ(Layers({2, 0}, ElementType::BaseBoard), 2);
}

TEST_F(HitsTest, WaitForTheirTimeAndRunNewestFirst) {
    Play({"12345"});
    StopFalling();
    const auto hit = [this](int column, float delay) {
        Pipeline().HandleDestroy({At({column, 0})}, Normal, delay);
    };
    // Three requests in the same frame: the waiting one in the middle must not hold up the others.
    hit(0, 0);
    hit(1, 0.5f);
    hit(2, 0);
    Step();
    EXPECT_TRUE(ItemAt({0, 0})->IsDestroying() && ItemAt({2, 0})->IsDestroying());
    EXPECT_FALSE(ItemAt({1, 0})->IsDestroying());
    // About 0.47 s have gone here, just short of the delay of 0.5 s; the next step passes it.
    StepSeconds(0.45);
    EXPECT_FALSE(ItemAt({1, 0})->IsDestroying());
    StepSeconds(0.1);
    EXPECT_TRUE(ItemAt({1, 0})->IsDestroying());

    // A reason that only handlers use.
    Destroy({{3, 0}}, MatchRangeClear);
    Step();
    // A reason without a handler leaves the piece alone and only writes to the log.
    EXPECT_FALSE(ItemAt({3, 0})->IsDestroying());
    EXPECT_TRUE(Logged("Destroy handler not found: MatchRangeClear"));
}

TEST_F(HitsTest, OfAMatchReachWhatStandsAroundIt) {
    Play(
        {"2fb2f", //
         "f111X", //
         "2iP2f"},
        R"("legend": {"f": "fish:2", "b": "paper-box:2 red", "X": "metal-box:2", "i": "ice:2 green", "P": "pens"},
            "colors": [1, 2, 3, 4])");
    // The match takes columns 1 to 3 of the middle row. The fish at (0, 1) and (1, 0) and the
    // paper box at (2, 0) touch it by a side and go from two layers to one. The fish at (4, 0)
    // only touches a corner and keeps both.
    Destroy({{1, 1}, {2, 1}, {3, 1}}, ManualColorMatch, 1);
    Step();
    EXPECT_EQ(ItemAt({0, 1})->GetLayerCount(), 1);
    EXPECT_EQ(ItemAt({1, 0})->GetLayerCount(), 1);
    EXPECT_EQ(Layers({2, 0}, ElementType::Parasitism), 1);
    EXPECT_EQ(ItemAt({2, 2})->GetLayerCount(), 3);
    // Metal and ice don't mind, and corners are too far away.
    EXPECT_EQ(ItemAt({4, 1})->GetLayerCount(), 2);
    EXPECT_EQ(Layers({1, 2}, ElementType::Parasitism), 2);
    EXPECT_EQ(ItemAt({4, 0})->GetLayerCount(), 2);

    // The red pen has gone.
    Destroy({{3, 2}}, ManualColorMatch, 1);
    Step();
    // This match lies right beside the pens, yet they keep the three layers they had.
    EXPECT_EQ(ItemAt({2, 2})->GetLayerCount(), 3);
}

TEST_F(HitsTest, LetAThirdOfThePiecesShine) {
    int lights = 0;
    const auto count = [&lights](int, Tovin::Args args) {
        // The flag adds 0 or 1 for each destroyed piece.
        lights += args.Get<const DestroyItem*>(4)->shouldSpawnItemLightEffect;
    };
    Tovin::EventSystem::S->Register(Match3EventID::OnElementDestroyed, count);
    Play({"1213121"});
    Destroy({{0, 0}, {1, 0}, {2, 0}, {3, 0}, {4, 0}, {5, 0}, {6, 0}}, Normal);
    StepSeconds(1);
    EXPECT_EQ(destroyed.size(), 7u);
    // A third of seven is 2.33, and three pieces are expected to shine.
    EXPECT_EQ(lights, 3);
}
