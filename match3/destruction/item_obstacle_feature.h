#pragma once

#include "match3/destruction/item_normal_feature.h"

namespace Match3Engine {

// A fish, a metal box or whatever else only stands in the way. In a swap it is like a coloured piece.
class ItemObstacleFeature final : public ItemNormalFeature {
public:
    using ItemNormalFeature::ItemNormalFeature;
};

} // namespace Match3Engine
