#include "match3/board/teleport_controller.h"

#include "match3/board/square_controller.h"
#include "match3/board/teleport_view.h"

namespace Match3Engine {

void TeleportController::Init(const Ref<SquareController>&, const Ref<TeleportView>&, const TeleportData&) {}

} // namespace Match3Engine
