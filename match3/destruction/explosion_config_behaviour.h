#pragma once

#include <vector>

#include "engine/scene/component.h"
#include "match3/destruction/explosion_type.h"
#include "match3/types.h"

namespace Match3Engine {

struct ExplosionConfigItem {
    bool isTaken = false;   // the explosion hits this cell
    Vector2Int coordOffset; // from the centre
};

// Which cells an explosion reaches, on a grid around its centre.
class ExplosionConfigBehaviour final : public Component {
public:
    ExplosionType explosionType = ExplosionType::None;
    Vector2Int m_CenterCoord{4, 4};
    std::vector<ExplosionConfigItem> itemList;
};

} // namespace Match3Engine
