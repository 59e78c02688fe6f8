/*
 * Draws patterns in one colour on a live board and checks which matches CombineManager finds
 * there. Draw recolours the pieces that Play has put down, and Found reads the matches back as
 * pairs of resulting kind and piece count. One test goes through shapes, the other changes the
 * state or the covering of the middle piece of a line. Matches are looked up and not carried out,
 * so the same line serves several checks.
 */
#include <map>

#include "match3/board/elements/combine_manager.h"
#include "match3/board/field_board_controller.h"
#include "match3/play/match3_level_mgr.h"
#include "tests/match3/support/board_test.h"

using namespace Match3Engine;

namespace {

class BonusShapes : public BoardTest {
protected:
    // On a board that has no match otherwise, a red piece for each #.
    void Draw(const std::vector<std::string>& shape) {
        for (int row = 0; row < static_cast<int>(shape.size()); ++row) {
            for (int col = 0; col < static_cast<int>(shape[static_cast<size_t>(row)].size()); ++col) {
                const bool isDrawn = shape[static_cast<size_t>(row)][static_cast<size_t>(col)] == '#';
                // The filler runs through 2 to 5, one further with each column and two further
                // with each row: 2 3 4 5, then 4 5 2 3. Neighbours always differ, so no line or
                // square arises by chance.
                ItemAt({col, row})->SetColor(isDrawn ? 1 : 2 + (col + 2 * row) % 4);
            }
        }
    }
    // What they make, and of how many pieces.
    std::multimap<ElementSubType, int> Found() {
        // A multimap, because two matches of the same kind and size must both show up.
        std::multimap<ElementSubType, int> found;
        const auto& board = *Match3EngineMgr::S->Match3LevelMgr()->CurFieldBoard();
        for (const Combine& combine : CombineManager::S->GetAllCombines(board))
            found.emplace(combine.nextType, static_cast<int>(combine.items.size()));
        return found;
    }
};

TEST_F(BonusShapes, EachShapeMakesItsPiece) {
    using enum ElementSubType;
    struct Case {
        std::vector<std::string> shape;
        std::multimap<ElementSubType, int> makes;
    };
    // A corner of 3 and 3 covers five cells but counts 3 + 3 = 6; three across with a stem of four
    // counts 3 + 4 = 7.
    const std::vector<Case> cases{
        {{".###.", ".....", ".....", ".....", "....."}, {{None, 3}}},
        {{"####.", ".....", ".....", ".....", "....."}, {{Item_HorizontalStriped, 4}}},
        {{".....", "...#.", "...#.", "...#.", "...#."}, {{Item_VerticalStriped, 4}}},
        {{".....", "#####", ".....", ".....", "....."}, {{Item_Umbrella, 5}}},
        {{"..#..", "..#..", "..#..", "..#..", "..#.."}, {{Item_Umbrella, 5}}},
        {{".....", ".....", "...##", "...##", "....."}, {{Item_SmallBomb, 4}}},
        // Both lines with all their pieces, the common one twice.
        {{"###..", "#....", "#....", ".....", "....."}, {{Item_BigBomb, 6}}},
        {{".....", "....#", "....#", "..###", "....."}, {{Item_BigBomb, 6}}},
        {{".....", "...#.", ".###.", "...#.", "....."}, {{Item_BigBomb, 6}}},
        {{"..#..", ".###.", "..#..", ".....", "....."}, {{Item_BigBomb, 6}}},
        // A longer stem goes too.
        {{"###..", ".#...", ".#...", ".#...", "....."}, {{Item_BigBomb, 7}}},
        // Two lines apart, and what is no line.
        {{"###..", ".....", "..###", ".....", "....."}, {{None, 3}, {None, 3}}},
        {{"##...", "#....", ".....", ".....", "....."}, {}},
        {{"##...", ".##..", ".....", ".....", "....."}, {}},
    };
    Play({".....", ".....", ".....", ".....", "....."});
    for (const Case& c : cases) {
        Draw(c.shape);
        EXPECT_EQ(Found(), c.makes) << testing::PrintToString(c.shape);
    }
}

TEST_F(BonusShapes, OnlyPiecesAtRestThatCanBeSeenMatch) {
    const std::vector<std::string> line{"###.", "....", "...."};
    Play({"....", "....", "...."});
    Draw(line);
    const Item middle = ItemAt({1, 0});
    // With the middle one out, two single reds are left, too few for a line.
    middle->SetLocked(0);
    EXPECT_TRUE(Found().empty());
    middle->SetState(ElementStateID::Idle);
    EXPECT_EQ(Found().size(), 1u);

    middle->SetJustCreatedItem(true); // still above the board
    EXPECT_TRUE(Found().empty());
    middle->SetJustCreatedItem(false);

    const Element cover = Put({1, 0}, "cover");
    EXPECT_TRUE(Found().empty()) << "or it would match for ever";
    // The fourth red turns the line into one that makes a striped piece, and that the cover
    // doesn't prevent.
    ItemAt({3, 0})->SetColor(1);
    EXPECT_EQ(Found().size(), 1u) << "what makes a bonus piece opens the cover";
    ItemAt({3, 0})->SetColor(2);
    cover->DestroyItem({});

    Put({1, 0}, "ice");
    EXPECT_EQ(Found().size(), 1u);
    Put({1, 0}, "paper-box");
    EXPECT_TRUE(Found().empty());
}

} // namespace
