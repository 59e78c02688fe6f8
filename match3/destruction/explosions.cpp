/*
 * Keeps an explosion group, and the cells of one explosion, free of repeats by searching the
 * vectors, which keeps the order of insertion.
 */
#include "match3/destruction/explosions.h"

#include <algorithm>

#include "match3/board/cells/square_controller.h"

namespace Match3Engine {

// Type and centre alone decide, so an item that differs only in its reason is dropped and the
// first one's reason stays.
void Explosions::AddExplosionItem(const ExplosionItem& item) {
    if (!Contains(item.explosionType, item.centerCoord)) explosionItemList.push_back(item);
}

bool Explosions::Contains(ExplosionType type, Vector2Int centerCoord) const {
    return std::ranges::any_of(explosionItemList, [=](const ExplosionItem& item) {
        return item.explosionType == type && item.centerCoord == centerCoord;
    });
}

std::vector<Ref<SquareController>>
ExplosionSquareDataSeparatedByHorizontalAndVertical::GetAllSquareController() const {
    // Horizontal cells A, B and vertical cells B, C give A, B, C.
    std::vector<Ref<SquareController>> all = HorizontalSquareList;
    for (const Ref<SquareController>& square : VerticalSquareList)
        if (std::ranges::find(all, square) == all.end()) all.push_back(square);
    return all;
}

} // namespace Match3Engine
