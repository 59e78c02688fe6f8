#pragma once

#include "match3/destruction/item_feature.h"

namespace Match3Engine {

// A bowl over several cells that gives up one goldfish at each hit.
class ItemGoldfishBowlFeature final : public ItemFeature {
public:
    using ItemFeature::ItemFeature;
    void OnSubLayered() override;
    void OnDestroyed() override { ReleaseLinkedSquares(); }
};

} // namespace Match3Engine
