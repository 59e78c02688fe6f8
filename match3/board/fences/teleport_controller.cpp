/*
 * Sets up one teleport end from its cell, view and data.
 */
#include "match3/board/fences/teleport_controller.h"

#include "match3/board/cells/square_controller.h"
#include "match3/board/fences/teleport_view.h"
#include "match3/board/field_board_controller.h"

namespace Match3Engine {

void TeleportController::Init(const Ref<SquareController>& square, const Ref<TeleportView>& view,
                              const TeleportData& data) {
    m_SquareController = square;
    m_TeleportView = view;
    m_TeleportModel.Init(data);
    // Looked up once, on the board of the given cell, so the linked cell must already be there.
    m_LinkedSquare = square->FieldBoard()->GetSquare(data.linkedTeleportCoordinates);
    view->Init(this);
}

} // namespace Match3Engine
