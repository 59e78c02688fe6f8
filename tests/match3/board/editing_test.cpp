/*
 * Edits are run as commands on a 4 by 4 level, and Undo and Redo walk through the shared history.
 * After each walk the level is compared with what it was, mostly through Contents(), a text of
 * what lies in each cell. The focus is on edits that touch more than they name: large pieces,
 * other sizes, duplicates and replaced targets, where undoing must bring back the former state and
 * not just take away the new one.
 */
#include "match3/board/editing/element_commands.h"
#include "match3/board/editing/level_commands.h"
#include "match3/board/editing/level_editor_command_mgr.h"
#include "match3/board/elements/element_config_mgr.h"
#include "match3/board/elements/element_type.h"
#include "tests/support/framework_test.h"

using namespace Match3Engine;
using enum ElementSubType;

namespace {

class Editing : public FrameworkTest {
protected:
    Editing() {
        ElementConfigMgr::S->LoadAllConfigs();
        level.fieldDBData->InitSize(4, 4);
    }

    // Each edit goes through the manager, as a direct change to the level would leave Undo nothing
    // to take back.
    template <class Command, class... Args> void Do(Args&&... args) {
        LevelEditorCommandMgr::S->ExecuteCmd(std::make_unique<Command>(std::forward<Args>(args)...));
    }
    static void Undo() { LevelEditorCommandMgr::S->Undo(); }
    static void Redo() { LevelEditorCommandMgr::S->Redo(); }
    void Add(int col, int row, ElementType type, ElementSubType subType, int subId = 1) {
        Do<AddElementCmd>(&level, level.GetSquareData(col, row), ElementData::Make(type, subType, 1, subId));
    }
    // Kinds above the floor, cell by cell.
    std::string Contents() const {
        std::string text;
        for (const auto& square : level.fieldDBData->squareDataArray) {
            for (const auto& element : square->elementDataList) {
                if (element->elementType == ElementType::Ground) continue;
                text += std::to_string(square->col) + std::to_string(square->row) + ":" +
                        std::to_string(static_cast<int>(element->elementSubType)) + " ";
            }
        }
        return text;
    }

    LevelData level;
};

} // namespace

TEST_F(Editing, PutsLargePiecesIntoAllTheirCells) {
    Add(0, 0, ElementType::Item, Item_Normal);
    Add(1, 1, ElementType::Item, Item_Drinks);
    const std::string before = Contents();
    // Covers the cells 00, 10, 01 and 11 and so pushes out both pieces put there before. Undo has
    // to bring back both.
    Add(0, 0, ElementType::Item, Item_GoldfishBowl);
    EXPECT_EQ(Contents(), "00:114 10:114 01:114 11:114 ");
    Undo();
    EXPECT_EQ(Contents(), before);
    Redo();
    // The ground lies at index 0, so index 1 is the bowl. Removing it by one of its cells empties
    // all four.
    Do<RemoveElementCmd>(&level, level.GetSquareData(0, 0), *level.GetSquareData(0, 0)->elementDataList[1]);
    EXPECT_EQ(Contents(), "");
    Undo();
    EXPECT_EQ(Contents(), "00:114 10:114 01:114 11:114 ");
    // Where it doesn't fit it only takes its own cell.
    Add(3, 3, ElementType::Item, Item_GoldfishBowl);
    EXPECT_TRUE(Contents().ends_with("33:114 "));

    // What fills the board forgets where one lay.
    Do<FillElementCmd>(&level, ElementType::Item, ElementSelection{Item_Normal, 2});
    const std::string filled = Contents();
    // If the cells were still linked as a bowl, putting a piece here would clear the other three.
    Add(0, 0, ElementType::Item, Item_Normal);
    EXPECT_EQ(Contents(), filled);
}

TEST_F(Editing, StacksHoldersAndReplacesTheRest) {
    // Ice of another subId is stacked, but the second 2 adds nothing. A normal piece takes the
    // place of the one before it, so cell 10 holds one after two edits.
    for (const int subId : {1, 2, 2}) Add(0, 0, ElementType::Parasitism, Parasitism_Ice, subId);
    for (const int color : {1, 2}) Add(1, 0, ElementType::Item, Item_Normal, color);
    EXPECT_EQ(Contents(), "00:401 00:401 10:101 ");
    ElementSelection selection;
    Do<SelectElementCmd>(selection, BaseBoard_Normal, 1);
    Do<FillElementCmd>(&level, ElementType::BaseBoard, selection);
    // The ground and the board piece just filled in.
    EXPECT_EQ(level.GetSquareData(3, 3)->elementDataList.size(), 2u);
    Undo();
    // Choosing an element is a step in the history too, so the first Undo takes back the filling
    // and this one the choice.
    Undo();
    EXPECT_EQ(selection.subType, None);
    EXPECT_EQ(Contents(), "00:401 00:401 10:101 ");
}

TEST_F(Editing, BringsBackAllThatAnotherSizeTookAway) {
    Add(3, 3, ElementType::Item, Item_Drinks);
    level.GetSquareData(0, 0)->SetTeleport(true, false, {2, 2});
    // Neither 3 columns nor the way back may lose anything: the piece at 33 has no cell in the
    // smaller level, so the command has to keep it for Undo.
    Do<ModifyLevelSizeCmd>(&level, 3, 5);
    EXPECT_EQ(Contents(), "");
    Undo();
    EXPECT_EQ(Contents(), "33:104 ");
    Do<ClearTeleportCmd>(&level);
    EXPECT_FALSE(level.GetSquareData(0, 0)->HaveLinkedTeleport());
    Undo();
    // The link was set before the change of size, so it has come through that Undo as well as this
    // one.
    EXPECT_EQ(level.GetSquareData(0, 0)->GetLinkedTeleportCoord(), (Tovin::Vector2Int{2, 2}));
}

TEST_F(Editing, GoesBackAndForth) {
    level.maxMoveCount = 20;
    // At least one move is kept, so 0 becomes 1. Redo must give the same 1 again.
    Do<ModifyMaxMoveCmd>(&level, 0);
    EXPECT_EQ(level.maxMoveCount, 1);
    Undo();
    EXPECT_EQ(level.maxMoveCount, 20);
    Redo();
    EXPECT_EQ(level.maxMoveCount, 1);

    const auto ice = ElementData::Make(ElementType::Parasitism, Parasitism_Ice, 1, 1);
    // Starting from 1 the layers go to 2 and 3, and past the limit of 3 back to 1.
    for (const int layers : {2, 3, 1}) {
        Do<ModifyElementLayerCountCmd>(ice, 3, 1);
        EXPECT_EQ(ice->layerCount, layers);
    }

    Do<AddFenceCmd>(&level, FenceItem{{0, 0}, {0, 1}});
    Do<AddTargetCmd>(&level, TargetItemData(Item_Normal, 5, 1));
    // The old target is found by kind and subId. Its count of 0 here doesn't match the 5 that is
    // set and doesn't need to.
    Do<ModifyTargetCmd>(&level, TargetItemData(Item_Normal, 0, 1), TargetItemData(Item_Drinks, 3, 1));
    EXPECT_EQ(level.GetTargetCount(Item_Drinks, 1), 3);
    Undo();
    EXPECT_EQ(level.GetTargetCount(Item_Normal, 1), 5);
    Do<RemoveTargetCmd>(&level, TargetItemData(Item_Normal, 0, 1));
    Do<ClearFenceCmd>(&level);
    // The fence is asked for from the other side than it was put up, since it belongs to both
    // cells.
    EXPECT_FALSE(level.IsTargetEnabled(Item_Normal, 1) ||
                 level.fieldDBData->fenceData.GetFence({0, 1}, {0, 0}));
    Undo();
    Undo();
    EXPECT_EQ(level.GetTargetCount(Item_Normal, 1), 5);
    EXPECT_TRUE(level.fieldDBData->fenceData.GetFence({0, 1}, {0, 0}));
}

TEST_F(Editing, KeepsWhatWasThereBeforeAnEditThatIsUndone) {
    Do<AddFenceCmd>(&level, FenceItem{{0, 0}, {0, 1}});
    Do<AddFenceCmd>(&level, FenceItem{{0, 1}, {0, 0}}); // the same from the other side
    Do<AddTargetCmd>(&level, TargetItemData(Item_Normal, 5, 1));
    Do<AddTargetCmd>(&level, TargetItemData(Item_Drinks, 3, 1));
    // A target of this kind exists already, with 5. Undoing this must leave those 5 and not remove
    // the target.
    Do<AddTargetCmd>(&level, TargetItemData(Item_Normal, 9, 1));
    // Turns the drinks into a kind that is already a target, so two entries meet. Undo has to part
    // them again.
    Do<ModifyTargetCmd>(&level, TargetItemData(Item_Drinks, 3, 1), TargetItemData(Item_Normal, 7, 1));
    Undo();
    Undo();
    EXPECT_EQ(level.GetTargetCount(Item_Normal, 1), 5);
    EXPECT_EQ(level.GetTargetCount(Item_Drinks, 1), 3);
    // These two take back the first adding of each target, so now none is left.
    Undo();
    Undo();
    EXPECT_FALSE(level.IsTargetEnabled(Item_Normal, 1));
    // Takes back the second fence, which was there already, so it must stay. Only the next Undo,
    // for the edit that really put it up, removes it.
    Undo();
    EXPECT_TRUE(level.fieldDBData->fenceData.GetFence({0, 0}, {0, 1}));
    Undo();
    EXPECT_FALSE(level.fieldDBData->fenceData.GetFence({0, 0}, {0, 1}));
}
