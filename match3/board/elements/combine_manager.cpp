/*
 * Scans the board for matches in a fixed order: horizontal lines, vertical lines, lines that
 * cross, lines left over, then squares. Each step builds on what earlier ones left in the members:
 * m_CombineOf tells the line of a cell, m_Found the lines of three or more, m_Merged those used up
 * by a crossing. These hold pointers into the pool m_Combines, which the next scan uses again, so
 * callers get copies. Init must have run, because the patterns are asked without a check for null.
 */
#include "match3/board/elements/combine_manager.h"

#include <algorithm>

#include "framework/core/log/log.h"
#include "match3/board/cells/square_controller.h"
#include "match3/board/elements/element_color_generator.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/field_board_controller.h"

namespace Match3Engine {
namespace {

constexpr int kShortestLine = 3;

bool IsColorMatch(const ElementItemController& item, const ElementItemController& neighbor) {
    return ElementColorGenerator::IsColorMatch(item.GetColor(), neighbor.GetColor()) && item.IsCombinable() &&
           neighbor.IsCombinable();
}

bool IsLine(const Combine& combine) {
    return combine.colCount >= kShortestLine || combine.rowCount >= kShortestLine;
}

// Leaves the longest row, or column where the match is higher than wide.
void CutToLine(Combine& combine) {
    // Grouping by x keeps a column, by y a row; equal counts take the row.
    const auto place = combine.rowCount > combine.colCount ? &Vector2Int::x : &Vector2Int::y;
    int longest = 0, line = 0;
    for (const auto& item : combine.items) {
        const int own = item->GetCoord().*place;
        const auto count = std::ranges::count(combine.items, own,
                                              [&](const auto& other) { return other->GetCoord().*place; });
        if (count > longest) longest = static_cast<int>(count), line = own;
    }
    std::erase_if(combine.items, [&](const auto& item) { return item->GetCoord().*place != line; });
}

} // namespace

void CombineManager::Init() {
    if (!m_BonusItemCombiner) m_BonusItemCombiner = std::make_unique<BonusItemCombiner>();
}

std::vector<Combine> CombineManager::GetAllCombines(const FieldBoardController& board) {
    m_MaxCols = board.GetMaxCols();
    // Pointers of the last scan would lead to lines that are filled anew.
    m_CombineOf.assign(board.SquareArray().size(), nullptr);
    m_CombineCount = 0;
    m_Found.clear();
    m_Merged.clear();
    // The vertical pass has to come second: it overwrites m_CombineOf, and MergeLines relies on
    // finding vertical lines there.
    FindLines(board, false);
    FindLines(board, true);

    std::vector<Combine> result;
    if (m_Found.size() > 1) MergeLines(result);
    for (Combine* const line : m_Found) {
        if (std::ranges::find(m_Merged, line) != m_Merged.end()) continue;
        if (TypeCombine(*line)) result.push_back(*line);
    }
    FindSquares(board, result);
    return result;
}

std::vector<Combine> CombineManager::GetCombinesOfSwap(const SwappedItems& swapped) {
    // While this is set, ItemToMatch takes the two pieces even if they still move. The first must
    // be there and have a square.
    m_Swapped = swapped;
    std::vector<Combine> combines = GetAllCombines(*swapped[0]->GetSquareController()->FieldBoard());
    m_Swapped = {};
    const auto contains = [](const Item& item) {
        return [&item](const Combine& combine) { return item && combine.Contains(item); };
    };
    // Each call moves its matches to the front and returns the rest. With match A holding neither
    // piece, B the second and C the first, the order becomes C, B, A, and A is erased.
    const auto second = std::ranges::stable_partition(combines, contains(swapped[0]));
    const auto others = std::ranges::stable_partition(second, contains(swapped[1]));
    combines.erase(others.begin(), others.end());
    return combines;
}

// A piece that still waits above the board isn't seen, so nothing may vanish for its sake. One that is
// swapped into an empty cell stands in the one that it leaves, too.
CombineManager::Item CombineManager::ItemToMatch(const Ref<SquareController>& square) const {
    const Item item = square ? square->ItemController() : nullptr;
    if (!item || item->GetSquareController() != square) return {};
    return item->IsAtRest() || item == m_Swapped[0] || item == m_Swapped[1] ? item : nullptr;
}

// Cuts the match down to what counts. False when that is nothing.
bool CombineManager::TypeCombine(Combine& combine) {
    // Comes first, since CutToLine would drop pieces that belong to a shape. It also means that
    // sealed squares stop plain lines only.
    if (SetNextItemType(combine)) return true;
    if (!IsLine(combine)) return false;
    CutToLine(combine);
    const auto isSealed = [](const Item& item) { return item->GetSquareController()->IsSealed(); };
    return combine.items.size() >= kShortestLine && std::ranges::none_of(combine.items, isSealed);
}

// --- lines ---

void CombineManager::FindLines(const FieldBoardController& board, bool isVertical) {
    const int cols = board.GetMaxCols(), rows = board.GetMaxRows();
    for (int i = 0; i < cols * rows; ++i) {
        // On a board of 3 columns and 4 rows, i = 5 is column 2, row 1 when going by rows, and
        // column 1, row 1 when going by columns. Either way the neighbour before has had its turn.
        const int col = isVertical ? i / rows : i % cols;
        const int row = isVertical ? i % rows : i / cols;
        const Item item = ItemToMatch(board.GetSquare(col, row));
        if (!item) continue;
        const auto before = isVertical ? board.GetSquare(col, row - 1) : board.GetSquare(col - 1, row);
        AddItemToCombine(FindCombine(item, ItemToMatch(before)), item);
    }
}

// The line that the piece continues, or a new one.
Combine& CombineManager::FindCombine(const Item& item, const Item& before) {
    if (!before || !IsColorMatch(*item, *before)) return NewCombine();
    // Not null, as this pass visited that neighbour earlier and entered its line.
    return *CombineOf(*before);
}

void CombineManager::AddItemToCombine(Combine& combine, const Item& item) {
    combine.AddItem(item);
    CombineOf(*item) = &combine;
    // Enters the line when it reaches three; later pieces grow it through the same pointer.
    if (IsLine(combine) && std::ranges::find(m_Found, &combine) == m_Found.end()) m_Found.push_back(&combine);
}

Combine*& CombineManager::CombineOf(const ElementItemController& item) {
    const Vector2Int coord = item.GetCoord();
    return m_CombineOf[static_cast<size_t>(coord.x + coord.y * m_MaxCols)];
}

Combine& CombineManager::NewCombine() {
    // Each Combine has its own allocation, so pointers to it stay valid while the pool grows.
    if (m_CombineCount == m_Combines.size()) m_Combines.push_back(std::make_unique<Combine>());
    Combine& combine = *m_Combines[m_CombineCount++];
    combine.Clear();
    return combine;
}

// --- lines that cross ---

// Each piece knows its vertical line by now, so a horizontal one finds those that cross it.
void CombineManager::MergeLines(std::vector<Combine>& result) {
    const auto isMerged = [this](const Combine* c) {
        return std::ranges::find(m_Merged, c) != m_Merged.end();
    };
    for (Combine* const line : m_Found) {
        for (const Item& item : line->items) {
            Combine* const crossing = CombineOf(*item);
            // A piece whose vertical run is shorter than three crosses nothing, and the pieces of
            // an unmerged vertical line lead back to that line itself.
            if (crossing == line || isMerged(crossing) || isMerged(line) || !IsLine(*crossing)) continue;
            Combine& merged = NewCombine();
            // Whatever comes of it, a line is merged with the first one that it meets.
            if (!MergeCombines(*line, *crossing, merged)) break;
            m_Merged.push_back(crossing);
            m_Merged.push_back(line);
            // A later row that crosses the same column now meets the merged match and tries to
            // join the whole.
            for (const Item& part : merged.items) CombineOf(*part) = &merged;
            result.push_back(merged);
            break;
        }
    }
}

// Keeps all pieces of both, the common one twice.
bool CombineManager::MergeCombines(const Combine& first, const Combine& second, Combine& merged) {
    // The common piece counts in both, hence minus one: a row of 3 x 1 and a column of 1 x 3 give
    // 3 + 1 - 1 = 3 each way.
    merged.colCount = first.colCount + second.colCount - 1;
    merged.rowCount = first.rowCount + second.rowCount - 1;
    merged.items = first.items;
    merged.items.insert(merged.items.end(), second.items.begin(), second.items.end());
    merged.nextType = m_BonusItemCombiner->GetBonusCombine(merged, m_Shape);
    // Both lines then stay unmerged, and GetAllCombines tries each by itself.
    if (merged.nextType == ElementSubType::None) return false;
    Tovin::Log::i("next type " + Engine::EnumName(merged.nextType));
    return true;
}

// --- bonus pieces ---

// Leaves only the pieces of the shape, if there is one that makes a bonus piece.
bool CombineManager::SetNextItemType(Combine& combine) {
    combine.nextType = m_BonusItemCombiner->GetBonusCombine(combine, m_Shape);
    if (combine.nextType == ElementSubType::None) return false;
    // The counts aren't touched and still describe the match before the cut.
    combine.items.swap(m_Shape);
    return true;
}

// Squares of two by two, as far as no better shape takes their pieces.
void CombineManager::FindSquares(const FieldBoardController& board, std::vector<Combine>& result) {
    m_IsTaken.assign(board.SquareArray().size(), false);
    const auto isTaken = [this](const Item& item) {
        const Vector2Int coord = item->GetCoord();
        // A vector of bool returns a proxy here, which lets take write through the same lambda.
        return m_IsTaken[static_cast<size_t>(coord.x + coord.y * m_MaxCols)];
    };
    const auto take = [&](const Combine& combine) {
        for (const Item& item : combine.items) isTaken(item) = true;
    };
    // Plain lines don't reserve their pieces, so a square may share some with them.
    for (const Combine& line : result)
        if (line.nextType != ElementSubType::None) take(line);

    for (const Ref<SquareController>& corner : board.SquareArray()) {
        Combine& square = NewCombine();
        for (const Vector2Int offset : {Vector2Int{0, 0}, {1, 0}, {0, 1}, {1, 1}}) {
            const Item item = ItemToMatch(board.GetSquare(corner->GetCoord() + offset));
            if (!item || isTaken(item)) break;
            if (!square.items.empty() && !IsColorMatch(*item, *square.items.front())) break;
            square.AddItem(item);
        }
        if (square.items.size() < 4 || !SetNextItemType(square)) continue;
        // Must happen before the next corner: in a block three wide and two high, the square at
        // column 0 takes columns 0 and 1, and the one at column 1 then fails at its first piece.
        take(square);
        result.push_back(square);
    }
}

} // namespace Match3Engine
