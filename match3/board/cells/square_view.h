/*
 * Scene component that stands for one cell and owns its border. Init gives the view and the border
 * the same controller; the board type, line and direction calls go straight on to that border,
 * which does the work.
 */
#pragma once

#include "engine/scene/component.h"
#include "match3/board/cells/square_border.h"
#include "match3/board/i_entity_view.h"

namespace Match3Engine {

class SquareView final : public Engine::Component, public IEntityView<SquareController> {
public:
    void Init(const Ref<SquareController>& controller);
    Ref<SquareController> GetController() const override { return m_Controller; }
    SquareBorder& GetSquareBorder() { return m_SquareBoarder; }

    void CalcBoardTypeData() { m_SquareBoarder.CalcBoardTypeData(); }
    void SpawnBoardLine() { m_SquareBoarder.SpawnBoardLine(); }
    void SetBoarderDirection() { m_SquareBoarder.SetBorderDirection(); }

private:
    Ref<SquareController> m_Controller;
    SquareBorder m_SquareBoarder;
};

} // namespace Match3Engine
