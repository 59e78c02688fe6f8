/*
 * Registers SquareView as a component during static initialisation; Init then gives the view and
 * its border the same controller.
 */
#include "match3/board/cells/square_view.h"

#include "engine/scene/component_class.h"
#include "match3/board/cells/square_controller.h"

namespace Match3Engine {

static const Engine::RegisterComponent<SquareView> registeredSquareView;

void SquareView::Init(const Ref<SquareController>& controller) {
    m_Controller = controller;
    m_SquareBoarder.Init(controller);
}

} // namespace Match3Engine
