#pragma once

#include "match3/destruction/item_feature.h"

namespace Match3Engine {

// An umbrella. Swapped with a coloured piece it takes all of that colour off the board; two together clear
// it.
class ItemUmbrellaFeature final : public ItemFeature {
public:
    using ItemFeature::ItemFeature;
    void Init() override;
    void OnSwitched(const Ref<ElementItemController>& movingItem,
                    const Ref<ElementItemController>& partnerItem) override;
    // Takes one of the colours on the board.
    void OnUseFunction(DestroyReason reason) override;
    void OnDoubleClicked() override {}

private:
    void ClearAll(const Ref<ElementItemController>& movingItem,
                  const Ref<ElementItemController>& partnerItem);
    void PlayUmbrellaSwitchEffect(int color);
};

} // namespace Match3Engine
