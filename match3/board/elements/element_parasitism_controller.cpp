#include "match3/board/elements/element_parasitism_controller.h"

#include "match3/board/cells/square_controller.h"
#include "match3/board/elements/element_item_controller.h"

namespace Match3Engine {

void ElementParasitismController::Update() {
    if (!m_CanFollowItem) return;
    if (!m_FollowedItem && m_SquareController) m_FollowedItem = m_SquareController->ItemController();
    if (m_FollowedItem) SetPosition(m_FollowedItem->GetPosition());
}

} // namespace Match3Engine
