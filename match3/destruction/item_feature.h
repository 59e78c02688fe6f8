#pragma once

#include "match3/destruction/i_item_feature_handler.h"

namespace Match3Engine {

// A piece that nothing is special about: swapped with a special one it lets that act. Special ones differ in
// some of these.
class ItemFeature : public IItemFeatureHandler {
public:
    explicit ItemFeature(const Ref<ElementItemController>& item) : m_Item(item) {}

    void Init() override {}
    void OnSwitched(const Ref<ElementItemController>& movingItem,
                    const Ref<ElementItemController>& partnerItem) override {
        LetPartnerAct(movingItem, partnerItem);
    }
    void OnSubLayered() override {}
    void OnDestroyed() override {}
    void OnArriveFieldBottom() override {}
    void OnUseFunction(DestroyReason /*reason*/) override {}
    void OnDoubleClicked() override { OnUseFunction(DestroyReason::ManualInExplosion); }
    bool ValidateMatchRangeClearColor(int color) override { return CanMatchRangeClearColor(color); }
    bool CanMatchRangeClearColor(int /*color*/) const override { return true; }

protected:
    // A special partner acts as if it had been the one that moved. Only bombs and umbrellas do, so that two
    // pieces never pass a swap back and forth.
    static void LetPartnerAct(const Ref<ElementItemController>& movingItem,
                              const Ref<ElementItemController>& partnerItem);
    // The cells under a large piece are free again.
    void ReleaseLinkedSquares() const;
    // The piece's object in the scene, as events tell it.
    Ref<SceneObject> ViewObject() const;

    Ref<ElementItemController> m_Item;
};

} // namespace Match3Engine
