/*
 * Works out a rectangle from its anchors, pivot and size delta, and converts points between its
 * local space and the screen. Sizes are computed on demand from the parent's rectangle, not
 * stored. The setters change the fields and then report the new placement through the node.
 */
#include "engine/ui/rect_transform.h"

#include "engine/render/camera.h"
#include "engine/scene/look.h"
#include "engine/scene/scene_object.h"

namespace Engine {

static const RegisterComponent<RectTransform> registered;

Vec2 ToScreen(Vec3 world, const Ref<Camera>& camera) {
    return camera ? Vec2(camera->WorldToScreen(world)) : Vec2(world);
}

// Asks the parent for its size, which may ask its own parent in turn; the chain ends at a
// rectangle whose anchors coincide or that has no parent rectangle.
Rect RectTransform::ParentRect() const {
    const auto parent = Node().Parent();
    return parent && parent->Rect() ? parent->Rect()->LocalRect() : Engine::Rect{};
}

Vec2 RectTransform::AnchorSpan() const { return (m_AnchorMax - m_AnchorMin) * ParentRect().size; }

Vec2 RectTransform::AnchorPoint() const {
    const Engine::Rect parent = ParentRect();
    return parent.min + parent.size * (m_AnchorMin + (m_AnchorMax - m_AnchorMin) * m_Pivot);
}

Vec2 RectTransform::Size() const {
    // Anchors in one point need nothing of the parent: the common case.
    return m_AnchorMin == m_AnchorMax ? m_SizeDelta : AnchorSpan() + m_SizeDelta;
}

Rect RectTransform::LocalRect() const {
    const Vec2 size = Size();
    // The pivot is the local origin: size 100 by 40 with pivot (0.5, 0) starts at (-50, 0).
    return {-m_Pivot * size, size};
}

std::array<Vec3, 4> RectTransform::WorldCorners() const {
    const Engine::Rect rect = LocalRect();
    const Vec2 max = rect.Max();
    const SceneObject& node = Node();
    return {node.ToWorld({rect.min, 0}), node.ToWorld({rect.min.x, max.y, 0}), node.ToWorld({max, 0}),
            node.ToWorld({max.x, rect.min.y, 0})};
}

std::optional<Vec2> RectTransform::FromScreen(Vec2 screenPoint, const Ref<Camera>& camera) const {
    // How far the object's own axes reach on the screen, and from that back.
    const SceneObject& node = Node();
    const Shift shift = Look::ShiftOf(node);
    const auto seenAt = [&](Vec3 local) { return Engine::ToScreen(shift(node.ToWorld(local)), camera); };
    const Vec2 origin = seenAt({0, 0, 0});
    const Vec2 x = seenAt({1, 0, 0}) - origin;
    const Vec2 y = seenAt({0, 1, 0}) - origin;
    const float area = x.x * y.y - x.y * y.x;
    // The axes fall onto one line, as when seen edge-on or scaled to nothing, so no single local
    // point matches.
    if (std::abs(area) < 1e-9f) return {};
    const Vec2 to = screenPoint - origin;
    // Solves to = x * a + y * b for a and b. With x (2, 0), y (0, 2) and to (10, 6) the area is 4
    // and the result (5, 3).
    return Vec2(to.x * y.y - to.y * y.x, x.x * to.y - x.y * to.x) / area;
}

Vec2 RectTransform::ToScreen(Vec2 local, const Ref<Camera>& camera) const {
    return Engine::ToScreen(Look::ShiftOf(Node())(Node().ToWorld({local, 0})), camera);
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

// Holds for the parent's present size: 150 wide in a stretched parent of 200 stores -50, and
// becomes 250 when the parent grows to 300.
void RectTransform::SetSize(Vec2 size) { SetSizeDelta(size - AnchorSpan()); }

void RectTransform::FillParent() {
    // Set directly, so that SetAnchors reports all the changes at once.
    m_AnchoredPosition = m_SizeDelta = {0, 0};
    SetAnchors({0, 0}, {1, 1});
}

} // namespace Engine
