/*
 * Collects the pieces of a match and keeps its extent in colCount and rowCount. AddItem updates
 * both from the step between the last piece and the new one, which suits pieces that arrive in
 * order along a line. ConvertToCombine takes a region in any order, so CorrectCombine then counts
 * afresh from the coordinates.
 */
#include "match3/board/elements/combine.h"

#include <algorithm>

#include "match3/board/elements/element_item_controller.h"

namespace Match3Engine {

bool Combine::Contains(const Ref<ElementItemController>& item) const {
    return std::ranges::find(items, item) != items.end();
}

bool Combine::CompareColumns(const ElementItemController& item) const {
    return items.empty() || items.back()->GetCoord().x != item.GetCoord().x;
}

bool Combine::CompareRows(const ElementItemController& item) const {
    return items.empty() || items.back()->GetCoord().y != item.GetCoord().y;
}

void Combine::AddItem(const Ref<ElementItemController>& item) {
    const Vector2Int coord = item->GetCoord();
    color = item->GetColor();
    // A row of three gives colCount 3 and rowCount 1. In a column the first piece counts as a
    // column, and the next two raise rowCount from 1 to 3.
    if (CompareColumns(*item)) {
        const bool isNewRow = latestItemPositionH.y > -1 && latestItemPositionH.y != coord.y;
        colCount = isNewRow ? 1 : colCount + 1;
        latestItemPositionH = coord;
    } else if (CompareRows(*item)) {
        const bool isNewColumn = latestItemPositionV.x > -1 && latestItemPositionV.x != coord.x;
        rowCount = isNewColumn ? 1 : rowCount + 1;
        latestItemPositionV = coord;
    }
    if (colCount >= 1 && rowCount == 0) rowCount = 1;
    // Last, because both comparisons need the piece before in items.back().
    items.push_back(item);
}

void Combine::ConvertToCombine(std::span<const Ref<ElementItemController>> region) {
    for (const auto& item : region) AddItem(item);
    CorrectCombine();
}

void Combine::CorrectCombine() {
    colCount = CountLines(&Vector2Int::x).lines;
    rowCount = CountLines(&Vector2Int::y).lines;
    // Stairs over three columns and three rows with at most two pieces in each end up as 2 and 2,
    // a plus of five as 3 and 3.
    if (colCount != rowCount) return;
    colCount = CountLines(&Vector2Int::y).longest;
    rowCount = CountLines(&Vector2Int::x).longest;
}

// Over how many columns, or rows, the pieces are spread, and how many of them the fullest one has.
Combine::Lines Combine::CountLines(int Vector2Int::*place) const {
    Lines counted;
    for (size_t i = 0; i < items.size(); ++i) {
        const int line = items[i]->GetCoord().*place;
        const auto isInLine = [&](const auto& item) { return item->GetCoord().*place == line; };
        if (std::find_if(items.begin(), items.end(), isInLine) == items.begin() + static_cast<long>(i)) {
            ++counted.lines;
            const auto count = std::count_if(items.begin(), items.end(), isInLine);
            counted.longest = std::max(counted.longest, static_cast<int>(count));
        }
    }
    return counted;
}

void Combine::Clear() {
    // Moves the emptied vector through a fresh Combine, which resets the other fields and keeps
    // the buffer.
    items.clear();
    *this = Combine{.items = std::move(items)};
}

} // namespace Match3Engine
