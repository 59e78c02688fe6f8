#pragma once

#include "match3/destruction/item_feature.h"

namespace Match3Engine {

// A coloured piece. Swapped with a special piece it lets that one act.
class ItemNormalFeature : public ItemFeature {
public:
    using ItemFeature::ItemFeature;
    void OnSwitched(const Ref<ElementItemController>& movingItem,
                    const Ref<ElementItemController>& partnerItem) override {
        LetPartnerAct(movingItem, partnerItem);
    }
};

} // namespace Match3Engine
