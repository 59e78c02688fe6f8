/*
 * Finds the bot's possible moves by trying every enabled cell as the target of a move. Lines and
 * shapes are compared with tables of patterns, colour by colour; umbrellas and bombs are looked up
 * directly, with the neighbours that can change places with them. Both ways end in
 * CreateAutoPlayCombine, which fills in the move and, in auto mode, scores it. The order of each
 * list matters, as the default strategy takes the first entry that suits it. One swap can be
 * listed several times, once for each pattern it completes.
 */
#include "match3/play/autoplay/auto_play_util.h"

#include <algorithm>
#include <array>
#include <span>

#include "match3/board/cells/square_controller.h"
#include "match3/board/cells/square_util.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/field_board_controller.h"
#include "match3/board/levels/level_data.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/destruction/item_explosion_feature.h"
#include "match3/play/match3_level_mgr.h"

namespace Match3Engine {

using Engine::Ref;
using Engine::Vec3;
using Tovin::Vector2Int;
using Combines = AutoPlayUtil::Combines;
using Square = Ref<SquareController>;
using enum ElementSubType;

namespace {

// Cells around the one that is moved into. The first is where the moving piece comes from.
struct Pattern {
    // Offsets in columns and rows from the target. The target itself isn't listed: its own piece
    // moves away, so its colour is never asked for.
    std::array<Vector2Int, 5> cells;
    // How many of the cells are in use. A line of three leaves the last two unset, and they must
    // not be read.
    size_t count;
    ElementSubType bonus;

    // Rows grow downwards, the world upwards.
    Vec3 Direction() const { return {-cells[0].x, cells[0].y, 0}; }
};

constexpr Vector2Int kAbove{0, -1}, kBelow{0, 1}, kLeft{-1, 0}, kRight{1, 0};
constexpr std::array kNeighbors{kAbove, kBelow, kLeft, kRight};

constexpr Pattern Line(Vector2Int from, Vector2Int a, Vector2Int b) { return {{from, a, b}, 3, None}; }
// The first entry at target (4, 4): the piece from (4, 5) below moves up and joins (3, 4) and (2,
// 4) to its left.
constexpr std::array kMatch3Patterns{
    Line(kBelow, {-1, 0}, {-2, 0}), Line(kAbove, {-1, 0}, {-2, 0}), Line(kBelow, {1, 0}, {2, 0}),
    Line(kAbove, {1, 0}, {2, 0}),   Line(kBelow, {-1, 0}, {1, 0}),  Line(kAbove, {-1, 0}, {1, 0}),
    Line(kRight, {0, -1}, {0, -2}), Line(kRight, {0, 1}, {0, 2}),   Line(kLeft, {0, -1}, {0, -2}),
    Line(kLeft, {0, 1}, {0, 2}),    Line(kLeft, {1, 0}, {2, 0}),    Line(kRight, {-1, 0}, {-2, 0}),
    Line(kAbove, {0, 1}, {0, 2}),   Line(kBelow, {0, -1}, {0, -2}), Line(kLeft, {0, 1}, {0, -1}),
    Line(kRight, {0, 1}, {0, -1}),
};

// Five cells, straight or as a corner or T, make a big bomb. Four in a column make a horizontally
// striped piece, four in a row a vertically striped one, and a square of two by two a small bomb.
// The target is counted in place of the cell that the piece comes from: kLeft with (1, 0), (0, 1)
// and (1, 1) fills the square whose upper left corner is the target.
constexpr std::array kBonusPatterns{
    Pattern{{kAbove, {-2, 0}, {-1, 0}, {0, 1}, {0, 2}}, 5, Item_BigBomb},
    Pattern{{kRight, {-2, 0}, {-1, 0}, {0, 1}, {0, 2}}, 5, Item_BigBomb},
    Pattern{{kAbove, {1, 0}, {2, 0}, {0, 1}, {0, 2}}, 5, Item_BigBomb},
    Pattern{{kLeft, {1, 0}, {2, 0}, {0, 1}, {0, 2}}, 5, Item_BigBomb},
    Pattern{{kBelow, {-1, 0}, {-2, 0}, {0, -1}, {0, -2}}, 5, Item_BigBomb},
    Pattern{{kRight, {-1, 0}, {-2, 0}, {0, -1}, {0, -2}}, 5, Item_BigBomb},
    Pattern{{kLeft, {1, 0}, {2, 0}, {0, -1}, {0, -2}}, 5, Item_BigBomb},
    Pattern{{kBelow, {1, 0}, {2, 0}, {0, -1}, {0, -2}}, 5, Item_BigBomb},
    Pattern{{kAbove, {-1, 0}, {1, 0}, {0, 1}, {0, 2}}, 5, Item_BigBomb},
    Pattern{{kLeft, {0, -1}, {0, 1}, {1, 0}, {2, 0}}, 5, Item_BigBomb},
    Pattern{{kBelow, {-1, 0}, {1, 0}, {0, -1}, {0, -2}}, 5, Item_BigBomb},
    Pattern{{kRight, {0, -1}, {0, 1}, {-1, 0}, {-2, 0}}, 5, Item_BigBomb},
    Pattern{{kRight, {0, -1}, {0, -2}, {0, 1}, {0, 2}}, 5, Item_BigBomb},
    Pattern{{kAbove, {-2, 0}, {-1, 0}, {1, 0}, {2, 0}}, 5, Item_BigBomb},
    Pattern{{kRight, {0, -1}, {0, 1}, {0, 2}}, 4, Item_HorizontalStriped},
    Pattern{{kRight, {0, -2}, {0, -1}, {0, 1}}, 4, Item_HorizontalStriped},
    Pattern{{kLeft, {0, -2}, {0, -1}, {0, 1}}, 4, Item_HorizontalStriped},
    Pattern{{kLeft, {0, -1}, {0, 1}, {0, 2}}, 4, Item_HorizontalStriped},
    Pattern{{kAbove, {-2, 0}, {-1, 0}, {1, 0}}, 4, Item_VerticalStriped},
    Pattern{{kAbove, {-1, 0}, {1, 0}, {2, 0}}, 4, Item_VerticalStriped},
    Pattern{{kBelow, {-1, 0}, {1, 0}, {2, 0}}, 4, Item_VerticalStriped},
    Pattern{{kBelow, {-2, 0}, {-1, 0}, {1, 0}}, 4, Item_VerticalStriped},
    Pattern{{kLeft, {1, 0}, {0, 1}, {1, 1}}, 4, Item_SmallBomb},
    Pattern{{kAbove, {1, 0}, {0, 1}, {1, 1}}, 4, Item_SmallBomb},
    Pattern{{kBelow, {0, -1}, {1, 0}, {1, -1}}, 4, Item_SmallBomb},
    Pattern{{kLeft, {1, 0}, {0, -1}, {1, -1}}, 4, Item_SmallBomb},
    Pattern{{kRight, {-1, 0}, {0, 1}, {-1, 1}}, 4, Item_SmallBomb},
    Pattern{{kAbove, {-1, 0}, {0, 1}, {-1, 1}}, 4, Item_SmallBomb},
    Pattern{{kBelow, {-1, 0}, {0, -1}, {-1, -1}}, 4, Item_SmallBomb},
    Pattern{{kRight, {-1, 0}, {0, -1}, {-1, -1}}, 4, Item_SmallBomb},
};

// Column by column, each from the top.
template <class Use> void ForEachSquare(Use&& use) {
    const auto& board = *Level()->CurFieldBoard();
    // This order decides which of several like moves the default strategy plays: the leftmost
    // column, and in it the topmost cell.
    for (int col = 0; col < board.GetMaxCols(); ++col) {
        for (int row = 0; row < board.GetMaxRows(); ++row) {
            const Square square = board.GetSquare(col, row);
            // Spares the callbacks a null check of their square.
            if (square && square->IsSquareEnabled()) use(square);
        }
    }
}

// Those whose piece may come here, and which way that would go.
template <class Use> void ForEachNeighbor(const Square& square, Use&& use) {
    for (const Vector2Int from : kNeighbors) {
        const Square neighbor = Level()->CurFieldBoard()->GetSquare(square->GetCoord() + from);
        // The piece travels against the offset. From the right neighbour, (1, 0), it moves left,
        // (-1, 0); from the one above, (0, -1), it moves down, which in the world is y = -1.
        if (SquareUtil::CanChangePlaces(neighbor, square)) use(neighbor, Vec3(-from.x, from.y, 0));
    }
}

// The square of the moving piece has to come first in squares, which must not be empty. The pieces
// are taken out before the call returns, so callers may pass a temporary array.
AutoPlayCombine CreateAutoPlayCombine(std::span<const Square> squares, const Square& target, int color,
                                      Vec3 direction, CombineResult result, ExplosionType explosion,
                                      ElementSubType bonus) {
    AutoPlayCombine combine;
    for (const Square& square : squares) combine.combineItems.push_back(square->ItemController());
    // For a tap there is just one square, so the switching and the switched item are the same
    // piece.
    combine.nextSwitchingItem = combine.combineItems.front();
    combine.nextSwitchedItem = target->ItemController();
    combine.nextSwitchedItemSquare = target;
    combine.matchColor = color;
    combine.switchDir = direction;
    combine.combineResult = result;
    combine.explosionType = explosion;
    combine.bonusType = bonus;
    // Comes last so that the score is worked out on a complete move. In other modes the score
    // keeps its initial value.
    if (Level()->IsAutoMode()) combine.CalculateScore();
    return combine;
}

// --- lines and shapes ---

bool CheckSquare(const Square& square, int color) {
    // Patterns reach over the board's edge, so a missing square, like an empty one, simply doesn't
    // match.
    const auto item = square ? square->ItemController() : nullptr;
    return item && item->IsAtRest() && item->IsNormalItem() && item->GetColor() == color &&
           item->IsCombinable();
}

// Adds one move if every cell of the pattern holds a resting normal piece of the colour and the
// first can change places with the target.
void CheckPattern(const Pattern& pattern, const Square& target, int color, Combines& found) {
    std::array<Square, 5> squares;
    for (size_t i = 0; i < pattern.count; ++i) {
        squares[i] = Level()->CurFieldBoard()->GetSquare(target->GetCoord() + pattern.cells[i]);
        // Also makes sure that none of the squares used below is null.
        if (!CheckSquare(squares[i], color)) return;
    }
    if (!SquareUtil::CanChangePlaces(squares[0], target)) return;
    // The moving piece leaves its cell, whatever covers that.
    const auto isSealed = [](const Square& square) { return square->IsSealed(); };
    // Skips squares[0], where the moving piece comes from.
    const std::span line(squares.data() + 1, pattern.count - 1);
    // Only plain threes are turned down for a sealed cell; shapes that make a bonus piece go
    // through.
    if (pattern.bonus == None && (target->IsSealed() || std::ranges::any_of(line, isSealed))) return;
    const CombineResult result =
        pattern.bonus == None ? CombineResult::MatchClear : CombineResult::MatchClearAndBonus;
    found.push_back(CreateAutoPlayCombine({squares.data(), pattern.count}, target, color, pattern.Direction(),
                                          result, ExplosionType::None, pattern.bonus));
}

Combines FindPatterns(std::span<const Pattern> patterns) {
    Combines found;
    // All moves of one colour come before those of the next, so the default strategy leans towards
    // the colours at the front of the level's list. The work is a product: 5 colours, 81 cells and
    // 30 bonus patterns make 12150 checks.
    for (const ElementColorData& color : Level()->GetColorLimitDataList()) {
        ForEachSquare([&](const Square& target) {
            for (const Pattern& pattern : patterns) CheckPattern(pattern, target, color.subId, found);
        });
    }
    return found;
}

// --- bonus pieces ---

bool IsOpenBomb(const Square& square) {
    // The swap check stands first, as the calls after it use the piece without a null check.
    return SquareUtil::CanItemBeSwapped(square) && square->ItemController()->IsBomb() &&
           square->IsItemMaxElement();
}

AutoPlayCombine CreateBombCombine(const Square& moving, const Square& bomb, Vec3 direction) {
    // The bomb that stays at the target is passed first and the piece that moves in second, so the
    // two directions of a swap are asked about separately.
    const ExplosionType explosion = ItemExplosionFeature::GetFinalExplosionType(
        bomb->ItemController()->GetElementSubType(), moving->ItemController()->GetElementSubType());
    // The explosion follows from the kinds of the two pieces, not from a colour, hence -1.
    return CreateAutoPlayCombine(std::array{moving, bomb}, bomb, -1, direction,
                                 CombineResult::TriggerExplosion, explosion, None);
}

} // namespace

// Takes each umbrella as the target and lets its neighbours move in. Two umbrellas side by side
// are found twice, once from each, with opposite directions; an umbrella with a normal piece is
// found once.
Combines AutoPlayUtil::GetUmbrellasCombines() {
    Combines found;
    ForEachSquare([&](const Square& square) {
        const auto& umbrella = square->ItemController();
        if (!umbrella || !umbrella->IsUmbrella()) return;
        ForEachNeighbor(square, [&](const Square& neighbor, Vec3 direction) {
            const auto& item = neighbor->ItemController();
            if (!item->IsNormalItem() && !item->IsUmbrella()) return;
            const bool isPair = item->IsUmbrella();
            // The colour is that of the neighbour, so with a normal piece it tells which colour
            // the umbrella is matched with.
            found.push_back(
                CreateAutoPlayCombine(std::array{neighbor, square}, square, item->GetColor(), direction,
                                      isPair ? CombineResult::TriggerExplosion : CombineResult::UmbrellaClear,
                                      isPair ? ExplosionType::ClearAll : ExplosionType::None, None));
        });
    });
    return found;
}

Combines AutoPlayUtil::GetPossibleTwoBombCombines() {
    Combines found;
    // Like umbrellas, two bombs side by side give two moves, one for each bomb as the target.
    ForEachSquare([&](const Square& square) {
        if (!IsOpenBomb(square)) return;
        ForEachNeighbor(square, [&](const Square& neighbor, Vec3 direction) {
            if (IsOpenBomb(neighbor)) found.push_back(CreateBombCombine(neighbor, square, direction));
        });
    });
    return found;
}

Combines AutoPlayUtil::GetPossibleBonusCombines() { return FindPatterns(kBonusPatterns); }
Combines AutoPlayUtil::GetPossibleMatch3Combines() { return FindPatterns(kMatch3Patterns); }

Combines AutoPlayUtil::GetPossibleOneBombCombines() {
    Combines found;
    ForEachSquare([&](const Square& square) {
        if (!IsOpenBomb(square)) return;
        // With a normal piece as the partner this gives what the bomb does on its own.
        const ExplosionType own = ItemExplosionFeature::GetFinalExplosionType(
            square->ItemController()->GetElementSubType(), Item_Normal);
        // The tap: nothing moves, so the direction is zero. It is listed before the swaps of the
        // same bomb, so the default strategy, when it gets this far, taps the first bomb.
        found.push_back(CreateAutoPlayCombine(std::array{square}, square, -1, Vec3(0),
                                              CombineResult::TriggerExplosion, own, None));
        ForEachNeighbor(square, [&](const Square& neighbor, Vec3 direction) {
            // Bombs beside bombs are left to GetPossibleTwoBombCombines; otherwise such pairs
            // would be in both lists.
            if (!neighbor->ItemController()->IsBomb())
                found.push_back(CreateBombCombine(neighbor, square, direction));
        });
    });
    return found;
}

} // namespace Match3Engine
