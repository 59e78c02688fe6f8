/*
 * Answers questions about cells from their place on the board: neighbours, fences, swaps, where a
 * flow begins and whether a cell will be fed from above. The neighbour and fence helpers turn an
 * empty cell into an empty answer, so they can be chained without checks. The falling part builds
 * on them: the diagonal test serves CanSquareItemFallToTargetSquare, which SupplySearch asks at
 * each step upwards. That search keeps its marks in one static vector, so one search has to end
 * before the next begins.
 */
#include "match3/board/cells/square_util.h"

#include <algorithm>

#include "match3/board/cells/square_controller.h"
#include "match3/board/elements/element_color_generator.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/fences/fence_controller.h"
#include "match3/board/field_board_controller.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/play/match3_level_mgr.h"

namespace Match3Engine::SquareUtil {

// Rows count downwards, so down = 1 is the next row, whereas in Direction() a y of -1 points down.
static Square Neighbor(const Square& square, int right, int down) {
    if (!square) return {};
    return square->FieldBoard()->GetSquare(square->Col() + right, square->Row() + down);
}

Square GetNeighborTop(const Square& square) { return Neighbor(square, 0, -1); }
Square GetNeighborBottom(const Square& square) { return Neighbor(square, 0, 1); }
Square GetNeighborLeft(const Square& square) { return Neighbor(square, -1, 0); }
Square GetNeighborRight(const Square& square) { return Neighbor(square, 1, 0); }
Square GetNeighborLeftTop(const Square& square) { return Neighbor(square, -1, -1); }
Square GetNeighborRightTop(const Square& square) { return Neighbor(square, 1, -1); }
Square GetNeighborLeftBottom(const Square& square) { return Neighbor(square, -1, 1); }
Square GetNeighborRightBottom(const Square& square) { return Neighbor(square, 1, 1); }

std::vector<Square> GetAllNeighborSquares(const Square& square) {
    std::vector<Square> neighbors{GetNeighborRight(square), GetNeighborLeft(square), GetNeighborTop(square),
                                  GetNeighborBottom(square)};
    // Only missing cells are dropped. Disabled ones stay in, so callers that mind holes must check
    // IsSquareEnabled.
    std::erase_if(neighbors, [](const Square& neighbor) { return !neighbor; });
    return neighbors;
}

bool IsItemNeighborSquare(const Square& a, const Square& b) {
    if (!a || !b) return false;
    // A diagonal neighbour gives 1 + 1 = 2 and the cell itself 0, so neither counts.
    return std::abs(a->Col() - b->Col()) + std::abs(a->Row() - b->Row()) == 1;
}

static const Ref<FieldBoardController>& Board() {
    return Match3EngineMgr::S->Match3LevelMgr()->CurFieldBoard();
}

// Walks until GetSquare gives nothing, so the step must not be (0, 0).
static std::vector<Square> Line(Vector2Int first, Vector2Int step) {
    std::vector<Square> squares;
    const FieldBoardController& board = *Board();
    for (Square square = board.GetSquare(first); square; square = board.GetSquare(first)) {
        squares.push_back(square);
        first = first + step;
    }
    return squares;
}

std::vector<Square> GetRowSquare(int row) { return Line({0, row}, {1, 0}); }
std::vector<Square> GetColumnSquare(int column) { return Line({column, 0}, {0, 1}); }

// --- fences ---

static Ref<FenceController> FenceTo(const Square& square, int right, int down) {
    if (!square) return {};
    const Vector2Int coord = square->GetCoord();
    // The other side is named by its coordinates alone and needn't exist as a cell, unlike in
    // GetFenceBetween.
    return square->FieldBoard()->GetFence(coord, coord + Vector2Int{right, down});
}

Ref<FenceController> GetFenceBetween(const Square& a, const Square& b) {
    if (!a || !b) return {};
    return a->FieldBoard()->GetFence(a->GetCoord(), b->GetCoord());
}
bool HasFenceBetweenSquares(const Square& a, const Square& b) {
    return static_cast<bool>(GetFenceBetween(a, b));
}
bool HasFenceBelow(const Square& square) { return static_cast<bool>(GetFenceBelow(square)); }
Ref<FenceController> GetFenceBelow(const Square& square) { return FenceTo(square, 0, 1); }
Ref<FenceController> GetFenceLeft(const Square& square) { return FenceTo(square, -1, 0); }
Ref<FenceController> GetFenceRight(const Square& square) { return FenceTo(square, 1, 0); }

// --- swaps ---

bool CanItemBeSwapped(const Square& square) {
    const Ref<ElementItemController> item = square ? square->ItemController() : nullptr;
    return item && item->IsActive() && item->IsAtRest() && item->IsSwitchable() &&
           !item->IsFunctionTriggered() && square->CanGoOut() && square->CanSwitch();
}

bool CanChangePlaces(const Square& from, const Square& to) {
    if (!IsItemNeighborSquare(from, to) || HasFenceBetweenSquares(from, to)) return false;
    // The two sides aren't equal: `from` must hold a piece that can be swapped, while `to` may be
    // empty if it lets pieces in.
    return CanItemBeSwapped(from) && (to->ItemController() ? CanItemBeSwapped(to) : to->CanGoInto());
}

// --- the flow ---

Square GetPreviousSquare(const Square& square) {
    const auto flows = [](const Square& from, Vec2 direction) {
        return from && from->Direction() == direction;
    };
    // A neighbour feeds this cell if its direction points here. The cell below does so with (0,
    // 1), which is up, and the one above with the default (0, -1). If several do, the first in
    // this order wins.
    if (const Square below = GetNeighborBottom(square); flows(below, {0, 1})) return below;
    if (const Square above = GetNeighborTop(square); flows(above, {0, -1})) return above;
    if (const Square left = GetNeighborLeft(square); flows(left, {1, 0})) return left;
    if (const Square right = GetNeighborRight(square); flows(right, {-1, 0})) return right;
    return {};
}

// Follows the flow backwards to the first enter point, or to the cell that nothing flows into. The
// starting cell must exist and isn't itself tested for being an enter point.
Square GetEnterPoint(const Square& square) {
    Square last = square;
    // Flows that run in a circle have no beginning.
    for (size_t steps = square->FieldBoard()->SquareArray().size(); steps > 0; --steps) {
        const Square previous = GetPreviousSquare(last);
        if (!previous) return last;
        if (previous->IsEnterPoint()) return previous;
        last = previous;
    }
    return last;
}

Vec2 GetReverseDirection(const Square& square) {
    const Vec2 direction = square->Direction();
    if (direction == Vec2(0, 1)) return {0, -1};
    if (direction == Vec2(-1, 0)) return {1, 0};
    if (direction == Vec2(1, 0)) return {-1, 0};
    // Down, (0, -1), ends here, as does whatever matched none of the cases above.
    return {0, 1};
}

// --- colours ---

int GetMatchColorAround(const Square& square, int color) {
    const auto colorAt = [&](int right, int down) {
        const Square neighbor = Neighbor(square, right, down);
        return neighbor ? neighbor->GetItemColor() : -1;
    };
    for (const auto [x, y] : {Vector2Int{1, 0}, {-1, 0}, {0, 1}, {0, -1}}) {
        // Both cells next in one direction must have the colour, so that a piece of it here would
        // make three in a row. One on each side doesn't count. The colour should be a real one, as
        // -1 would match two empty cells.
        if (colorAt(x, y) == color && colorAt(2 * x, 2 * y) == color) return 2;
    }
    return 0;
}

// --- falling ---

// `side` is the neighbour on the way's side. Two fences close the way: a floor under both cells, a corner
// around either end of it, or a wall along both.
static bool IsDiagonalOpen(const Square& square, const Square& side) {
    const Square below = GetNeighborBottom(square), target = GetNeighborBottom(side);
    const bool under = HasFenceBetweenSquares(square, below);
    const bool underSide = HasFenceBetweenSquares(side, target);
    const bool beside = HasFenceBetweenSquares(square, side);
    const bool besideBelow = HasFenceBetweenSquares(target, below);
    // There are two ways round the corner, through `side` or through `below`, and each crosses two
    // fences. The four pairs are those that close both ways at once. With `under` alone, the way
    // through `side` is still open.
    return !(under && underSide) && !(under && beside) && !(besideBelow && beside) &&
           !(besideBelow && underSide);
}

bool HaveNoFenceBetweenSquareAndLeftBottomSquare(const Square& square) {
    return IsDiagonalOpen(square, GetNeighborLeft(square));
}
bool HaveNoFenceBetweenSquareAndRightBottomSquare(const Square& square) {
    return IsDiagonalOpen(square, GetNeighborRight(square));
}

// Judges the way, not whether `to` is free. `from` may be empty; the answer then holds for a piece
// that might come through it, while a piece standing there adds its own conditions.
bool CanSquareItemFallToTargetSquare(const Square& from, const Square& to) {
    if (!from || !to || !from->CanGoOut()) return false;
    const auto& item = from->ItemController();
    if (item && !item->IsConfigFallable()) return false;
    // Who stands at the entrance of a teleport goes through it, and nowhere else.
    if (from->IsTeleportEnterPoint())
        return from->GetLinkedTeleportSquare() == to && (!item || item->CanGoThroughTeleport());
    const int right = to->Col() - from->Col();
    // From column 3 of row 2 only columns 2 to 4 of row 3 can be reached.
    if (to->Row() != from->Row() + 1 || std::abs(right) > 1) return false;
    // A teleport exit gets nothing from straight above, but slides into it are allowed.
    if (right == 0) return !to->IsTeleportExitPoint() && !HasFenceBelow(from);
    return right > 0 ? HaveNoFenceBetweenSquareAndRightBottomSquare(from)
                     : HaveNoFenceBetweenSquareAndLeftBottomSquare(from);
}

namespace {

// One search upwards. Each cell is looked at once, as the ways to it branch in three on every row.
class SupplySearch {
public:
    explicit SupplySearch(const FieldBoardController& board) : m_Cols(board.GetMaxCols()) {
        s_IsKnown.assign(board.SquareArray().size(), false);
    }

    // Only the first step has to be straight. Further up, Find lets slides count as well.
    bool IsFedStraight(const Square& square) { return IsFedBy(StraightFeeder(square), square); }

private:
    bool Find(const Square& square) {
        // Cells are numbered row by row: on a board 9 wide, column 2 of row 3 has index 2 + 3 * 9
        // = 29.
        const auto index = static_cast<size_t>(square->Col() + square->Row() * m_Cols);
        if (s_IsKnown[index]) return false; // or the search would be over
        s_IsKnown[index] = true;
        return IsFedStraight(square) || IsFedBy(GetNeighborLeftTop(square), square) ||
               IsFedBy(GetNeighborRightTop(square), square);
    }

    bool IsFedBy(const Square& feeder, const Square& square) {
        if (!CanSquareItemFallToTargetSquare(feeder, square)) return false;
        // A feeder counts if it has supply or is fed in turn. Find and this method call each other
        // and climb one row at a time, until a teleport entrance hands over to IsFedInLine.
        return HasSupply(*feeder) || (feeder->IsTeleportEnterPoint() ? IsFedInLine(feeder) : Find(feeder));
    }

    // Behind a teleport slides don't count. They may wait for this very cell, and each for the other for
    // ever.
    static bool IsFedInLine(Square square) {
        // A chain with more steps than there are cells must have come back to one of them, so the
        // count ends the walk.
        for (size_t steps = s_IsKnown.size(); steps > 0; --steps) {
            const Square feeder = StraightFeeder(square);
            if (!CanSquareItemFallToTargetSquare(feeder, square)) return false;
            if (HasSupply(*feeder)) return true;
            square = feeder;
        }
        return false; // a circle of teleports
    }

    static bool HasSupply(SquareController& square) {
        // An enter point counts even while it is empty, as new pieces come in there.
        return square.ItemController() || square.IsEnterPoint();
    }

    static Square StraightFeeder(const Square& square) {
        // Matches the rule above that an exit is fed by its teleport and not by the cell over it.
        return square->IsTeleportExitPoint() ? square->GetLinkedTeleportSquare() : GetNeighborTop(square);
    }

    int m_Cols;
    // The constructor clears the marks, so a second search started midway would wipe those of the
    // first.
    static inline std::vector<bool> s_IsKnown; // kept for the next search
};

} // namespace

// The cell must exist. Say column 4 of row 6 is asked about, the cell above it is empty and a
// piece lies at column 3 of row 4. Without fences that piece can slide to row 5 and then drop, so
// the answer is true and GetNextSquareToFallInto sends no slide into row 6.
bool IsFedStraight(const Square& square) { return SupplySearch(*square->FieldBoard()).IsFedStraight(square); }

} // namespace Match3Engine::SquareUtil
