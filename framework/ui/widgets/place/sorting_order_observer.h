#pragma once

#include "engine/render/world_renderer.h"
#include "engine/ui/canvas.h"
#include "framework/core/types.h"

namespace Tovin {

// Keeps a renderer, as that of particles, at its place among the canvases of a panel.
class SortingOrderObserver final : public Component {
public:
    // The panel calls it when its canvases have new sorting orders.
    void OnSortingOrderUpdate();

    template <class V> void Fields(V& v) {
        v("m_TargetCanvas", m_TargetCanvas);
        v("m_OrderOffset", m_OrderOffset);
        v("m_Renderer", m_Renderer);
    }

private:
    Ref<Engine::Canvas> m_TargetCanvas;
    int m_OrderOffset = 0;
    Ref<Engine::WorldRenderer> m_Renderer;
};

} // namespace Tovin
