#pragma once

#include "match3/destruction/item_feature.h"

namespace Match3Engine {

// A drink, which leaves the board where its way down ends at an exit.
class ItemCollectFeature final : public ItemFeature {
public:
    using ItemFeature::ItemFeature;
    void OnSwitched(const Ref<ElementItemController>& movingItem,
                    const Ref<ElementItemController>& partnerItem) override;
    void OnArriveFieldBottom() override;

private:
    bool m_IsMovingDown = false; // on its way out
};

} // namespace Match3Engine
