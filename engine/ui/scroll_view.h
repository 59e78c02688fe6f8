#pragma once

#include <optional>

#include "engine/base/delegate.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/pointer_events.h"

namespace Engine {

// A window onto content that the player drags about. The content follows the finger, glides on when let go
// and springs back from beyond its edges. Drags that begin on controls inside become the view's.
class ScrollView : public Component,
                   public IDragPossible,
                   public IBeginDrag,
                   public IDrag,
                   public IEndDrag,
                   public IScroll {
public:
    Ref<RectTransform> Content() const { return m_Content; }
    void SetContent(Ref<RectTransform> content) { m_Content = std::move(content); }
    // What the content is seen through; by default the view's own rectangle.
    Ref<RectTransform> Viewport() const;
    void SetViewport(Ref<RectTransform> viewport) { m_Viewport = std::move(viewport); }

    void SetAxes(bool horizontal, bool vertical);

    // Where the content stands: x from 0 at the left to 1 at the right, y from 0 at the bottom to 1 at the
    // top; beyond that while it is pulled over its edge. Content that fits is at 0 and 1.
    Vec2 NormalizedPosition() const;
    // Stops the gliding.
    void SetNormalizedPosition(Vec2 position);
    void SetHorizontalPosition(float x);
    void SetVerticalPosition(float y);
    // The normalised position after each change, by the player or by code.
    Signal<Vec2> onValueChanged;

    // Units a second.
    Vec2 Velocity() const { return m_Velocity; }
    void StopMovement() { m_Velocity = {0, 0}; }

    void OnDragPossible(const PointerEvent& event) override;
    void OnBeginDrag(const PointerEvent& event) override;
    void OnDrag(const PointerEvent& event) override;
    void OnEndDrag(const PointerEvent& event) override;
    void OnScroll(const PointerEvent& event) override;

    template <class V> void Fields(V& v) {
        v("m_Content", m_Content);
        v("m_Viewport", m_Viewport);
        v("m_IsHorizontal", m_IsHorizontal);
        v("m_IsVertical", m_IsVertical);
        v("m_IsElastic", m_IsElastic);
        v("m_HasInertia", m_HasInertia);
    }

protected:
    void OnLateFrame() override;
    void OnDisabled() override;

private:
    // Content and viewport in the space in which the content is positioned.
    struct Bounds {
        Rect view;
        Rect content; // at least as large as the view
    };
    Bounds Measure() const;
    bool Scrolls(int axis) const { return axis == 0 ? m_IsHorizontal : m_IsVertical; }
    // How far the content stands off an edge that it should cover.
    Vec2 Overshoot(const Bounds& bounds) const;
    std::optional<Vec2> PointUnder(const PointerEvent& event) const;
    void SetPosition(int axis, float position);
    void MoveContent(Vec2 by);
    void Glide(float seconds);
    void AnnounceChange();

    Ref<RectTransform> m_Content;
    Ref<RectTransform> m_Viewport;
    bool m_IsHorizontal = true;
    bool m_IsVertical = true;
    bool m_IsElastic = true; // else the content stops at its edges
    bool m_HasInertia = true;

    int m_DragTouch = -1;
    Vec2 m_DragPoint{0, 0};   // where the finger took hold
    Vec2 m_DragContent{0, 0}; // where the content was then
    Vec2 m_Velocity{0, 0};
    Vec2 m_LastContent{0, 0}; // position a frame ago
    Vec2 m_Announced{0, 1};
};

} // namespace Engine
