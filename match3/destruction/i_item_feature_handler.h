#pragma once

#include "engine/base/recycled.h"
#include "match3/destruction/destroy_reason.h"
#include "match3/types.h"

namespace Match3Engine {

class ElementItemController;

// What is special about a piece's kind. The piece owns it and tells it of each of these moments.
class IItemFeatureHandler : public Engine::Recycled {
public:
    virtual ~IItemFeatureHandler() = default;
    // Once, after the piece is complete.
    virtual void Init() = 0;
    // A swap is over. The partner is empty where the piece moved into an empty cell.
    virtual void OnSwitched(const Ref<ElementItemController>& movingItem,
                            const Ref<ElementItemController>& partnerItem) = 0;
    // On every hit, before it takes a layer.
    virtual void OnSubLayered() = 0;
    // Just before the piece is removed.
    virtual void OnDestroyed() = 0;
    // It came to rest at the end of its way down.
    virtual void OnArriveFieldBottom() = 0;
    // Fired without a swap.
    virtual void OnUseFunction(DestroyReason reason) = 0;
    virtual void OnDoubleClicked() = 0;
    // Whether a match of that colour next to the piece hits it. A pen container then also keeps the colour as
    // the next to go.
    virtual bool ValidateMatchRangeClearColor(int color) = 0;
    // The same question without consequences.
    virtual bool CanMatchRangeClearColor(int color) const = 0;
};

} // namespace Match3Engine
