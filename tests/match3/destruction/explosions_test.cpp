/*
 * Sets off explosions on boards whose pieces don't fall, and checks which cells they clear, how
 * they spread, who goes first and what they trigger. AddExplosion queues them and stepping time
 * runs them. The recorded list of destroyed cells gives the order of breaking, and Cleared draws
 * the same cells as rows to compare with a picture. The last test reads the shapes themselves,
 * without a board.
 */
#include "engine/scene/scene_object.h"
#include "match3/destruction/explosion_config_behaviour.h"
#include "match3/destruction/explosion_config_mgr.h"
#include "tests/match3/destruction/destruction_test.h"

using namespace Match3Engine;
using enum ExplosionType;

namespace {

class ExplosionsTest : public DestructionTest {
protected:
    void Explode(ExplosionType type, Cell center, float delay = 0) {
        Explosions().AddExplosion(type, center, DestroyReason::ManualInExplosion, delay);
    }
};

} // namespace

TEST_F(ExplosionsTest, ClearTheirShapes) {
    // The middle of each picture is the centre (3, 3). Small reaches one cell and Intermediate
    // two, as full squares of 9 and 25 cells. Big reaches two as well but lacks the corners, which
    // leaves 21. Super, Legendary and ClearAll fill a board of this size.
    const std::pair<ExplosionType, Rows> shapes[] = {
        {Small, {".......", ".......", "..###..", "..###..", "..###..", ".......", "......."}},
        {Intermediate, {".......", ".#####.", ".#####.", ".#####.", ".#####.", ".#####.", "......."}},
        {Big, {".......", "..###..", ".#####.", ".#####.", ".#####.", "..###..", "......."}},
        {Super, Rows(7, "#######")},
        {Legendary, Rows(7, "#######")},
        {Horizontal, {".......", ".......", ".......", "#######", ".......", ".......", "......."}},
        {Vertical, Rows(7, "...#...")},
        {Horizontal3, {".......", ".......", "#######", "#######", "#######", ".......", "......."}},
        {Vertical3, Rows(7, "..###..")},
        {Cross, {"...#...", "...#...", "...#...", "#######", "...#...", "...#...", "...#..."}},
        {Cross3, {"..###..", "..###..", "#######", "#######", "#######", "..###..", "..###.."}},
        {ClearAll, Rows(7, "#######")},
    };
    for (const auto& [type, shape] : shapes) {
        SCOPED_TRACE(Engine::EnumName(type));
        PlayMixed(7, 7);
        StopFalling();
        Explode(type, {3, 3});
        StepSeconds(2);
        EXPECT_EQ(Cleared(), shape);
        // Whatever the shape, the centre breaks first.
        EXPECT_EQ(destroyed.front(), (Cell{3, 3}));
        Leave();
        // The list belongs to the fixture and would carry this shape's cells into the next one.
        destroyed.clear();
    }
}

TEST_F(ExplosionsTest, SpreadRingByRing) {
    PlayMixed(7, 1);
    StopFalling();
    Explode(Horizontal, {2, 0});
    // The first frame makes it its turn, in the second it goes off.
    Step(2);
    const auto reached = [this] {
        std::string row;
        for (int column = 0; column < 7; ++column) row += ItemAt({column, 0})->IsDestroying() ? '#' : '.';
        return row;
    };
    EXPECT_EQ(reached(), "..#....");
    // A ring takes 1/15 s. After one, columns 1 to 3 are breaking; after three, the reach is -1 to
    // 5, cut off at the left edge, so column 6 is still whole.
    StepSeconds(1 / 15.0);
    EXPECT_EQ(reached(), ".###...");
    StepSeconds(2 / 15.0);
    EXPECT_EQ(reached(), "######.");
}

TEST_F(ExplosionsTest, TakeTurnsAndDontRepeat) {
    PlayMixed(9, 9);
    StopFalling();
    Explode(Small, {1, 1}, 0.1f);
    // Gives the first explosion its turn, so that only the later ones are sorted among themselves.
    Step();
    Explode(Small, {4, 4}, 1.2f);
    Explode(Small, {7, 1});
    Explode(Small, {7, 7}, 0.5f);
    Explode(Small, {7, 1});
    EXPECT_TRUE(Explosions().IsExplosionAlreadyInList(Small, {7, 1}));
    EXPECT_FALSE(Explosions().IsExplosionAlreadyInList(Big, {7, 1}));
    StepSeconds(4);
    // Four squares of nine cells.
    EXPECT_EQ(destroyed.size(), 36u);
    // One only goes before another that waits a whole second longer.
    const std::vector<Cell> order{{1, 1}, {7, 1}, {4, 4}, {7, 7}};
    // Keeps the four centres, whose order shows the order of the explosions.
    std::erase_if(destroyed, [&](Cell cell) { return std::ranges::find(order, cell) == order.end(); });
    EXPECT_EQ(destroyed, order);
    EXPECT_FALSE(Explosions().IsExplosionAlreadyInList(Small, {7, 1}));
}

TEST_F(ExplosionsTest, SetOffTheBonusPiecesTheyReach) {
    PlayMixed(7, 7);
    StopFalling();
    Put({3, 3}, "horizontal");
    Put({6, 3}, "vertical");
    Put({6, 6}, "small-bomb");
    // Just made by a match, and taken for something else.
    Put({0, 3}, "vertical").As<ElementItemController>()->SetIgnoreDestroy(true);
    Put({1, 3}, "vertical").As<ElementItemController>()->SetIsSelectedDontDestroy(true);
    // A single hit starts a chain: the horizontal piece clears row 3, reaches the vertical one at
    // (6, 3), whose column reaches the small bomb at (6, 6), which adds the cells around it. The
    // two marked pieces at the left of row 3 are passed by and don't go off.
    Destroy({{3, 3}}, DestroyReason::SkillExplodeArea);
    StepSeconds(3);
    EXPECT_EQ(Cleared(), (Rows{"......#", "......#", "......#", "..#####", "......#", ".....##", ".....##"}));
    EXPECT_FALSE(ItemAt({0, 3})->IgnoreDestroy());
}

TEST_F(ExplosionsTest, ReachWhatTheirFirstDrawingSays) {
    // Builds a drawing just long enough to read its offsets. They are copied before the drawing is
    // destroyed.
    const auto draw = [](const char* name, Rows rows) {
        auto drawing = Engine::MakePrototype(name);
        const auto config = drawing->Add<ExplosionConfigBehaviour>();
        config->explosionType = Single;
        config->itemList = std::move(rows);
        const auto offsets = config->GetTakenOffsets();
        Engine::Destroy(drawing);
        return offsets;
    };
    // Offsets count from column 4 of row 4: a mark there is (0, 0), and marks at columns 0 and 8
    // of row 0 are (-4, -4) and (4, -4). Rows may be short or left out.
    EXPECT_EQ(draw("lone", {"", "", "", "", "....#"}), (std::vector<Cell>{{0, 0}}));
    EXPECT_EQ(draw("corners", {"#.......#"}), (std::vector<Cell>{{-4, -4}, {4, -4}}));
    // Asking for the shape of Single throws, and the two drawings made above with that type don't
    // change this.
    EXPECT_THROW(ExplosionConfigMgr::S->GetElementCoordInRange(Single), std::out_of_range);
    // A bomb has to reach itself, and a pair its hidden half.
    for (const ExplosionType type : {Small, Intermediate, Big, Super, Legendary}) {
        const auto& reached = ExplosionConfigMgr::S->GetElementCoordInRange(type);
        for (const Cell cell : {Cell{0, 0}, Cell{1, 0}, Cell{-1, 0}, Cell{0, 1}, Cell{0, -1}})
            EXPECT_NE(std::ranges::find(reached, cell), reached.end()) << Engine::EnumName(type);
    }
}
