#pragma once

#include "engine/ui/canvas.h"
#include "framework/core/types.h"

namespace Tovin {

// Not used by the game yet.
// Gives all renderers on its object and below it a place so far above a canvas.
class SetEffectOrder final : public Component {
public:
    void SetOrder();
    void RefreshSortingOrder() { SetOrder(); }

    template <class V> void Fields(V& v) {
        v("parentCanvas", parentCanvas);
        v("offset", offset);
    }

private:
    Ref<Engine::Canvas> parentCanvas;
    int offset = 0;
};

} // namespace Tovin
