/*
 * Searches the board for the target kinds that need more than a lookup by kind: normal pieces by
 * colour, drinks and floor tiles. Each search walks the cells in the order of the board's array,
 * passes over those already reserved, and reserves the first match before returning it. An empty
 * answer means that nothing fits now, and the missile then tries the next level target.
 */
#include "match3/destruction/effects/missile_find_targets.h"

#include "match3/board/cells/square_controller.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/field_board_controller.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/play/match3_level_mgr.h"

namespace Match3Engine {

namespace {

const std::vector<Ref<SquareController>>& AllSquares() {
    // Asked for anew at each call, so a finder never holds on to the cells of an earlier board.
    return Match3EngineMgr::S->Match3LevelMgr()->CurFieldBoard()->SquareArray();
}

} // namespace

Ref<IMissileTarget> ElementNormalItemTargetMissile::FindItemTargetByColor() const {
    for (const Ref<SquareController>& square : AllSquares()) {
        if (square->IsFindingByMonkeyMissile() || !IsWithinReach(*square)) continue;
        const auto piece = FindElementViewFromSquare(*square, ElementSubType::Item_Normal, m_SubId)
                               .As<ElementItemController>();
        // A piece that is still moving doesn't end the search; a later cell may hold one at rest.
        if (piece && piece->IsAtRest()) return ReserveForSure(piece);
    }
    return {};
}

// --- drinks ---

Ref<IMissileTarget> ElementDrinksItemTargetMissile::FindTarget() {
    // A held drink comes first, since clearing the cells below wouldn't let it fall.
    if (const Ref<IMissileTarget> held = FindHeldDrink()) return held;
    for (const Ref<SquareController>& square : AllSquares()) {
        if (!square->GetElement(ElementSubType::Item_Drinks)) continue;
        if (const Ref<IMissileTarget> below = FindBelow(*square)) return below;
    }
    return FindElementItemByElementSubType(ElementSubType::Item_VendingMachine, -1);
}

// Only the first drink at rest is looked at.
Ref<IMissileTarget> ElementDrinksItemTargetMissile::FindHeldDrink() {
    for (const Ref<SquareController>& square : AllSquares()) {
        if (square->IsFindingByMonkeyMissile() || !square->GetElement(ElementSubType::Item_Drinks)) continue;
        const Ref<ElementItemController> item = GetIdleItem(*square);
        if (!item) continue;
        const bool isHeld = !square->CanSwitch() && IsWithinReach(*square);
        // A drink that isn't held ends this search too, and FindTarget goes on to look below the
        // drinks.
        return isHeld ? ReserveForSure(item) : Ref<IMissileTarget>();
    }
    return {};
}

Ref<IMissileTarget> ElementDrinksItemTargetMissile::FindBelow(const SquareController& drink) {
    // Starts under the drink, so the drink itself is never the answer. On a board of 81 cells the
    // walk ends after 81 steps at the latest.
    Ref<SquareController> square = drink.NextSquare();
    // Teleports may lead in a circle.
    for (size_t i = AllSquares().size(); square && square->IsSquareEnabled() && i > 0;
         square = square->NextSquare(), --i) {
        if (square->IsFindingByMonkeyMissile()) continue;
        const Ref<ElementItemController> item = square->ItemController();
        // Parasols, other drinks and what lies under a cover stay, and fall with the drink.
        if (item && !IsWithinReach(*square)) continue;
        // The first cell not passed over decides. With a parasol below the drink and a resting
        // piece below that, the piece is taken; an empty cell or a moving piece there gives
        // nothing, and the next drink is tried.
        return item && item->IsAtRest() ? ReserveForSure(item) : Ref<IMissileTarget>();
    }
    return {};
}

// --- tiles ---

Ref<IMissileTarget> BaseBoardTableClothTargetMissile::FindTarget() {
    for (const Ref<SquareController>& square : AllSquares()) {
        const Ref<ElementController> tile = square->GetElement(ElementSubType::BaseBoard_Normal);
        if (!tile || square->IsFindingByMonkeyMissile() || square->IsSealed()) continue;
        if (const Ref<ElementItemController> item = GetIdleItem(*square)) return ReserveForSure(item);
        // No piece rests here to be reserved, so the mark goes on the tile.
        tile->SetIsFinding(true);
        return tile;
    }
    return {};
}

} // namespace Match3Engine
