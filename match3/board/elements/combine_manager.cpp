#include "match3/board/elements/combine_manager.h"

#include <algorithm>

#include "framework/core/log/log.h"
#include "match3/board/elements/element_color_generator.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/field_board_controller.h"
#include "match3/board/square_controller.h"
#include "match3/board/square_util.h"

namespace Match3Engine {
namespace {

constexpr int kShortestLine = 3;

// A piece that still waits above the board isn't seen, so nothing may vanish for its sake.
bool CanMatch(const Ref<ElementItemController>& item) { return item && item->IsAtRest(); }

bool IsColorMatch(const ElementItemController& item, const ElementItemController& neighbor) {
    return ElementColorGenerator::IsColorMatch(item.GetColor(), neighbor.GetColor()) && item.IsCombinable() &&
           neighbor.IsCombinable();
}

bool IsLine(const Combine& combine) {
    return combine.colCount >= kShortestLine || combine.rowCount >= kShortestLine;
}

// Leaves the longest row, or column where the match is higher than wide.
void CutToLine(Combine& combine) {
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
    m_CombineOf.assign(board.SquareArray().size(), nullptr);
    m_CombineCount = 0;
    m_Found.clear();
    m_Merged.clear();
    FindLines(board, false);
    FindLines(board, true);

    std::vector<Combine> result;
    if (m_Found.size() > 1) MergeLines(result);
    for (Combine* const line : m_Found) {
        if (std::ranges::find(m_Merged, line) != m_Merged.end()) continue;
        if (TypeCombine(*line)) result.push_back(*line);
    }
    CheckSmallBombCombine(board, result);
    return result;
}

std::vector<Combine> CombineManager::CheckCombines(Combine region) {
    if (!TypeCombine(region)) return {};
    return {std::move(region)};
}

// Cuts the match down to what counts. False when that is nothing.
bool CombineManager::TypeCombine(Combine& combine) {
    if (SetNextItemType(combine)) return true;
    if (!IsLine(combine)) return false;
    CutToLine(combine);
    return combine.items.size() >= kShortestLine;
}

// --- lines ---

void CombineManager::FindLines(const FieldBoardController& board, bool isVertical) {
    const int cols = board.GetMaxCols(), rows = board.GetMaxRows();
    for (int i = 0; i < cols * rows; ++i) {
        const int col = isVertical ? i / rows : i % cols;
        const int row = isVertical ? i % rows : i / cols;
        const Ref<SquareController> square = board.GetSquare(col, row);
        if (!square || !CanMatch(square->ItemController())) continue;
        const auto before = isVertical ? board.GetSquare(col, row - 1) : board.GetSquare(col - 1, row);
        const Item item = square->ItemController();
        AddItemToCombine(FindCombine(item, before ? before->ItemController() : nullptr), item);
    }
}

// The line that the piece continues, or a new one.
Combine& CombineManager::FindCombine(const Item& item, const Item& before) {
    if (!CanMatch(before) || !IsColorMatch(*item, *before)) return NewCombine();
    return *CombineOf(*before);
}

void CombineManager::AddItemToCombine(Combine& combine, const Item& item) {
    combine.AddItem(item);
    CombineOf(*item) = &combine;
    if (IsLine(combine) && std::ranges::find(m_Found, &combine) == m_Found.end()) m_Found.push_back(&combine);
}

Combine*& CombineManager::CombineOf(const ElementItemController& item) {
    const Vector2Int coord = item.GetCoord();
    return m_CombineOf[static_cast<size_t>(coord.x + coord.y * m_MaxCols)];
}

Combine& CombineManager::NewCombine() {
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
            if (crossing == line || isMerged(crossing) || isMerged(line) || !IsLine(*crossing)) continue;
            Combine& merged = NewCombine();
            // Whatever comes of it, a line is merged with the first one that it meets.
            if (!MergeCombines(*line, *crossing, merged)) break;
            m_Merged.push_back(crossing);
            m_Merged.push_back(line);
            for (const Item& part : merged.items) CombineOf(*part) = &merged;
            result.push_back(merged);
            break;
        }
    }
}

// Keeps all pieces of both, the common one twice.
bool CombineManager::MergeCombines(const Combine& first, const Combine& second, Combine& merged) {
    merged.colCount = first.colCount + second.colCount - 1;
    merged.rowCount = first.rowCount + second.rowCount - 1;
    merged.items = first.items;
    merged.items.insert(merged.items.end(), second.items.begin(), second.items.end());
    merged.nextType = m_BonusItemCombiner->GetBonusCombine(merged, m_Shape);
    if (merged.nextType == ElementSubType::None) return false;
    Tovin::Log::i("next type " + Engine::EnumName(merged.nextType));
    return true;
}

// --- bonus pieces ---

// Leaves only the pieces of the shape, if there is one that makes a bonus piece.
bool CombineManager::SetNextItemType(Combine& combine) {
    combine.nextType = m_BonusItemCombiner->GetBonusCombine(combine, m_Shape);
    if (combine.nextType == ElementSubType::None) return false;
    combine.items.swap(m_Shape);
    return true;
}

void CombineManager::CheckSmallBombCombine(const FieldBoardController& board, std::vector<Combine>& result) {
    constexpr int kFewest = 2;
    const auto cellOf = [this](const Item& item) {
        return static_cast<size_t>(item->GetCoord().x + item->GetCoord().y * m_MaxCols);
    };
    m_IsVisited.assign(board.SquareArray().size(), false);
    for (const Ref<SquareController>& square : board.SquareArray()) {
        const Item item = square->ItemController();
        if (!CanMatch(item) || m_IsVisited[cellOf(item)]) continue;
        m_Region.clear();
        SquareUtil::FindMoreMatches(square, item->GetColor(), m_Region);
        std::erase_if(m_Region, [](const Item& part) { return !CanMatch(part); });
        if (m_Region.size() < kFewest) continue;
        for (const Item& part : m_Region) m_IsVisited[cellOf(part)] = true;

        Combine& combine = NewCombine();
        combine.ConvertToCombine(m_Region);
        if (combine.colCount < 2 || combine.rowCount < 2) continue;
        if (SetNextItemType(combine) && combine.nextType == ElementSubType::Item_SmallBomb)
            result.push_back(combine);
    }
}

} // namespace Match3Engine
