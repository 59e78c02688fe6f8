#pragma once

#include "match3/destruction/item_feature.h"

namespace Match3Engine {

// A machine over several cells. Every third hit makes it throw a drink at a piece, which becomes one.
class ItemVendingMachineFeature final : public ItemFeature {
public:
    using ItemFeature::ItemFeature;
    void OnSubLayered() override;
    void OnDestroyed() override { ReleaseLinkedSquares(); }
    void SpawnDrinkBottle();

private:
    int m_MaxLayerCount = 6; // hits left
};

} // namespace Match3Engine
