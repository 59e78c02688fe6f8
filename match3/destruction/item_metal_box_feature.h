#pragma once

#include "match3/destruction/item_normal_feature.h"

namespace Match3Engine {

// A metal box. In a swap it is like a coloured piece.
class ItemMetalBoxFeature final : public ItemNormalFeature {
public:
    using ItemNormalFeature::ItemNormalFeature;
};

} // namespace Match3Engine
