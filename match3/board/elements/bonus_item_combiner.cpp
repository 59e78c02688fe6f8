/*
 * Finds out which bonus a match of pieces earns, and which of its pieces form the shape.
 * FillPatterns reads the drawn shapes from the assets, orders them by priority and stores them
 * with their rotations; until it has run, GetBonusCombine finds nothing. GetBonusCombine then
 * moves a square window over the match and lets Find compare each part with the patterns.
 */
#include "match3/board/elements/bonus_item_combiner.h"

#include <algorithm>
#include <array>
#include <set>

#include "engine/assets/assets.h"
#include "engine/scene/scene_object.h"
#include "match3/board/elements/element_item_controller.h"
#include "match3/board/elements/item_combine_behaviour.h"

namespace Match3Engine {

static const Engine::RegisterComponent<ItemCombineBehaviour> registeredItemCombineBehaviour;

// Each string is a row and each '#' a filled cell: "#.#" in the first string fills columns 0 and 2
// of row 0. Whatever goes beyond kSize is ignored, and short rows leave the rest empty.
Matrix ItemTemplates::Read() const {
    Matrix drawing;
    for (int row = 0; row < std::min<int>(Matrix::kSize, static_cast<int>(items.size())); ++row) {
        const std::string& drawn = items[static_cast<size_t>(row)];
        for (int col = 0; col < std::min<int>(Matrix::kSize, static_cast<int>(drawn.size())); ++col)
            if (drawn[static_cast<size_t>(col)] == '#') drawing.Add(col, row);
    }
    return drawing;
}

void BonusItemCombiner::FillPatterns() {
    std::vector<Ref<ItemCombineBehaviour>> shapes;
    for (const auto& asset : Engine::Assets::LoadAll<SceneObject>("BonusConfig")) {
        const auto shape = asset->Get<ItemCombineBehaviour>();
        if (!shape) continue;
        const auto isEmpty = [](const ItemTemplates& drawing) { return drawing.Read().IsEmpty(); };
        // A single empty drawing rules out the whole shape.
        if (std::ranges::none_of(shape->matrix, isEmpty)) shapes.push_back(shape);
    }
    // The lowest priority number comes first and is tried first; equal ones keep the order in
    // which they were loaded.
    std::ranges::stable_sort(shapes, {}, [](const auto& shape) { return shape->priority; });

    std::set<std::pair<int, ElementSubType>> known;
    for (const auto& shape : shapes) {
        // Only the first shape of a priority and item type counts; the same type may return under
        // another priority.
        if (!known.emplace(shape->priority, shape->itemType).second) continue;
        for (const ItemTemplates& drawing : shape->matrix) {
            m_BonusCombinesPatterns.push_back(
                {shape->itemType, BonusMatrixUtil::RotatePatternMatrices(drawing.Read(), shape->itemType)});
        }
    }
}

ElementSubType BonusItemCombiner::GetBonusCombine(const Combine& combine,
                                                  std::vector<Ref<ElementItemController>>& found) const {
    found.clear();
    if (combine.items.empty()) return ElementSubType::None;
    Vector2Int first = combine.items.front()->GetCoord(), last = first;
    for (const auto& item : combine.items) {
        const Vector2Int coord = item->GetCoord();
        first = {std::min(first.x, coord.x), std::min(first.y, coord.y)};
        last = {std::max(last.x, coord.x), std::max(last.y, coord.y)};
    }
    // The best shape counts, wherever in a large match it lies.
    const Vector2Int lastCorner{std::max(first.x, last.x - Matrix::kSize + 1),
                                std::max(first.y, last.y - Matrix::kSize + 1)};
    for (const TypeMatrix& type : m_BonusCombinesPatterns) {
        // The window's corner stops where its far edge meets the end of the match. With a kSize of
        // 5 and columns 2 to 8 it starts at 2, 3 and 4; a match smaller than the window gets one
        // start.
        for (int row = first.y; row <= lastCorner.y; ++row) {
            for (int col = first.x; col <= lastCorner.x; ++col)
                if (Find(type, combine, {col, row}, found)) return type.itemType;
        }
    }
    return ElementSubType::None;
}

// Looks at the part of the match that begins there.
bool BonusItemCombiner::Find(const TypeMatrix& type, const Combine& combine, Vector2Int corner,
                             std::vector<Ref<ElementItemController>>& found) {
    constexpr int kSize = Matrix::kSize;
    Matrix drawn;
    std::array<const Ref<ElementItemController>*, kSize * kSize> items{};
    for (const auto& item : combine.items) {
        const Vector2Int place = item->GetCoord() - corner;
        const bool isInside = place.x >= 0 && place.y >= 0 && place.x < kSize && place.y < kSize;
        // Of several pieces on one cell the first is kept.
        if (!isInside || drawn.Has(place.x, place.y)) continue;
        drawn.Add(place.x, place.y);
        items[static_cast<size_t>(place.x + place.y * kSize)] = &item;
    }

    // A bent match can leave a window without any piece.
    if (drawn.IsEmpty()) return false;

    const Matrix shape = BonusMatrixUtil::SimplifyArray(drawn);
    for (const Matrix& pattern : type.matrices) {
        const Matrix covered = BonusMatrixUtil::CompareMatrix(shape, pattern);
        if (covered.IsEmpty()) continue;
        for (int row = 0; row < shape.rows; ++row) {
            for (int col = 0; col < shape.cols; ++col) {
                // The shape was moved to its own corner, so that offset is added back to find the
                // piece. With a kSize of 5, corner (1,2) and cell (0,1) give 1 + 3 * 5 = 16.
                const int index = col + shape.corner.x + (row + shape.corner.y) * kSize;
                if (covered.Has(col, row)) found.push_back(*items[static_cast<size_t>(index)]);
            }
        }
        // found is filled only on the way here, so a failed try leaves nothing in it.
        return true;
    }
    return false;
}

} // namespace Match3Engine
