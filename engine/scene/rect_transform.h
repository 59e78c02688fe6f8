#pragma once

#include <array>

#include "engine/base/maths.h"
#include "engine/scene/component.h"

namespace Engine {

// The rectangle of an object on a canvas. Its edges hang on anchors, which are fractions of the parent's
// rectangle, so it follows the parent's size. Everything is worked out on reading; there is no layout pass.
class RectTransform final : public Component {
public:
    Vec2 AnchorMin() const { return m_AnchorMin; }
    Vec2 AnchorMax() const { return m_AnchorMax; }
    // Keep anchoredPosition and sizeDelta, so the rectangle moves.
    void SetAnchorMin(Vec2 anchor);
    void SetAnchorMax(Vec2 anchor);
    void SetAnchors(Vec2 min, Vec2 max);
    // The point of the rectangle that its position names, as a fraction of its size.
    Vec2 Pivot() const { return m_Pivot; }
    void SetPivot(Vec2 pivot);
    // From the anchors' point at the pivot to the pivot itself.
    Vec2 AnchoredPosition() const { return m_AnchoredPosition; }
    void SetAnchoredPosition(Vec2 position);
    // How much larger than the distance of its anchors the rectangle is.
    Vec2 SizeDelta() const { return m_SizeDelta; }
    void SetSizeDelta(Vec2 delta);

    Vec2 Size() const;
    // Keeps the anchors.
    void SetSize(Vec2 size);
    void SetWidth(float width) { SetSize({width, Size().y}); }
    void SetHeight(float height) { SetSize({Size().x, height}); }
    // In the object's own space, around its pivot.
    Engine::Rect LocalRect() const;
    // Bottom left, top left, top right, bottom right.
    std::array<Vec3, 4> WorldCorners() const;
    // Anchors at the parent's corners and no offset: fills the parent.
    void FillParent();

    template <class V> void Fields(V& v) {
        v("m_AnchorMin", m_AnchorMin);
        v("m_AnchorMax", m_AnchorMax);
        v("m_Pivot", m_Pivot);
        v("m_AnchoredPosition", m_AnchoredPosition);
        v("m_SizeDelta", m_SizeDelta);
    }

private:
    friend class SceneObject;

    // Both in the parent's space.
    Vec2 AnchorPoint() const;
    Vec2 AnchorSpan() const;
    Engine::Rect ParentRect() const;
    void Changed();

    Vec2 m_AnchorMin{0.5f, 0.5f};
    Vec2 m_AnchorMax{0.5f, 0.5f};
    Vec2 m_Pivot{0.5f, 0.5f};
    Vec2 m_AnchoredPosition{0, 0};
    Vec2 m_SizeDelta{100, 100};
};

} // namespace Engine
