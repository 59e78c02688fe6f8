#pragma once

#include <vector>

#include "match3/types.h"

namespace Match3Engine {

class ElementItemController;
class FenceController;
class SquareController;

// Questions about the cells of the running board. Neighbours are found by position alone: holes, fences and
// what lies on the cells make no difference.
namespace SquareUtil {

using Square = Ref<SquareController>;

// Empty off the board and for an empty cell.
Square GetNeighborTop(const Square& square);
Square GetNeighborBottom(const Square& square);
Square GetNeighborLeft(const Square& square);
Square GetNeighborRight(const Square& square);
Square GetNeighborLeftTop(const Square& square);
Square GetNeighborRightTop(const Square& square);
Square GetNeighborLeftBottom(const Square& square);
Square GetNeighborRightBottom(const Square& square);
// Right, left, top and bottom, as far as they exist.
std::vector<Square> GetAllNeighborSquares(const Square& square);
// Side by side or one above the other.
bool IsItemNeighborSquare(const Square& a, const Square& b);
// From the left, and from the top. None for a line off the board.
std::vector<Square> GetRowSquare(int row);
std::vector<Square> GetColumnSquare(int column);

Ref<FenceController> GetFenceBetween(const Square& a, const Square& b);
bool HasFenceBetweenSquares(const Square& a, const Square& b);
bool HasFenceBelow(const Square& square);
Ref<FenceController> GetFenceBelow(const Square& square);
Ref<FenceController> GetFenceLeft(const Square& square);
Ref<FenceController> GetFenceRight(const Square& square);

// --- swaps ---

// Whether a swap may move the cell's piece now.
bool CanItemBeSwapped(const Square& square);
// Whether the piece may move to that neighbour, and the one there, if any, back. What player, hints and bots
// may do.
bool CanChangePlaces(const Square& from, const Square& to);

// The neighbour whose pieces flow here.
Square GetPreviousSquare(const Square& square);
// Where the flow to this cell begins.
Square GetEnterPoint(const Square& square);

// 2 when a piece of that colour would stand in line with two others on one side, else 0.
int GetMatchColorAround(const Square& square, int color);

// --- falling ---

// Whether the way down to that side is open. One fence alone never closes it.
bool HaveNoFenceBetweenSquareAndLeftBottomSquare(const Square& square);
bool HaveNoFenceBetweenSquareAndRightBottomSquare(const Square& square);
// In one step: straight down, aslant, or through a teleport. A piece that is held for a moment can, too.
bool CanSquareItemFallToTargetSquare(const Square& from, const Square& to);
// Whether a piece that stands further up, or comes in there, will fall into the cell from above it or through
// its teleport.
bool IsFedStraight(const Square& square);
// Against the flow.
Vec2 GetReverseDirection(const Square& square);

} // namespace SquareUtil
} // namespace Match3Engine
