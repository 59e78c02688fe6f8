/*
 * Works out which outline pieces a cell draws and spawns them under the cell's object.
 * CalcBoardTypeData fills eight slots from the four direct neighbours and, for a hole, also writes
 * into the slots of those neighbours; SpawnBoardLine then turns the slots into objects. Since a
 * slot keeps its largest value, the order in which cells are calculated does not matter, but all
 * of them have to be done before the first one spawns. SetBorderDirection stands apart from the
 * slots and marks opposite flows between neighbours.
 */
#include "match3/board/cells/square_border.h"

#include "engine/render/sprite_renderer.h"
#include "engine/scene/scene_object.h"
#include "match3/board/cells/square_controller.h"
#include "match3/board/cells/square_util.h"
#include "match3/board/cells/square_view.h"
#include "match3/board/elements/element_config_mgr.h"
#include "match3/board/field_board_config.h"
#include "match3/board/match3_pool_mgr.h"

namespace Match3Engine {
namespace {

using Square = Ref<SquareController>;

// Writes into another cell's slots, which is why a cell's slots are not final until every cell has
// been calculated.
void Raise(const Square& square, int slot, BorderType type) {
    square->GetSquareBorder().SetBoardType(slot, type);
}

} // namespace

void SquareBorder::Init(const Ref<SquareController>& square) { m_Square = square; }

// The edge of the board and a hole in it count the same: no cell there, or a disabled one.
bool SquareBorder::IsSquareNullOrNone(const Square& square) { return !square || !square->IsSquareEnabled(); }

// --- corners ---

static bool AreBothOut(const Square& a, const Square& b) {
    // Both neighbours at a corner are missing, so the outline goes around the outside of the cell.
    return SquareBorder::IsSquareNullOrNone(a) && SquareBorder::IsSquareNullOrNone(b);
}
static bool AreBothIn(const Square& a, const Square& b) {
    // Both neighbours at a corner exist. CalcBoardTypeData asks this for a disabled cell, where
    // the outline bends into the hole.
    return !SquareBorder::IsSquareNullOrNone(a) && !SquareBorder::IsSquareNullOrNone(b);
}

bool SquareBorder::IsLeftTopCornerOutBoardLineSquare() const {
    return AreBothOut(SquareUtil::GetNeighborTop(m_Square), SquareUtil::GetNeighborLeft(m_Square));
}
bool SquareBorder::IsRightTopCornerOutBoardLineSquare() const {
    return AreBothOut(SquareUtil::GetNeighborTop(m_Square), SquareUtil::GetNeighborRight(m_Square));
}
bool SquareBorder::IsRightBottmCornerOutBoardLineSquare() const {
    return AreBothOut(SquareUtil::GetNeighborBottom(m_Square), SquareUtil::GetNeighborRight(m_Square));
}
bool SquareBorder::IsLeftBottomCornerOutBoardLineSquare() const {
    return AreBothOut(SquareUtil::GetNeighborBottom(m_Square), SquareUtil::GetNeighborLeft(m_Square));
}
bool SquareBorder::IsLeftTopCornerInBoardLineSquare() const {
    return AreBothIn(SquareUtil::GetNeighborTop(m_Square), SquareUtil::GetNeighborLeft(m_Square));
}
bool SquareBorder::IsRightTopCornerInBoardLineSquare() const {
    return AreBothIn(SquareUtil::GetNeighborTop(m_Square), SquareUtil::GetNeighborRight(m_Square));
}
bool SquareBorder::IsLeftBottomCornerInBoardLineSquare() const {
    return AreBothIn(SquareUtil::GetNeighborBottom(m_Square), SquareUtil::GetNeighborLeft(m_Square));
}
bool SquareBorder::IsRightBottomCornerInBoardLineSquare() const {
    return AreBothIn(SquareUtil::GetNeighborBottom(m_Square), SquareUtil::GetNeighborRight(m_Square));
}

// --- which lines ---

void SquareBorder::CalcBoardTypeData() {
    const Square top = SquareUtil::GetNeighborTop(m_Square), right = SquareUtil::GetNeighborRight(m_Square);
    const Square bottom = SquareUtil::GetNeighborBottom(m_Square),
                 left = SquareUtil::GetNeighborLeft(m_Square);
    const auto raise = [&](std::array<int, 2> slots, BorderType type) {
        for (const int slot : slots) SetBoardType(slot, type);
    };

    if (m_Square->IsSquareEnabled()) {
        const Square* const sides[]{&top, &right, &bottom, &left};
        // Sides run clockwise from the top, so side 1, the right one, has slots 2 and 3, and side
        // 3, the left one, has 6 and 7.
        for (int side = 0; side < 4; ++side) {
            if (IsSquareNullOrNone(*sides[side])) raise({2 * side, 2 * side + 1}, BorderType::HalfBorder);
        }
        // A corner takes the two halves that meet there, and its larger value replaces the
        // straight ones just set. A cell without neighbours ends up with all eight slots as
        // corners and no straight half.
        const BorderType out = BorderType::BorderTopLeftOutBoardLine;
        if (IsLeftTopCornerOutBoardLineSquare()) raise({7, 0}, out);
        if (IsRightTopCornerOutBoardLineSquare()) raise({1, 2}, out);
        if (IsRightBottmCornerOutBoardLineSquare()) raise({3, 4}, out);
        if (IsLeftBottomCornerOutBoardLineSquare()) raise({5, 6}, out);
        return;
    }

    // The neighbours that meet at the corner leave out their straight halves there.
    const BorderType in = BorderType::BoardTopLeftInBoardLine;
    // The slots are those touching this corner of the hole: the left half of the upper cell's
    // lower side is 5, and the upper half of the left cell's right side is 2. An enabled cell
    // draws nothing for this value, so the hole alone draws the bend.
    if (IsLeftTopCornerInBoardLineSquare()) {
        Raise(top, 5, in);
        Raise(left, 2, in);
        raise({7, 0}, in);
    }
    if (IsLeftBottomCornerInBoardLineSquare()) {
        Raise(bottom, 0, in);
        Raise(left, 3, in);
        raise({5, 6}, in);
    }
    if (IsRightTopCornerInBoardLineSquare()) {
        Raise(top, 4, in);
        Raise(right, 7, in);
        raise({1, 2}, in);
    }
    if (IsRightBottomCornerInBoardLineSquare()) {
        Raise(right, 6, in);
        Raise(bottom, 1, in);
        raise({3, 4}, in);
    }
}

// --- drawing them ---

void SquareBorder::SpawnBoardLine() {
    const Ref<SceneObject> view = m_Square->ThisObj();
    const auto spawn = [&](const Ref<SceneObject>& line, Vec3 euler) {
        const Ref<SceneObject> object = Engine::Instantiate(line, view);
        object->SetLocalPosition({0, 0, 0});
        object->SetLocalEuler(euler);
    };
    const auto& pools = *Match3PoolMgr::S;
    const bool isEnabled = m_Square->IsSquareEnabled();
    for (int slot = 0; slot < 8; ++slot) {
        // Two slots share a side and so a quarter turn: slot 5 is on side 2, the lower one, and
        // gets 180 degrees.
        const float turn = static_cast<float>(slot / 2) * 90;
        const bool isEven = slot % 2 == 0;
        const BorderType type = GetBoardType(slot);
        if (isEnabled && type == BorderType::HalfBorder) {
            // Odd ones are the mirrored half.
            spawn(pools.HalfBorder(), isEven ? Vec3(0, 0, -turn - 90) : Vec3(0, -180, turn - 90));
        } else if (isEnabled && type == BorderType::BorderTopLeftOutBoardLine && isEven) {
            // A corner fills one even and one odd slot, such as 7 and 0, so drawing for the even
            // one gives one piece per corner. Its side also gives the turn: slot 2 is the right
            // upper corner, at -90 degrees.
            spawn(pools.TopLeftBoard(), {0, 0, -turn});
        } else if (!isEnabled && type == BorderType::BoardTopLeftInBoardLine && isEven) {
            // Here the hole draws, under its own object, though it holds no ground itself.
            spawn(pools.TopLeftOutLineBoard(), {0, 0, -turn});
        }
    }
}

void SquareBorder::SetBorderDirection() {
    if (!m_Square->IsSquareEnabled()) return;
    const auto mark = [this](const Square& neighbor, Vec2 direction) {
        // Opposite directions cancel out, as (0, -1) and (0, 1) do; any other sum gets no marker.
        if (IsSquareNullOrNone(neighbor) || m_Square->Direction() + neighbor->Direction() != Vec2(0, 0))
            return;
        const Ref<SceneObject> marker = SceneObject::Create("Direction", m_Square->ThisObj());
        const auto renderer = marker->Add<Engine::SpriteRenderer>();
        renderer->SetSortingOrder(1);
        renderer->SetSprite(borderSprite);
        // A neighbour to the side needs the marker upright, so it is turned by a quarter.
        if (direction.y == 0) marker->SetLocalEuler({0, 0, 90});
        const float width = ElementConfigMgr::S->GetFieldBoardConfig()->squareWidth;
        marker->SetLocalPosition(Vec3(direction * (width + 0.1f), 0));
    };
    // Right and bottom are enough: the left and upper borders are marked by the cells on the other
    // side, and no pair is marked twice.
    mark(SquareUtil::GetNeighborRight(m_Square), {1, 0});
    mark(SquareUtil::GetNeighborBottom(m_Square), {0, -1});
}

} // namespace Match3Engine
