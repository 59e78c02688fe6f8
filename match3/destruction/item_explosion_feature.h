#pragma once

#include "match3/board/elements/element_type.h"
#include "match3/destruction/explosion_type.h"
#include "match3/destruction/item_feature.h"

namespace Match3Engine {

class SquareController;

// A striped piece or a bomb. It goes off once.
class ItemExplosionFeature final : public ItemFeature {
public:
    using ItemFeature::ItemFeature;
    void OnSwitched(const Ref<ElementItemController>& movingItem,
                    const Ref<ElementItemController>& partnerItem) override;
    void OnUseFunction(DestroyReason reason) override;

    // What comes of one piece moved onto the other.
    static ExplosionType GetFinalExplosionType(ElementSubType movingType, ElementSubType partnerType);

private:
    void TriggerExplosion(DestroyReason reason, ExplosionType type, const Ref<SquareController>& center,
                          float delay);
};

} // namespace Match3Engine
