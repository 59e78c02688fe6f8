#pragma once

#include <optional>

#include "engine/render/camera.h"
#include "engine/render/draw.h"
#include "engine/scene/component_class.h"

namespace Engine {

// What graphics stand on. The topmost one fills its camera's view and takes its size from the CanvasScaler
// beside it; without a camera it stays where it is placed. One below another canvas can be sorted by itself.
class Canvas final : public Component, public IDrawScope {
public:
    // Sorted by its own order among everything drawn; else it is drawn with the canvas above it. Equal orders
    // are drawn in hierarchy order.
    bool OverridesSorting() const { return m_OverridesSorting; }
    void SetOverrideSorting(bool overrides) { m_OverridesSorting = overrides; }
    // Kept, but without effect, while a nested canvas doesn't override the sorting.
    int SortingOrder() const { return m_SortingOrder; }
    void SetSortingOrder(int order) { m_SortingOrder = order; }

    // The topmost canvas at or above this one.
    Ref<Canvas> Root() const;
    bool IsRoot() const { return Root() == this; }
    // The one that draws it: the root's.
    Ref<Camera> GetCamera() const;
    void SetCamera(Ref<Camera> camera);

    // Places a root canvas in its camera's view. Happens by itself once a frame; to be called when its size
    // is needed at once after a change of camera or screen.
    void Fit();

    template <class V> void Fields(V& v) {
        v("m_OverridesSorting", m_OverridesSorting);
        v("m_SortingOrder", m_SortingOrder);
        v("m_SortingLayer", m_SortingLayer);
        v("m_Camera", m_Camera);
    }

    // Last of all, so that what the frame did to camera and screen is in the picture.
    static constexpr FrameOrder kFrameOrder{0, 1000};

    IDrawScope* AsDrawScope() override { return this; }
    void Enter(DrawList& list, DrawState& state) override;
    // The order of what stands on it, given the order of what stands on the canvas above.
    DrawOrder OrderBelow(const DrawOrder& above, bool isRoot) const;

protected:
    void OnEnabled() override;
    void OnLateFrame() override;

private:
    bool m_OverridesSorting = false;
    int m_SortingOrder = 0;
    std::string m_SortingLayer = "Default";
    Ref<Camera> m_Camera;
};

// Sets how large a root canvas is: as wide as the reference, and as high as the screen's shape asks for.
class CanvasScaler final : public Component {
public:
    Vec2 ReferenceResolution() const { return m_ReferenceResolution; }
    void SetReferenceResolution(Vec2 resolution);
    // Pixels of the screen per unit of the canvas.
    float ScaleFactor() const;

    template <class V> void Fields(V& v) { v("m_ReferenceResolution", m_ReferenceResolution); }

private:
    Vec2 m_ReferenceResolution{750, 1334};
};

// Fades and blocks everything below it together.
class CanvasGroup final : public Component, public IDrawScope {
public:
    float Alpha() const { return m_Alpha; }
    void SetAlpha(float alpha) { m_Alpha = Clamp01(alpha); }
    // Whether controls below it answer. They keep their normal look, as they are mostly blocked in passing.
    bool IsInteractable() const { return m_IsInteractable; }
    void SetInteractable(bool interactable) { m_IsInteractable = interactable; }
    // Whether the pointer finds what stands below it.
    bool BlocksRaycasts() const { return m_BlocksRaycasts; }
    void SetBlocksRaycasts(bool blocks) { m_BlocksRaycasts = blocks; }

    template <class V> void Fields(V& v) {
        v("m_Alpha", m_Alpha);
        v("m_IsInteractable", m_IsInteractable);
        v("m_BlocksRaycasts", m_BlocksRaycasts);
    }

    IDrawScope* AsDrawScope() override { return IsEnabled() ? this : nullptr; }
    void Enter(DrawList&, DrawState& state) override { state.opacity *= m_Alpha; }

private:
    float m_Alpha = 1;
    bool m_IsInteractable = true;
    bool m_BlocksRaycasts = true;
};

} // namespace Engine
