#pragma once

#include <cstdint>
#include <vector>

#include "match3/board/elements/element_type.h"
#include "match3/types.h"

namespace Match3Engine {

// A shape in a grid of 5 x 5.
struct Matrix {
    static constexpr int kSize = 5;

    bool Has(int col, int row) const {
        return col >= 0 && row >= 0 && col < kSize && row < kSize && (cells >> (col + row * kSize) & 1);
    }
    void Add(int col, int row) { cells |= 1u << (col + row * kSize); }
    bool IsEmpty() const { return cells == 0; }
    bool operator==(const Matrix&) const = default;

    uint32_t cells = 0; // a bit for each, row by row
    // Of a simplified one: where it began before, and its size.
    Vector2Int corner;
    int cols = 0;
    int rows = 0;
    // Where its longest row and column cross.
    Vector2Int nodeItem;
};

class BonusMatrixUtil {
public:
    // The shape moved to the upper left, measured, and with its node.
    static Matrix SimplifyArray(const Matrix& shape);
    // All ways to turn it, ready for comparison. Stripes keep their direction.
    static std::vector<Matrix> RotatePatternMatrices(const Matrix& pattern, ElementSubType type);
    // The part of the shape that the pattern covers; empty where it doesn't fit.
    static Matrix CompareMatrix(const Matrix& shape, const Matrix& pattern);

private:
    static Vector2Int GetBaseNode(const Matrix& shape);
    static Matrix GetLinearMatrix(const Matrix& shape, bool alongRows);
    static Matrix Covered(const Matrix& shape, const Matrix& pattern, Vector2Int at);
};

} // namespace Match3Engine
