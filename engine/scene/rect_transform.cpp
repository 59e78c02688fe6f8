/*
 * Works out a rectangle from its anchors, pivot and size delta on each reading. The size of a
 * stretched rectangle depends on its parent's, which is asked in the same way, up to one whose
 * anchors lie in one point. Setters store their values and report them through PlacementChanged.
 */
#include "engine/scene/rect_transform.h"

#include "engine/scene/scene_object.h"

namespace Engine {

static const RegisterComponent<RectTransform> registeredRectTransform;

Rect RectTransform::ParentRect() const {
    const auto parent = Node().Parent();
    return parent && parent->Rect() ? parent->Rect()->LocalRect() : Engine::Rect{};
}

Vec2 RectTransform::AnchorSpan() const { return (m_AnchorMax - m_AnchorMin) * ParentRect().size; }

Vec2 RectTransform::AnchorPoint() const {
    const Engine::Rect parent = ParentRect();
    // With a parent that starts at -400 and is 800 wide, anchors at 0.25 and 0.75 and a pivot of
    // 0.5, this gives -400 + 800 * 0.5 = 0.
    return parent.min + parent.size * (m_AnchorMin + (m_AnchorMax - m_AnchorMin) * m_Pivot);
}

Vec2 RectTransform::Size() const {
    // Anchors in one point need nothing of the parent: the common case.
    return m_AnchorMin == m_AnchorMax ? m_SizeDelta : AnchorSpan() + m_SizeDelta;
}

Rect RectTransform::LocalRect() const {
    const Vec2 size = Size();
    return {-m_Pivot * size, size};
}

std::array<Vec3, 4> RectTransform::WorldCorners() const {
    const Engine::Rect rect = LocalRect();
    const Vec2 max = rect.Max();
    const SceneObject& node = Node();
    return {node.ToWorld({rect.min, 0}), node.ToWorld({rect.min.x, max.y, 0}), node.ToWorld({max, 0}),
            node.ToWorld({max.x, rect.min.y, 0})};
}

void RectTransform::Changed() { Node().PlacementChanged(); }

void RectTransform::SetAnchors(Vec2 min, Vec2 max) {
    m_AnchorMin = min;
    m_AnchorMax = max;
    Changed();
}
void RectTransform::SetAnchorMin(Vec2 anchor) { SetAnchors(anchor, m_AnchorMax); }
void RectTransform::SetAnchorMax(Vec2 anchor) { SetAnchors(m_AnchorMin, anchor); }

void RectTransform::SetPivot(Vec2 pivot) {
    m_Pivot = pivot;
    Changed();
}

void RectTransform::SetAnchoredPosition(Vec2 position) {
    if (position == m_AnchoredPosition) return;
    m_AnchoredPosition = position;
    Node().PlacementChanged();
}

void RectTransform::SetSizeDelta(Vec2 delta) {
    if (delta == m_SizeDelta) return;
    m_SizeDelta = delta;
    Changed();
}

// The reverse of Size for the parent's present size: a width of 300 between anchors 800 apart is
// stored as -500, and still follows the parent afterwards.
void RectTransform::SetSize(Vec2 size) { SetSizeDelta(size - AnchorSpan()); }

void RectTransform::FillParent() {
    // Written directly, so that SetAnchors reports all the changes at once.
    m_AnchoredPosition = m_SizeDelta = {0, 0};
    SetAnchors({0, 0}, {1, 1});
}

} // namespace Engine
