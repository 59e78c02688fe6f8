/*
 * Stores the cell that the border belongs to; the remaining operations have empty bodies and
 * change nothing.
 */
#include "match3/board/square_border.h"

#include "match3/board/square_controller.h"

namespace Match3Engine {

void SquareBorder::Init(const Ref<SquareController>& square) { m_Square = square; }
void SquareBorder::CalcBoardTypeData() {}
void SquareBorder::SpawnBoardLine() {}
void SquareBorder::SetBorderDirection() {}

} // namespace Match3Engine
