/*
 * Feeds small JSON levels to ReadLevel and checks the LevelData that comes out, the message with
 * which a faulty text is refused, and that changes to a deep copy don't reach its source. Read()
 * goes from text to document to FieldReader to level, and Stack() turns the elements of one cell
 * into a string that can be compared. The constructor loads the element configs before a text is
 * read.
 */
#include "match3/board/levels/level_reader.h"
#include "engine/templates/authored_json.h"
#include "match3/board/elements/element_config_mgr.h"
#include "match3/board/elements/element_type.h"
#include "match3/play/targets/target_data.h"
#include "tests/support/framework_test.h"

using namespace Match3Engine;

namespace {

class Levels : public FrameworkTest {
protected:
    Levels() { ElementConfigMgr::S->LoadAllConfigs(); }

    static std::unique_ptr<LevelData> Read(const std::string& json) {
        const Engine::JsonDocument document = Engine::ParseAuthoredJson(json);
        Engine::FieldReader reader(document.Root());
        return ReadLevel(reader);
    }
    // Kinds with their layers and variants, from the floor up.
    static std::string Stack(const LevelData& level, int col, int row) {
        // An entry is kind, layers, variant and a space, so two layers of ice read
        // "Parasitism_Ice:2#1 ". A cell with nothing but ground gives an empty string.
        std::string text;
        for (const auto& element : level.GetSquareData(col, row)->elementDataList) {
            if (element->elementType == ElementType::Ground) continue;
            text += Engine::EnumName(element->elementSubType) + ":" + std::to_string(element->layerCount) +
                    "#" + std::to_string(element->subId) + " ";
        }
        return text;
    }
};

} // namespace

TEST_F(Levels, ReadWhatTheirTextsDraw) {
    // Coordinates are column first, then row. The overlay's "i" lands on the plain cell at column
    // 0, row 1, and the space in row 0 of the board makes column 0 begin with a hole.
    const auto level = Read(R"({
        "moves": 12, "colors": [1, 5], "odds": [0.9, 0.1],
        "targets": {"ice": 3, "blue": 20},
        "legend": {"i": "red ice:2 tile", "G": "goldfish-bowl", "e": "any exit"},
        "overlay": ["....", "i...", "...."],
        "teleports": [{"from": [3, 0], "to": [0, 1], "hidden": true}],
        "fences": {"below": [[1, 0]], "right": [[0, 0]]},
        "limit": {"piece": "drink", "onBoard": 1, "inAll": 4},
        "fallWays": [{"cells": [[2, 0]], "order": "Disorder", "pieces": ["red|any", "fish:2"]}],
        "board": [" 1..", ".G.e", "...."]
    })");
    EXPECT_EQ(Stack(*level, 1, 0), "Item_Normal:1#1 ");
    // In "red ice:2 tile" only the ice names a number; the other two get one layer.
    EXPECT_EQ(Stack(*level, 0, 1), "Item_Normal:1#1 Parasitism_Ice:2#1 BaseBoard_Normal:1#1 ");
    // The legend gives no number here, and the bowl comes with five layers.
    EXPECT_EQ(Stack(*level, 1, 1), "Item_GoldfishBowl:5#1 ");
    EXPECT_FALSE(level->GetSquareData(0, 0)->HasGround());
    EXPECT_TRUE(level->GetSquareData(3, 1)->IsNuddleExitPoint());
    // Column 0 has a hole on top, so its entry is at row 1. Column 1 has its entry at row 0 and
    // none below it.
    EXPECT_TRUE(level->GetSquareData(0, 1)->isEnterPoint && level->GetSquareData(1, 0)->isEnterPoint);
    EXPECT_FALSE(level->GetSquareData(1, 1)->isEnterPoint);

    EXPECT_TRUE(level->GetSquareData(3, 0)->IsTeleportEnterPoint());
    // The link is asked from the exit and names the entrance.
    EXPECT_EQ(level->GetSquareData(0, 1)->GetLinkedTeleportCoord(), (Tovin::Vector2Int{3, 0}));
    EXPECT_FALSE(level->GetSquareData(0, 1)->GetShowTeleportEffectValue());
    // Written as below (1, 0), the fence is found with its two cells given the other way round.
    EXPECT_TRUE(level->fieldDBData->fenceData.GetFence({1, 1}, {1, 0}));
    EXPECT_EQ(level->fieldDBData->fenceData.fenceDataList.size(), 2u);

    EXPECT_EQ(level->targetData->targetItemList[0].elementSubType, ElementSubType::Parasitism_Ice);
    EXPECT_EQ(level->GetTargetCount(ElementSubType::Item_Normal, 5), 20);
    // A color that is no target gives -1, not 0.
    EXPECT_EQ(level->GetTargetCount(ElementSubType::Item_Normal, 1), -1);
    EXPECT_FLOAT_EQ(level->GetElementColorDataList()[0].probability, 0.9f);
    // The limit is on drinks, and the fall way names none.
    EXPECT_FALSE(level->IsHaveLimitElementInFallWayData());
    const auto& fallWay = level->GetSquareData(2, 0)->squareFallWayData.fallWayList;
    // "red|any" is one entry with two variants: 1 for red and -1 for any.
    EXPECT_EQ(fallWay[0].subIdList, (std::vector{1, -1}));
    EXPECT_EQ(fallWay[1].layerCount, 2);
}

TEST_F(Levels, AreRefusedWithTheFault) {
    // Each text is the inside of a JSON object, and the fault need only be a part of the message.
    // A bowl takes up more than its own cell: those at (1, 0) and (0, 1) both want (1, 1), and one
    // in the last column of a board two wide wants column 2.
    const struct {
        const char* text;
        const char* fault;
    } cases[]{
        {R"("board": ["..", "."])", "row 1 is 1 cells long"},
        {R"("board": [])", "there is none"},
        {R"("board": ["x"])", "doesn't explain 'x'"},
        {R"("board": ["x"], "legend": {"x": "dragon"})", "'dragon'"},
        {R"("board": ["x"], "legend": {"x": "ice:"})", "no number"},
        {R"("board": ["..", ".G"], "legend": {"G": "goldfish-bowl"})", "column 2, row 1 is off the board"},
        {R"("board": [".."], "fences": {"below": [[0, 0]]})", "fences"},
        {R"("board": [".."], "teleports": [{"from": [0, 0], "to": [0, 9]}])", "teleports"},
        {R"("board": [".."], "teleports": [{"from": [0, 0], "to": [0, 0]}])", "where it begins"},
        {R"("board": [".", "."], "teleports": [{"from": [0, 1], "to": [0, 0]}])", "for ever"},
        // Down the left side, over to the right, down and back again.
        {R"("board": ["..", ".."],
            "teleports": [{"from": [0, 1], "to": [1, 0]}, {"from": [1, 1], "to": [0, 0]}])",
         "for ever"},
        {R"("board": [".", "."], "fallWays": [{"cells": [[0, 1]], "pieces": ["red"]}])", "entries"},
        {R"("board": ["."], "fallWays": [{"cells": [[0, 0]], "pieces": []}])", "empty"},
        {R"("board": ["."], "fallWays": [{"cells": [[0, 0]], "pieces": ["ice"]}])", "no piece that falls"},
        {R"("board": ["."], "fallWays": [{"cells": [[0, 0]], "pieces": ["red|fish"]}])", "mixes kinds"},
        {R"("board": ["."], "limit": {"piece": "goldfish-bowl"})", "no piece that falls"},
        {R"("board": [" G.", "G..", "..."], "legend": {"G": "goldfish-bowl"})", "over each other"},
        {R"("board": ["."], "colors": [7])", "colors"},
        {R"("board": ["x"], "legend": {"x": "ice:0"})", "no layers"},
        {R"("board": ["."], "targets": {"red": 0})", "count"},
        {R"("board": ["x", "."], "legend": {"x": "none ice"})", "nothing can come in at column 0, row 0"},
        {R"("board": [".x"], "legend": {"x": "none paper-box entry"}, "entries": "marked")", "nothing can"},
    };
    for (const auto& c : cases) {
        const std::string text = "{" + std::string(c.text) + "}";
        try {
            // Getting past this call is itself the failure. An exception other than
            // std::runtime_error isn't caught here, so it ends the loop and fails the test.
            Read(text);
            ADD_FAILURE() << "was taken: " << text;
        } catch (const std::runtime_error& error) {
            EXPECT_NE(std::string(error.what()).find(c.fault), std::string::npos) << error.what();
        }
    }
}

TEST_F(Levels, ArePlayedAsCopies) {
    const auto level = Read(R"({"moves": 5, "board": ["12"], "targets": {"red": 3}})");
    const auto copy = level->DeepCopy();
    // Entry 0 of the list is the ground, so 1 is the piece.
    copy->GetSquareData(0, 0)->elementDataList[1]->layerCount = 9;
    copy->GetSquareData(0, 0)->SetDirection(1, 0);
    copy->targetData->targetItemList[0].targetCount = 9;
    copy->fieldDBData->fenceData.AddFence({0, 0}, {1, 0});
    // The changes went through pointers inside the copy; one that was shared with the source would
    // show up here.
    EXPECT_EQ(Stack(*level, 0, 0), "Item_Normal:1#1 ");
    EXPECT_EQ(level->GetSquareData(0, 0)->direction, Engine::Vec2(0, 0));
    EXPECT_EQ(level->GetTargetCount(ElementSubType::Item_Normal, 1), 3);
    EXPECT_TRUE(level->fieldDBData->fenceData.fenceDataList.empty());
}
