#pragma once

#include "match3/destruction/item_feature.h"

namespace Match3Engine {

// A metal box. Swapped with a special piece it lets that one act.
class ItemMetalBoxFeature final : public ItemFeature {
public:
    using ItemFeature::ItemFeature;
    void OnSwitched(const Ref<ElementItemController>& movingItem,
                    const Ref<ElementItemController>& partnerItem) override {
        LetPartnerAct(movingItem, partnerItem);
    }
};

} // namespace Match3Engine
