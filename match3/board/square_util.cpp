/*
 * Answers questions about neighbours, fences, matches and falling with constants, reading neither
 * the arguments nor any shared state. Lookups give a default-made value, lists come back empty,
 * tests give false and the one count is 0. The calls therefore don't depend on each other or on
 * their order.
 */
#include "match3/board/square_util.h"

#include "match3/board/fence_controller.h"
#include "match3/board/square_controller.h"

namespace Match3Engine::SquareUtil {

Square GetNeighborTop(const Square&) { return {}; }
Square GetNeighborBottom(const Square&) { return {}; }
Square GetNeighborLeft(const Square&) { return {}; }
Square GetNeighborRight(const Square&) { return {}; }
Square GetNeighborLeftTop(const Square&) { return {}; }
Square GetNeighborRightTop(const Square&) { return {}; }
Square GetNeighborLeftBottom(const Square&) { return {}; }
Square GetNeighborRightBottom(const Square&) { return {}; }
// A new empty vector each time, so a loop over the result simply doesn't run.
std::vector<Square> GetAllNeighborSquares(const Square&) { return {}; }
bool IsItemNeighborSquare(const Square&, const Square&) { return {}; }
std::vector<Square> GetRowSquare(int) { return {}; }
std::vector<Square> GetColumnSquare(int) { return {}; }
Ref<FenceController> GetFenceBetween(const Square&, const Square&) { return {}; }
bool HasFenceBetweenSquares(const Square&, const Square&) { return {}; }
bool HasFenceBelow(const Square&) { return {}; }
Ref<FenceController> GetFenceBelow(const Square&) { return {}; }
Ref<FenceController> GetFenceLeft(const Square&) { return {}; }
Ref<FenceController> GetFenceRight(const Square&) { return {}; }
Square GetPreviousSquare(const Square&) { return {}; }
Square GetEnterPoint(const Square&) { return {}; }
int GetMatchColorAround(const Square&, int) { return 0; }
std::vector<Ref<ElementItemController>> FindMatchesAround(const Square&, int) { return {}; }
// Leaves the caller's list as it was, so pieces gathered before the call stay in it.
void FindMoreMatches(const Square&, int, std::vector<Ref<ElementItemController>>&) {}
bool CanSquareItemFallDown(const Square&) { return {}; }
bool HaveNoFenceBetweenSquareAndLeftBottomSquare(const Square&) { return {}; }
bool HaveNoFenceBetweenSquareAndRightBottomSquare(const Square&) { return {}; }
bool CanSquareItemFallToTargetSquare(const Square&, const Square&) { return {}; }
Square FindEnterSquareThatItemFallable(const Square&) { return {}; }
Square FindTeleportThatItemFallable(const Square&) { return {}; }
// The one result that isn't empty or zero: a unit vector along y, whatever the cell.
Vec2 GetReverseDirection(const Square&) { return {0, 1}; }

} // namespace Match3Engine::SquareUtil
