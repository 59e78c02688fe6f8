#pragma once

#include <vector>

#include "match3/destruction/destroy_reason.h"
#include "match3/destruction/explosion_type.h"
#include "match3/types.h"

namespace Match3Engine {

class SquareController;

struct ExplosionItem {
    ExplosionType explosionType = ExplosionType::None;
    Vector2Int centerCoord;
    DestroyReason destroyReason = DestroyReason::ManualInExplosion;
};

// Explosions that go off together.
struct Explosions {
    float delay = 0; // seconds, from when it is this group's turn
    std::vector<ExplosionItem> explosionItemList;

    // One of each type at each place.
    void AddExplosionItem(const ExplosionItem& item);
    bool Contains(ExplosionType type, Vector2Int centerCoord) const;
};

// The cells that an explosion reaches. Those of the vertical list may be hit later than the others.
struct ExplosionSquareDataSeparatedByHorizontalAndVertical {
    std::vector<Ref<SquareController>> HorizontalSquareList, VerticalSquareList;

    // Of both lists, each cell once.
    std::vector<Ref<SquareController>> GetAllSquareController() const;
};

} // namespace Match3Engine
