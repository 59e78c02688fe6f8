#pragma once

#include "match3/destruction/explosion_type.h"
#include "match3/destruction/item_feature.h"

namespace Match3Engine {

enum class ElementSubType;

// A striped piece or a bomb.
class ItemExplosionFeature final : public ItemFeature {
public:
    using ItemFeature::ItemFeature;
    void OnSwitched(const Ref<ElementItemController>& movingItem,
                    const Ref<ElementItemController>& partnerItem) override;
    void OnUseFunction(DestroyReason reason) override;

    // What comes of one piece moved onto the other.
    static ExplosionType GetFinalExplosionType(ElementSubType movingType, ElementSubType partnerType);
};

} // namespace Match3Engine
