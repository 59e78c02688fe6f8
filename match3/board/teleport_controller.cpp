/*
 * Ties a teleport to its cell, view and data. The linked cell is looked up once, so the board must
 * already hold it.
 */
#include "match3/board/teleport_controller.h"

#include "match3/board/field_board_controller.h"
#include "match3/board/square_controller.h"
#include "match3/board/teleport_view.h"

namespace Match3Engine {

void TeleportController::Init(const Ref<SquareController>& square, const Ref<TeleportView>& view,
                              const TeleportData& data) {
    m_SquareController = square;
    m_TeleportView = view;
    m_TeleportModel.Init(data);
    m_LinkedSquare = square->FieldBoard()->GetSquare(data.linkedTeleportCoordinates);
    // Last, so the view receives a controller whose fields are set.
    view->Init(this);
}

} // namespace Match3Engine
