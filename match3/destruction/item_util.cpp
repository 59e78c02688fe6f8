/*
 * Finds the piece to the left of or above a given one by going from its square to the neighbouring
 * square. The given piece must not be empty.
 */
#include "match3/destruction/item_util.h"

#include "match3/board/elements/element_item_controller.h"
#include "match3/board/square_controller.h"
#include "match3/board/square_util.h"

namespace Match3Engine {

namespace {

// Gives an empty reference for a missing square.
Ref<ElementItemController> ItemOf(const Ref<SquareController>& square) {
    return square ? square->ItemController() : nullptr;
}

} // namespace

Ref<ElementItemController> ItemUtil::GetLeftItem(const Ref<ElementItemController>& item) {
    return ItemOf(SquareUtil::GetNeighborLeft(item->GetSquareController()));
}

Ref<ElementItemController> ItemUtil::GetTopItem(const Ref<ElementItemController>& item) {
    return ItemOf(SquareUtil::GetNeighborTop(item->GetSquareController()));
}

} // namespace Match3Engine
