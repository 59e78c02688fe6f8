/*
 * Shapes of up to 5 x 5 cells are bit masks here, and finding a bonus pattern in a match comes
 * down to shifting and comparing cells. RotatePatternMatrices turns a pattern and passes each turn
 * through SimplifyArray, which moves it to the corner, measures it and finds its node.
 * CompareMatrix reads the size and node that SimplifyArray sets, so the shape must have been
 * simplified as well. Its result lies in the grid of the simplified shape; adding corner leads
 * back to where the cells were before.
 */
#include "match3/board/elements/bonus_matrix_util.h"

#include <algorithm>
#include <array>
#include <bit>

namespace Match3Engine {
namespace {

constexpr int kSize = Matrix::kSize;

// Calls for each filled cell, row by row.
template <class Visit> void ForEach(const Matrix& shape, Visit&& visit) {
    for (int row = 0; row < kSize; ++row)
        for (int col = 0; col < kSize; ++col)
            if (shape.Has(col, row)) visit(col, row);
}

// The filled cells of one row or column, if there is no gap between them.
Matrix UnbrokenLine(const Matrix& shape, int line, bool isRow) {
    Matrix found;
    int first = -1, last = -1, count = 0;
    for (int i = 0; i < kSize; ++i) {
        const int col = isRow ? i : line, row = isRow ? line : i;
        if (!shape.Has(col, row)) continue;
        found.Add(col, row);
        if (first < 0) first = i;
        last = i;
        ++count;
    }
    // Cells 0, 1 and 3 span 3 - 0 + 1 = 4 places but count 3, so a broken line gives an empty
    // matrix.
    return last - first + 1 == count ? found : Matrix();
}

} // namespace

Matrix BonusMatrixUtil::SimplifyArray(const Matrix& shape) {
    Matrix simple;
    Vector2Int min{kSize, kSize}, max{-1, -1};
    ForEach(shape, [&](int col, int row) {
        min = {std::min(min.x, col), std::min(min.y, row)};
        max = {std::max(max.x, col), std::max(max.y, row)};
    });
    ForEach(shape, [&](int col, int row) { simple.Add(col - min.x, row - min.y); });
    simple.corner = min;
    simple.cols = max.x - min.x + 1;
    simple.rows = max.y - min.y + 1;
    // Only after the move, so that the node is counted from the same corner as the cells.
    simple.nodeItem = GetBaseNode(simple);
    return simple;
}

// Where the longest row and column cross; of equal ones the first, cells in rows before those in columns
// only.
Vector2Int BonusMatrixUtil::GetBaseNode(const Matrix& shape) {
    std::array<int, kSize * kSize> scores{};
    Vector2Int best;
    int bestScore = 0;
    Matrix inRows;
    const auto score = [&](const Matrix& line) {
        ForEach(line, [&](int col, int row) {
            // A cell collects the length of its row plus that of its column. In an L of three by
            // three the corner gets 3 + 3 = 6, the other cells 3 + 1 = 4.
            scores[static_cast<size_t>(col + row * kSize)] += std::popcount(line.cells);
        });
    };
    for (int i = 0; i < kSize; ++i) {
        const Matrix row = UnbrokenLine(shape, i, true);
        inRows.cells |= row.cells;
        score(row);
        score(UnbrokenLine(shape, i, false));
    }
    const auto choose = [&](int col, int row) {
        const int own = scores[static_cast<size_t>(col + row * kSize)];
        if (own > bestScore) bestScore = own, best = {col, row};
    };
    ForEach(inRows, choose);
    // Cells seen in the rows come by again, but an equal score doesn't replace the choice.
    for (int col = 0; col < kSize; ++col) ForEach(UnbrokenLine(shape, col, false), choose);
    return best;
}

std::vector<Matrix> BonusMatrixUtil::RotatePatternMatrices(const Matrix& pattern, ElementSubType type) {
    const bool isStriped =
        type == ElementSubType::Item_HorizontalStriped || type == ElementSubType::Item_VerticalStriped;
    std::vector<Matrix> turned;
    Matrix next;
    // A half turn to begin with, so the pattern's own direction comes at quarter 2. Stripes get
    // just these two, and symmetric patterns appear more than once.
    ForEach(pattern, [&](int col, int row) { next.Add(kSize - 1 - col, kSize - 1 - row); });
    for (int quarter = 0; quarter < 4; ++quarter) {
        if (!isStriped || quarter % 2 == 0) turned.push_back(SimplifyArray(next));
        const Matrix last = next;
        next = Matrix();
        ForEach(last, [&](int col, int row) { next.Add(kSize - 1 - row, col); });
    }
    return turned;
}

Matrix BonusMatrixUtil::CompareMatrix(const Matrix& shape, const Matrix& pattern) {
    if (pattern.rows == 1 || pattern.cols == 1) {
        // A longer line fits too, and is taken whole.
        const Matrix run = GetLinearMatrix(shape, pattern.rows == 1);
        return std::popcount(run.cells) >= std::max(pattern.cols, pattern.rows) ? run : Matrix();
    }
    // Tries node on node first; where that fails, each place of the corner in turn, and the first
    // that fits wins.
    const Matrix covered = Covered(shape, pattern, shape.nodeItem - pattern.nodeItem);
    if (!covered.IsEmpty()) return covered;
    for (int row = 0; row < shape.rows; ++row) {
        for (int col = 0; col < shape.cols; ++col) {
            const Matrix moved = Covered(shape, pattern, {col, row});
            if (!moved.IsEmpty()) return moved;
        }
    }
    return {};
}

// What the pattern covers with its corner at that place; nothing unless all of it lies on the shape.
Matrix BonusMatrixUtil::Covered(const Matrix& shape, const Matrix& pattern, Vector2Int at) {
    Matrix covered;
    bool fits = true;
    ForEach(pattern, [&](int col, int row) {
        // Has is false outside the grid, also for negative places, so a pattern that hangs over
        // the edge doesn't fit and Add never shifts out of range.
        if (!shape.Has(at.x + col, at.y + row)) fits = false;
        else covered.Add(at.x + col, at.y + row);
    });
    return fits ? covered : Matrix();
}

// The longest run in a row or column; of equal ones the first.
Matrix BonusMatrixUtil::GetLinearMatrix(const Matrix& shape, bool alongRows) {
    Matrix longest;
    for (int line = 0; line < kSize; ++line) {
        Matrix run;
        for (int i = 0; i < kSize; ++i) {
            const int col = alongRows ? i : line, row = alongRows ? line : i;
            if (shape.Has(col, row)) run.Add(col, row);
            else run = Matrix();
            if (std::popcount(run.cells) > std::popcount(longest.cells)) longest = run;
        }
    }
    return longest;
}

} // namespace Match3Engine
