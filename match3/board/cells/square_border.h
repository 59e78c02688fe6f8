#pragma once

#include <array>

#include "engine/render/texture.h"
#include "match3/types.h"

namespace Match3Engine {

class SquareController;

// What is drawn along a half of a cell's side. A larger value replaces a smaller one.
enum class BorderType {
    None = -1,
    HalfBorder = 0,
    BorderTopLeftOutBoardLine = 2, // the cell's corner sticks out
    BoardTopLeftInBoardLine = 3,   // the board turns around a missing cell
};

struct LineStruct {
    BorderType borderType = BorderType::None;
    void SetBorderType(BorderType type) {
        if (type > borderType) borderType = type;
    }
};

// A cell's part of the outline around the board. Each side has two halves, its slots: clockwise from the left
// half of the upper side.
class SquareBorder {
public:
    void Init(const Ref<SquareController>& square);

    // First for all cells, then the lines for all: a hole changes what its neighbours draw.
    void CalcBoardTypeData();
    void SpawnBoardLine();

    void SetBoardType(int slot, BorderType type) {
        boardDic.at(static_cast<size_t>(slot)).SetBorderType(type);
    }
    BorderType GetBoardType(int slot) const { return boardDic.at(static_cast<size_t>(slot)).borderType; }
    // Marks where pieces of two neighbours flow against each other.
    void SetBorderDirection();

    static bool IsSquareNullOrNone(const Ref<SquareController>& square);
    bool IsLeftTopCornerOutBoardLineSquare() const;
    bool IsRightTopCornerOutBoardLineSquare() const;
    bool IsRightBottmCornerOutBoardLineSquare() const;
    bool IsLeftBottomCornerOutBoardLineSquare() const;
    bool IsLeftTopCornerInBoardLineSquare() const;
    bool IsRightTopCornerInBoardLineSquare() const;
    bool IsLeftBottomCornerInBoardLineSquare() const;
    bool IsRightBottomCornerInBoardLineSquare() const;

private:
    Ref<SquareController> m_Square;
    std::array<LineStruct, 8> boardDic;
    Ref<Engine::Sprite> borderSprite;
};

} // namespace Match3Engine
