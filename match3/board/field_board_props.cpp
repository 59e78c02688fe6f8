// How the props that the player chose before the level come onto the board.

#include <algorithm>

#include "engine/base/random.h"
#include "framework/core/platform/services_above.h"
#include "match3/board/cells/square_controller.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/field_board_controller.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/play/game_shell.h"
#include "match3/play/match3_level_mgr.h"
#include "match3/play/skills/prop_mgr.h"
#include "match3/play/tutorial/match3_tutorial_panel.h"
#include "match3/play/tutorial/tutorial_data.h"

namespace Match3Engine {
namespace {

// What a plain piece becomes.
ElementSubType KindOf(BoostType prop) {
    // None stands for props that do not become one single piece. Item_HorizontalAndVertical is
    // among them, and PlaceProp handles it before asking here.
    switch (prop) {
        case BoostType::Item_Umbrella:
            return ElementSubType::Item_Umbrella;
        case BoostType::Item_SmallBomb:
            return ElementSubType::Item_SmallBomb;
        case BoostType::Item_BigBomb:
            return ElementSubType::Item_BigBomb;
        default:
            return ElementSubType::None;
    }
}

// The list must not be empty. The piece is copied out before erase makes the iterator invalid, and
// its removal keeps a second call from taking the same one.
Ref<ElementItemController> TakeOne(std::vector<Ref<ElementItemController>>& items) {
    const auto taken = items.begin() + Engine::Random::Range(0, static_cast<int>(items.size()));
    const Ref<ElementItemController> item = *taken;
    items.erase(taken);
    return item;
}

// The cells that the level's lesson is about to show: what lies there is needed for it.
std::vector<Tovin::Vector2Int> CellsOfLesson(const TutorialData* lesson) {
    std::vector<Tovin::Vector2Int> cells;
    // Without an open lesson, or once its guide has been shown for the current level, no cell is
    // kept back.
    if (!lesson || !lesson->isOpenTutorialData ||
        Match3TutorialPanel::CheckIsShowedMatchGuide(Match3EngineMgr::S->Match3LevelMgr()->CurLevel())) {
        return cells;
    }
    for (const TutorialDetailData& step : lesson->dataList) {
        // These lists hold the row in x and the column in y, so a cell is turned round to compare
        // with GetCoord: (2, 4) becomes column 4, row 2.
        for (const auto* shown : {&step.MaskItemIndex, &step.ForceSlipeHandMovePos, &step.SlipeHandMovePos})
            for (const Engine::Vec2 cell : *shown)
                cells.push_back({static_cast<int>(cell.y), static_cast<int>(cell.x)});
    }
    return cells;
}

} // namespace

void FieldBoardController::OnGameStartShowPanelHiddle(int, Tovin::Args) {
    // In any other play mode the selection is neither placed nor cleared.
    if (Match3EngineMgr::S->Match3LevelMgr()->CurPlayMode() != PlayMode::Manual) return;
    const int level = GameShell::S->GetLevelId();
    for (const BoostType prop : PropMgr::S->SelectedPropList()) {
        PlaceProp(prop);
        Tovin::ServicesAbove::Analysis().CustomEventDic(
            "UsePreItem", {{"LevelID", std::to_string(level)},
                           {"PropID", std::string(PropMgr::GetPropIDByBoostType(prop))},
                           {"TrialCount", GameShell::S->GetPassLevelCount(level)}});
    }
    // Cleared only after the loop has walked the list, so that the same props are not placed again
    // at the next event.
    PropMgr::S->ClearSelectPropData();
}

void FieldBoardController::PlaceProp(BoostType prop) {
    // Gathered anew for each prop, so that pieces turned by the one before are judged by what they
    // are now.
    Items items = GetItemsForProps();
    if (prop == BoostType::Item_HorizontalAndVertical) {
        // This prop needs two pieces. With only one free, neither is turned and the prop is not
        // counted as used.
        if (items.size() < 2) return;
        TakeOne(items)->TurnInto(ElementSubType::Item_HorizontalStriped);
        TakeOne(items)->TurnInto(ElementSubType::Item_VerticalStriped);
    } else {
        if (items.empty() || KindOf(prop) == ElementSubType::None) return;
        TakeOne(items)->TurnInto(KindOf(prop));
    }
    // Reached only when something was placed, as the cases without a fitting piece have returned
    // above.
    PropMgr::S->AddLevelUsedProp(prop);
}

std::vector<Ref<ElementItemController>> FieldBoardController::GetItemsForProps() const {
    Items items;
    const std::vector<Tovin::Vector2Int> taught = CellsOfLesson(GetTutorialData().get());
    for (const Ref<SquareController>& square : m_SquareArray) {
        const Ref<ElementItemController> item = square->ItemController();
        // The piece must be plain with no next type set, its cell must allow switching, and the
        // lesson must not need it.
        if (item && item->IsNormalItem() && item->IsNextTypeNone() && square->CanSwitch() &&
            std::find(taught.begin(), taught.end(), square->GetCoord()) == taught.end())
            items.push_back(item);
    }
    return items;
}

} // namespace Match3Engine
