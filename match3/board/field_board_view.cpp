#include "match3/board/field_board_view.h"

#include "engine/scene/component_class.h"
#include "match3/board/field_board_controller.h"

namespace Match3Engine {

static const Engine::RegisterComponent<FieldBoardView> registered;

void FieldBoardView::Init(const Ref<FieldBoardController>& controller) { m_Controller = controller; }
void FieldBoardView::StartFlashSprites() {}

} // namespace Match3Engine
