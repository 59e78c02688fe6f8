/*
 * Levels are written as rows of signs, loaded into the real match-3 engine and read back with
 * Pieces() in the same manner. Cells are given as column and row, counted from the upper left. The
 * tests cover how a board is set up, from pieces, holes and large pieces to random filling, chosen
 * props and the rim, and that leaving a level clears it away. Where a test loads several levels,
 * Leave() comes between them.
 */
#include <set>

#include "engine/base/random.h"
#include "engine/scene/scene_object.h"
#include "match3/board/cells/square_border.h"
#include "match3/board/elements/combine_manager.h"
#include "match3/board/field_board_controller.h"
#include "match3/play/match3_level_mgr.h"
#include "match3/play/skills/prop_mgr.h"
#include "tests/match3/support/board_test.h"

using namespace Match3Engine;

using Rows = std::vector<std::string>;

namespace {

class Board : public BoardTest {
protected:
    static FieldBoardController& TheBoard() { return *Match3EngineMgr::S->Match3LevelMgr()->CurFieldBoard(); }
};

} // namespace

TEST_F(Board, StandsAsTheLevelDrawsIt) {
    Play({"12 3", ".Mm.", "3121"}, R"("legend": {"M": "monkey:2", "m": "metal-box"})");
    ASSERT_TRUE(Settle());
    const Rows pieces = Pieces();
    EXPECT_EQ(pieces[0], "12 3");
    // The outer two cells are filled at random, so just the middle is compared. The metal box
    // reads back as X.
    EXPECT_EQ(pieces[1].substr(1, 2), "MX");
    EXPECT_EQ(pieces[2], "3121");
    // The 2 after the colon in the legend is the number of layers.
    EXPECT_EQ(ItemAt({1, 1})->GetLayerCount(), 2);
    EXPECT_FALSE(At({2, 0})->CanGoInto() || At({2, 0})->CanGoOut() || At({2, 0})->CanSwitch()) << "a hole";
}

TEST_F(Board, GivesALargePieceAllItsCells) {
    Play({"1212", "2G12", "1321", "2112"}, R"("legend": {"G": "goldfish-bowl"})");
    const Item bowl = ItemAt({1, 1});
    // The bowl is drawn in one cell and spreads to the right and down, taking the places of the 1
    // beside it and of the 3 and 2 below.
    EXPECT_EQ(Pieces(), (Rows{"1212", "2GG2", "1GG1", "2112"}));
    for (const Cell cell : {Cell{1, 1}, {2, 1}, {1, 2}, {2, 2}}) {
        EXPECT_EQ(ItemAt(cell), bowl);
        EXPECT_EQ(At(cell)->GetLinkedSquareList().size(), 4u);
    }
    const auto elements = TheBoard().GetElementList();
    // Four cells share the bowl, yet it may be listed once, or whatever walks the list would treat
    // it four times.
    EXPECT_EQ(std::count(elements.begin(), elements.end(), bowl), 1);
}

// The fixed pair in the middle is the hard part: another 2 at either end of it would make a match
// of three. Several seeds are tried, as one might be lucky.
TEST_F(Board, StartsWithoutMatches) {
    for (uint64_t seed = 1; seed <= 5; ++seed) {
        Engine::Random::SetSeed(seed);
        Load(
            R"({"moves": 9, "colors": [1, 2, 3], "board": [".......", ".......", "...22..", ".......", "......."]})");
        Step(10);
        EXPECT_TRUE(CombineManager::S->GetAllCombines(TheBoard()).empty()) << "seed " << seed;
        EXPECT_EQ(Pieces()[2].substr(3, 2), "22") << "what the level wants stays";
        Leave();

        // Also where the level itself asks for pieces of any colour.
        auto level = std::make_unique<LevelData>();
        for (const auto& square : level->fieldDBData->squareDataArray) {
            square->AddElementData(
                ElementData::Make(ElementType::Item, ElementSubType::Item_Normal, 1, kRandomSubId));
        }
        Load(std::move(level));
        Step(10);
        EXPECT_TRUE(CombineManager::S->GetAllCombines(TheBoard()).empty()) << "seed " << seed;
        Leave();
    }
}

TEST_F(Board, ComesAndGoesWithoutATrace) {
    Load(R"({"moves": 9, "board": ["..", ".."]})");
    // Counted with a level loaded, to compare like with like. Components left behind by Leave
    // would make the later counts larger.
    const int before = static_cast<int>(Engine::FindComponents<Engine::Component>().size());
    Leave();
    EXPECT_FALSE(Match3EngineMgr::S);
    for (int i = 0; i < 2; ++i) {
        Load(R"({"moves": 9, "board": ["..", ".."]})");
        EXPECT_EQ(static_cast<int>(Engine::FindComponents<Engine::Component>().size()), before);
        EXPECT_EQ(ItemAt({0, 0})->GetElementName(), "Item_1");
        Leave();
    }
}

TEST_F(Board, PlacesTheChosenPropsOnce) {
    PropMgr::S->OnPropSelected(BoostType::Item_HorizontalAndVertical);
    PropMgr::S->OnPropSelected(BoostType::Item_Umbrella);
    Play({"121", "2o2", "121"});
    ASSERT_TRUE(Settle());
    std::multiset<char> signs;
    for (const std::string& row : Pieces()) signs.insert(row.begin(), row.end());
    // Two pieces that clear a row or a column, in whatever mixture, and one umbrella.
    EXPECT_EQ(signs.count('h') + signs.count('v') + signs.count('U'), 3u);
    EXPECT_TRUE(PropMgr::S->SelectedPropList().empty());
    EXPECT_EQ(PropMgr::S->LevelUsedPropList().size(), 2u);
    Leave();

    // Two pieces are wanted, and there is one.
    PropMgr::S->ClearLevelUsedProp();
    // The prop needs two pieces, but the second one is under ice and can't be used. So it isn't
    // placed by half: the board stays as drawn, with the piece under the red ice read back as 1.
    PropMgr::S->OnPropSelected(BoostType::Item_HorizontalAndVertical);
    Play({"1i"}, R"("legend": {"i": "red ice"})");
    ASSERT_TRUE(Settle());
    EXPECT_EQ(Pieces(), (Rows{"11"}));
    // The choice is dropped although nothing was placed, and the prop doesn't count as used.
    EXPECT_TRUE(PropMgr::S->SelectedPropList().empty() && PropMgr::S->LevelUsedPropList().empty());
}

TEST_F(Board, DrawsPiecesWithoutRepeating) {
    Play({"12i", "2bb"}, R"("legend": {"i": "red ice", "b": "small-bomb"})");
    EXPECT_EQ(TheBoard().GetRandomNormalItems(2).size(), 2u);
    // More are asked for than there are. The 1 and the two 2s qualify, while the iced piece and
    // the bombs don't, which leaves 3.
    const auto all = TheBoard().GetRandomNormalItems(9);
    // Compares by address, so two pieces of the same colour still count as two.
    EXPECT_EQ(std::set(all.begin(), all.end(), [](auto& a, auto& b) { return a.Get() < b.Get(); }).size(),
              3u);
    EXPECT_TRUE(TheBoard().GetRandomNormalItems(-1).empty());
    // A piece marked like this is passed over, so two of the three are left.
    ItemAt({0, 0})->SetIsSelectedDontDestroy(true);
    EXPECT_EQ(TheBoard().GetRandomNormalItemsNotParasitism(9).size(), 2u);
}

TEST_F(Board, DrawsARimAroundItsCells) {
    Play({"12 ", "212", " 21"});
    // Writes the eight border slots of a cell as one sign each. The closing bracket stands for any
    // type not named before it.
    const auto lines = [this](Cell cell) {
        std::string text;
        for (int slot = 0; slot < 8; ++slot) {
            const BorderType type = At(cell)->GetSquareBorder().GetBoardType(slot);
            text += type == BorderType::None                        ? '.'
                    : type == BorderType::HalfBorder                ? '-'
                    : type == BorderType::BorderTopLeftOutBoardLine ? '('
                                                                    : ')';
        }
        return text;
    };
    EXPECT_EQ(lines({0, 0}), "(-....-(") << "a corner of the board";
    // Has neighbours on all four sides. The holes at two of its corners don't give it a border.
    EXPECT_EQ(lines({1, 1}), "........");
    EXPECT_EQ(lines({2, 0}), ".....)).") << "a hole, into which the board's corner turns";
    EXPECT_EQ(lines({1, 0}), "-(()....") << "leaves that corner to the hole";
}
