/*
 * Compares a drag with the direction and square that the tutorial panel has set; after Clear the
 * direction is zero, so each drag is refused.
 */
#include "match3/play/tutorial/match3_tutorial_mgr.h"

#include "match3/board/cells/square_controller.h"

namespace Match3Engine {

void Match3TutorialMgr::Clear() {
    m_HandMoveDir = {0, 0, 0};
    m_TipSquare.Reset();
}

bool Match3TutorialMgr::IsDragValid(Engine::Vec3 direction,
                                    const Tovin::Ref<SquareController>& square) const {
    return m_HandMoveDir != Engine::Vec3(0, 0, 0) && direction == m_HandMoveDir && square && m_TipSquare &&
           square->Equals(*m_TipSquare);
}

} // namespace Match3Engine
