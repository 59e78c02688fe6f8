#pragma once

#include "match3/destruction/item_feature.h"

namespace Match3Engine {

// A monkey, which fires one missile for each of its layers at the first hit.
class ItemMonkeyMissileFeature final : public ItemFeature {
public:
    using ItemFeature::ItemFeature;
    void OnSubLayered() override;
};

} // namespace Match3Engine
