#pragma once

#include "match3/destruction/item_feature.h"

namespace Match3Engine {

// A coloured piece.
class ItemNormalFeature : public ItemFeature {
public:
    using ItemFeature::ItemFeature;
};

} // namespace Match3Engine
