#pragma once

#include <string>
#include <vector>

#include "engine/scene/component.h"
#include "match3/destruction/explosion_type.h"
#include "match3/types.h"

namespace Match3Engine {

// Which cells a bomb's explosion reaches: on the top of each template in the folder "ExplosionConfig".
class ExplosionConfigBehaviour final : public Component {
public:
    ExplosionType explosionType = ExplosionType::None;
    Engine::Vector2Int m_CenterCoord{4, 4};
    // A drawing, row by row, with a # for each cell that is hit.
    std::vector<std::string> itemList;

    // Of the cells that are hit, from the centre.
    std::vector<Vector2Int> GetTakenOffsets() const;

    template <class V> void Fields(V& v) {
        v("explosionType", explosionType);
        v("m_CenterCoord", m_CenterCoord);
        v("itemList", itemList);
    }
};

} // namespace Match3Engine
