#pragma once

#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "match3/board/elements/bonus_matrix_util.h"

namespace Match3Engine {

// One drawing of a bonus shape: up to 5 rows of up to 5 characters, with a # for each piece.
struct ItemTemplates {
    std::vector<std::string> items;
    Matrix Read() const;
    template <class V> void Fields(V& v) { v("items", items); }
};

// A shape that makes a bonus piece: on the top of each template in the folder "BonusConfig".
class ItemCombineBehaviour final : public Component {
public:
    ElementSubType itemType = ElementSubType::None;
    int priority = 0; // the lowest is tried first
    std::vector<ItemTemplates> matrix;

    template <class V> void Fields(V& v) {
        v("itemType", itemType);
        v("priority", priority);
        v("matrix", matrix);
    }
};

} // namespace Match3Engine
