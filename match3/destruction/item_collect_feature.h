#pragma once

#include <cstdint>

#include "match3/destruction/item_feature.h"

namespace Match3Engine {

// A drink, which leaves the board where its way down ends at an exit.
class ItemCollectFeature final : public ItemFeature {
public:
    using ItemFeature::ItemFeature;
    void OnArriveFieldBottom() override;

private:
    // When it was last sent out. If it is still here in a later frame, something had held it back.
    int64_t m_MovingDownFrame = -1;
};

} // namespace Match3Engine
