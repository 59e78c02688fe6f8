#pragma once

#include "match3/destruction/i_item_feature_handler.h"

namespace Match3Engine {

// A piece that nothing is special about.
class ItemFeature : public IItemFeatureHandler {
public:
    explicit ItemFeature(const Ref<ElementItemController>& item) : m_Item(item) {}

    void Init() override {}
    void OnSwitched(const Ref<ElementItemController>&, const Ref<ElementItemController>&) override {}
    void OnSubLayered() override {}
    void OnDestroyed() override {}
    void OnArriveFieldBottom() override {}
    void OnUseFunction(DestroyReason) override {}
    void OnDoubleClicked() override { OnUseFunction(DestroyReason::ManualInExplosion); }
    bool ValidateMatchRangeClearColor(int color) override { return CanMatchRangeClearColor(color); }
    bool CanMatchRangeClearColor(int) const override { return true; }

protected:
    Ref<ElementItemController> m_Item;
};

} // namespace Match3Engine
