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
        if (std::ranges::none_of(shape->matrix, isEmpty)) shapes.push_back(shape);
    }
    std::ranges::stable_sort(shapes, {}, [](const auto& shape) { return shape->priority; });

    std::set<std::pair<int, ElementSubType>> known;
    for (const auto& shape : shapes) {
        if (!known.emplace(shape->priority, shape->itemType).second) continue;
        for (const ItemTemplates& drawing : shape->matrix) {
            m_BonusCombinesPatterns.push_back(
                {shape->itemType, BonusMatrixUtil::RotatePatternMatrices(drawing.Read(), shape->itemType)});
        }
    }
}

ElementSubType BonusItemCombiner::GetBonusCombine(const Combine& combine,
                                                  std::vector<Ref<ElementItemController>>& found) const {
    constexpr int kSize = Matrix::kSize;
    found.clear();
    if (combine.items.empty()) return ElementSubType::None;

    // The match as a shape. What lies further than 4 cells from its corner is left out.
    Vector2Int corner = combine.items.front()->GetCoord();
    for (const auto& item : combine.items) {
        const Vector2Int coord = item->GetCoord();
        corner = {std::min(corner.x, coord.x), std::min(corner.y, coord.y)};
    }
    Matrix drawn;
    std::array<const Ref<ElementItemController>*, kSize * kSize> items{};
    for (const auto& item : combine.items) {
        const Vector2Int place = item->GetCoord() - corner;
        if (place.x >= kSize || place.y >= kSize || drawn.Has(place.x, place.y)) continue;
        drawn.Add(place.x, place.y);
        items[static_cast<size_t>(place.x + place.y * kSize)] = &item;
    }

    const Matrix shape = BonusMatrixUtil::SimplifyArray(drawn);
    for (const TypeMatrix& type : m_BonusCombinesPatterns) {
        for (const Matrix& pattern : type.matrices) {
            const Matrix covered = BonusMatrixUtil::CompareMatrix(shape, pattern);
            if (covered.IsEmpty()) continue;
            for (int row = 0; row < shape.rows; ++row) {
                for (int col = 0; col < shape.cols; ++col) {
                    const int index = col + shape.corner.x + (row + shape.corner.y) * kSize;
                    if (covered.Has(col, row)) found.push_back(*items[static_cast<size_t>(index)]);
                }
            }
            return type.itemType;
        }
    }
    return ElementSubType::None;
}

} // namespace Match3Engine
