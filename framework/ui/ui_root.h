#pragma once

#include "engine/render/camera.h"
#include "engine/ui/canvas.h"
#include "framework/core/types.h"
#include "framework/ui/panel_types.h"

namespace Tovin {

// The canvas that all panels stand on. Hands out their places in the drawing order, and places off the screen
// where hidden ones wait.
class UIRoot final : public Component {
public:
    static constexpr int TOP_PANEL_INDEX = 10'000'000;
    static constexpr int GM_PANEL_INDEX = 20'000'000;
    static constexpr int FLOAT_PANEL_INDEX = 20'000'001; // toasts, above everything

    Ref<SceneObject> panelRoot() const { return m_PanelRoot; }
    // Inactive, so that what is made below it sleeps until it is ready to be shown.
    Ref<SceneObject> hideRoot() const { return m_HideRoot; }
    Ref<Engine::Camera> uiCamera() const { return m_UICamera; }
    Ref<Engine::Canvas> rootCanvas() const { return m_RootCanvas; }

    // Above all that was opened in the layer before; 0 in the bottom layer.
    int RequireNextPanelSortingOrder(PanelType type);
    // Takes back only the one handed out last in its layer.
    void ReleasePanelSortingOrder(int index);

    // Off the screen, one row above the last.
    Engine::Vec3 RequireNextFreePos();
    // Takes back only the last row.
    void ReleaseFreePos(float y);

    template <class V> void Fields(V& v) {
        v("m_PanelRoot", m_PanelRoot);
        v("m_HideRoot", m_HideRoot);
        v("m_UICamera", m_UICamera);
        v("m_RootCanvas", m_RootCanvas);
    }

private:
    Ref<SceneObject> m_PanelRoot;
    Ref<SceneObject> m_HideRoot;
    Ref<Engine::Camera> m_UICamera;
    Ref<Engine::Canvas> m_RootCanvas;

    int m_AutoPanelOrder = 10;
    int m_TopPanelOrder = TOP_PANEL_INDEX;
    Engine::Vec3 m_NextFreePos{5000, 5000, 0};
};

} // namespace Tovin
