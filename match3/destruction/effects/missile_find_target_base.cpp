/*
 * Finds a missile's target by walking the current board's squares in order and taking the first
 * that fits. A square fits if no missile has chosen it, an explosion can reach it, it holds the
 * wanted kind and its item is at rest. That item is reserved before it is returned, so finding a
 * target already changes the board.
 */
#include "match3/destruction/effects/missile_find_target_base.h"

#include "match3/board/cells/square_controller.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/field_board_controller.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/play/match3_level_mgr.h"

namespace Match3Engine {

Ref<IMissileTarget> MissileFindTargetBase::FindTarget() {
    return FindElementItemByElementSubType(m_subType, m_SubId);
}

Ref<IMissileTarget> MissileFindTargetBase::FindElementItemByElementSubType(ElementSubType subType,
                                                                           int subId) {
    for (const Ref<SquareController>& square :
         Match3EngineMgr::S->Match3LevelMgr()->CurFieldBoard()->SquareArray()) {
        // The wanted element may be any in the square, but what gets reserved is the square's
        // item. A square without a resting item is passed over and the search goes on.
        if (square->IsFindingByMonkeyMissile() || !IsWithinReach(*square) ||
            !FindElementViewFromSquare(*square, subType, subId))
            continue;
        if (const Ref<ElementItemController> item = GetIdleItem(*square)) return ReserveForSure(item);
    }
    return {};
}

Ref<ElementController> MissileFindTargetBase::FindElementViewFromSquare(const SquareController& square,
                                                                        ElementSubType subType, int subId) {
    for (const Ref<ElementController>& element : square.GetElementList()) {
        // A sub id of -1 takes every variant of the subtype.
        if (element->GetElementSubType() == subType && (subId == -1 || element->GetSubId() == subId))
            return element;
    }
    return {};
}

bool MissileFindTargetBase::IsWithinReach(const SquareController& square) {
    const Ref<ElementController> top = square.GetPriorityMaxElement();
    // Only the element of highest priority counts: if an explosion can't destroy it, what lies
    // beneath is out of reach. An empty square is no target either.
    return top && top->IsExplosionDestroyable();
}

Ref<ElementItemController> MissileFindTargetBase::GetIdleItem(SquareController& square) {
    const Ref<ElementItemController> item = square.ItemController();
    return item && item->IsAtRest() ? item : Ref<ElementItemController>();
}

Ref<IMissileTarget> MissileFindTargetBase::ReserveForSure(const Ref<ElementItemController>& item) {
    // The marks belong together as one reservation, which the holder must later give up through
    // the returned target.
    item->SetLocked(-1);
    item->SetIsFinding(true);
    item->SetIsSelectedDontDestroy(true);
    return item;
}

} // namespace Match3Engine
