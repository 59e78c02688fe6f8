/*
 * Tries the board's small helpers: color counts, picks of cells, tutorial masks, motion formulas,
 * saved records, CSV files, enum names and list functions. Tests that need squares or pieces play
 * a small board first.
 */
#include "engine/render/material.h"
#include "engine/storage/files.h"
#include "match3/board/cells/square_util.h"
#include "match3/board/enum_util.h"
#include "match3/board/field_board_controller.h"
#include "match3/board/levels/csv_util.h"
#include "match3/board/levels/database_util.h"
#include "match3/board/linq_utils.h"
#include "match3/board/match3_utils.h"
#include "match3/play/match3_level_mgr.h"
#include "tests/match3/support/board_test.h"

using namespace Match3Engine;

namespace {

class BoardUtils : public BoardTest {};

struct Record {
    int count = 0;
    std::string name;
    template <class V> void Fields(V& v) {
        v("count", count);
        v("name", name);
    }
};

} // namespace

TEST_F(BoardUtils, TellsWhereAColorWouldStandInLine) {
    Play({"1132", "2132", "i1p1", "2222"}, R"("legend": {"i": "red ice", "p": "red paper-box"})");
    EXPECT_EQ(SquareUtil::GetMatchColorAround(At({1, 3}), 1), 2) << "two above";
    // Red stands to the left and, in the paper box, below. The two are in different lines, so
    // neither counts.
    EXPECT_EQ(SquareUtil::GetMatchColorAround(At({2, 1}), 1), 0) << "one on two sides";
}

TEST_F(BoardUtils, PicksAThirdOfThePiecesToShine) {
    Play({"1212121"});
    const auto items = Match3EngineMgr::S->Match3LevelMgr()->CurFieldBoard()->GetItemList();
    // The third is rounded up: 7 pieces give 3, and 3 give 1.
    for (const auto& [count, lit] : {std::pair<size_t, size_t>{7, 3}, {3, 1}, {0, 0}}) {
        auto places = Match3Utils::GetNeedSpawnItemLightEffectPosition(std::span(items).first(count));
        EXPECT_EQ(places.size(), lit);
        // unique drops only equal neighbors, so the places are sorted first; x is enough on a
        // board of one row.
        std::sort(places.begin(), places.end(), [](auto a, auto b) { return a.x < b.x; });
        EXPECT_EQ(std::unique(places.begin(), places.end()), places.end());
    }
}

TEST_F(BoardUtils, CutsMasksAtHoles) {
    Play({"121 12121"});
    // The hole at column 3 leaves columns 0 to 2 and 4 to 8. The second part has its middle at
    // column 6, and a cell is 0.9 wide.
    const auto masks = Match3Utils::ChangeRowSquareToTutorialMaskData(0);
    ASSERT_EQ(masks.size(), 2u);
    EXPECT_FLOAT_EQ(masks[0].width, 3 * 0.9f);
    EXPECT_FLOAT_EQ(masks[1].width, 5 * 0.9f);
    EXPECT_FLOAT_EQ(masks[1].CenterPos.x, 6 * 0.9f);
    EXPECT_EQ(Match3EngineMgr::S->Match3LevelMgr()->CurFieldBoard()->TutorialMaskDataList().size(), 8u);
}

TEST_F(BoardUtils, KnowsItsMaths) {
    // The arguments are speed, distance and acceleration. Without acceleration 6 / 2 gives 3; from
    // rest, 8 = 4 * t * t / 2 gives 2.
    EXPECT_FLOAT_EQ(Match3Utils::GetTimeByDisSpeedAndAcceleration(2, 6, 0), 3);
    EXPECT_FLOAT_EQ(Match3Utils::GetTimeByDisSpeedAndAcceleration(0, 8, 4), 2);
    const Engine::Vec3 turned = Match3Utils::GetNewPointByRotateOtherPoint(90, {1, 0, 5}, {0, 0, 0});
    EXPECT_LT(glm::distance(turned, Engine::Vec3(0, 1, 0)), 1e-5f);
}

TEST_F(BoardUtils, KeepsRecordsInTheSettings) {
    // The quotes in the name must survive being stored and read again.
    DatabaseUtil::Save("record", Record{3, "\"three\""});
    EXPECT_EQ(DatabaseUtil::Load<Record>("record").name, "\"three\"");
    EXPECT_EQ(DatabaseUtil::Load<Record>("nothing").count, 0);

    const std::string folder = dataFolder.Path() + "/new/";
    EXPECT_TRUE(CsvUtil::WriteToCSV(folder, "table", "a,b"));
    EXPECT_EQ(Engine::Files::ReadWhole(folder + "table.csv"), "a,b\n");

    EXPECT_EQ(EnumUtil::ConvertStringToEnum<ElementSubType>("Item_Fish"), ElementSubType::Item_Fish);
    EXPECT_THROW(EnumUtil::ConvertStringToEnum<ElementSubType>("item_fish"), std::invalid_argument);
    EXPECT_EQ(EnumUtil::GetValues<ElementType>().size(), 6u);
    std::vector list{1, 2, 3};
    // The list grows while it is walked. Six entries at the end mean that just the first three
    // were visited.
    LinqUtils::ForEachY(list, [&](int i) { list.push_back(i); });
    EXPECT_EQ(list.size(), 6u);
    EXPECT_EQ(LinqUtils::ElementAtOrDefault(list, -1, 9), 9);
}
