/*
 * Turns the kind of a level target into the finder that searches the board for it, and draws a
 * random piece or cell for when no finder has an answer. The draws work in two steps:
 * PickFreeSquare gathers the cells that fit and takes one, then what was drawn is marked as being
 * sought, so that missiles choosing later leave it alone. Nothing is kept between calls; the state
 * lives on the board's pieces and cells.
 */
#include "match3/destruction/effects/missile_find_target_factory.h"

#include <vector>

#include "framework/core/maths/random_helper.h"
#include "match3/board/cells/square_controller.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/field_board_controller.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/destruction/effects/missile_find_targets.h"
#include "match3/play/match3_level_mgr.h"

namespace Match3Engine {

namespace {

// Any of those cells that no missile has reserved; nothing without one.
template <class Fits> Ref<SquareController> PickFreeSquare(Fits fits) {
    // Gathered in full before the draw, so that the choice isn't tied to the order of the board's
    // array.
    std::vector<Ref<SquareController>> candidates;
    for (const Ref<SquareController>& square :
         Match3EngineMgr::S->Match3LevelMgr()->CurFieldBoard()->SquareArray())
        if (fits(*square) && !square->IsFindingByMonkeyMissile()) candidates.push_back(square);
    if (candidates.empty()) return {};
    // Relies on Range leaving out its upper bound: with three candidates the index may be 0, 1 or
    // 2. The list can't be empty here.
    return candidates[static_cast<size_t>(
        Tovin::RandomHelper::Range(0, static_cast<int>(candidates.size())))];
}

// Other hits may still take it.
Ref<IMissileTarget> ReserveLoosely(const Ref<ElementItemController>& item) {
    // The item must not be null; both callers have tested it before they come here.
    item->SetLocked(-1);
    item->SetIsFinding(true);
    return item;
}

} // namespace

std::unique_ptr<IMissileFindTarget> MissileFindTargetFactory::GetMarmaladeFindTarget(ElementSubType subType,
                                                                                     int subId) {
    // Only the finder for normal pieces searches by subId. The others with a case of their own
    // take any: striped pieces asked for with subId 3 are found whatever their sub-id. Their
    // constructor leaves m_subType at its default, so each names its kind in its own FindTarget.
    switch (subType) {
        case ElementSubType::Item_Normal:
            return std::make_unique<ElementNormalItemTargetMissile>(subId);
        case ElementSubType::Item_HorizontalStriped:
            return std::make_unique<ElementHorizontalItemTargetMissile>(subId);
        case ElementSubType::Item_Fish:
            return std::make_unique<ElementFishItemTargetMissile>(subId);
        case ElementSubType::Item_Drinks:
            return std::make_unique<ElementDrinksItemTargetMissile>(subId);
        case ElementSubType::Item_VerticalStriped:
            return std::make_unique<ElementVerticalItemTargetMissile>(subId);
        case ElementSubType::Item_SmallBomb:
            return std::make_unique<ElementSmallBombTargetMissile>(subId);
        case ElementSubType::Item_BigBomb:
            return std::make_unique<ElementBigBombTargetMissile>(subId);
        case ElementSubType::Item_ExplodeMonkey:
            return std::make_unique<ElementMonkeyMissileTargetMissile>(subId);
        case ElementSubType::BaseBoard_Normal:
            return std::make_unique<BaseBoardTableClothTargetMissile>(subId);
        case ElementSubType::Parasitism_Ice:
            return std::make_unique<ParasitismIceItemTargetMissile>(subId);
        case ElementSubType::Parasitism_Chain:
            return std::make_unique<ParasitismChainItemTargetMissile>(subId);
        case ElementSubType::Parasitism_PaperBox:
            return std::make_unique<ParasitismPaperBoxTargetMissile>(subId);
        default:
            // The base searches by both values, so a kind without special rules needs no class or
            // case.
            return std::make_unique<MissileFindTargetBase>(subType, subId);
    }
}

Ref<IMissileTarget> MissileFindTargetFactory::GetRandomNormalItem() {
    const Ref<SquareController> square = PickFreeSquare([](SquareController& candidate) {
        const Ref<ElementItemController>& item = candidate.ItemController();
        // The null test has to come first, as a cell may hold no piece.
        return item && item->IsAtRest() && item->IsNormalItem() &&
               MissileFindTargetBase::IsWithinReach(candidate);
    });
    return square ? ReserveLoosely(square->ItemController()) : Ref<IMissileTarget>();
}

Ref<IMissileTarget> MissileFindTargetFactory::GetRandomSquare() {
    const Ref<SquareController> square = PickFreeSquare([](SquareController& candidate) {
        // The reach test applies only where IsSquareNotNull holds; other enabled cells qualify
        // without it.
        return candidate.IsSquareEnabled() &&
               (!candidate.IsSquareNotNull() || MissileFindTargetBase::IsWithinReach(candidate));
    });
    if (!square) return {};
    // The piece is preferred as the target and, unlike in GetRandomNormalItem, needs to be neither
    // normal nor at rest. Without a piece the cell itself is marked and returned.
    if (const Ref<ElementItemController>& item = square->ItemController()) return ReserveLoosely(item);
    square->SetIsFinding(true);
    return square;
}

} // namespace Match3Engine
