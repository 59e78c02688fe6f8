/*
 * Moves an element along with the piece of its cell, which is looked up through the cell at each
 * call and not remembered.
 */
#include "match3/board/elements/element_parasitism_controller.h"

#include "match3/board/cells/square_controller.h"
#include "match3/board/elements/element_item_controller.h"

namespace Match3Engine {

// Null too while it has no cell.
Ref<ElementItemController> ElementParasitismController::followedItem() const {
    return m_CanFollowItem && m_SquareController ? m_SquareController->ItemController() : nullptr;
}

void ElementParasitismController::FollowItem() {
    if (const Ref<ElementItemController> item = followedItem()) SetPosition(item->GetPosition());
}

} // namespace Match3Engine
