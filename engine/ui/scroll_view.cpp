/*
 * Moves a content rectangle behind a viewport by finger, wheel, code or its own momentum. Each way
 * of moving ends in MoveContent, and Measure then brings content and view into one space so that
 * Overshoot can tell how far an edge stands open. While a finger holds the content, OnLateFrame
 * derives a velocity from its movement; once released, Glide uses that velocity up and brings the
 * content back within its edges. Measure and MoveContent need m_Content to be set, so callers
 * check it first.
 */
#include "engine/ui/scroll_view.h"

#include "engine/base/clock.h"
#include "engine/render/camera.h"
#include "engine/scene/scene_object.h"

namespace Engine {

static const RegisterComponent<ScrollView> registeredScrollView;

namespace {

constexpr float kSpringSeconds = 0.1f; // in which content comes back from beyond its edge
constexpr float kGlideKept = 0.135f;   // of the speed after a second
constexpr float kWheelStep = 80;
constexpr float kClose = 0.01f;

// Sticks out ever less, the further it is pulled.
float Resist(float overshoot, float viewSize) {
    if (viewSize <= 0) return 0;
    const float share = std::abs(overshoot) * 0.55f / viewSize;
    // Approaches the view size but never reaches it: 100 beyond the edge of a view of 200 gives a
    // share of 0.275 and shows as about 43.
    return std::copysign(share / (share + 1) * viewSize, overshoot);
}

} // namespace

Ref<RectTransform> ScrollView::Viewport() const { return m_Viewport ? m_Viewport : Ref(Node().Rect()); }

void ScrollView::SetAxes(bool horizontal, bool vertical) {
    m_IsHorizontal = horizontal;
    m_IsVertical = vertical;
}

ScrollView::Bounds ScrollView::Measure() const {
    const SceneObject& content = m_Content->Node();
    const Ref<RectTransform> viewport = Viewport();
    Bounds bounds;
    const Rect inside = m_Content->LocalRect();
    const Vec2 scale = content.LocalScale();
    bounds.content = {Vec2(content.LocalPosition()) + inside.min * scale, inside.size * scale};
    if (viewport) {
        const Rect view = viewport->LocalRect();
        const auto toSpace = [&](Vec2 point) {
            // Content placed directly under the viewport already shares its space, so the way
            // through world space is spared.
            if (content.Parent() == &viewport->Node()) return point;
            const Vec3 world = viewport->Node().ToWorld({point, 0});
            return Vec2(content.Parent() ? content.Parent()->ToLocal(world) : world);
        };
        const Vec2 min = toSpace(view.min);
        bounds.view = {min, toSpace(view.Max()) - min};
    }
    // Content that is smaller than the view rests in it by its pivot.
    const Vec2 room = glm::max(bounds.view.size - bounds.content.size, Vec2(0));
    // Growing the bounds by the pivot's share makes small content count as covering the view.
    // Content of 60 in a view of 100 with pivot 1 is extended by 40 at its low end, so it rests at
    // the high end.
    bounds.content.min -= room * m_Content->Pivot();
    bounds.content.size += room;
    return bounds;
}

Vec2 ScrollView::Overshoot(const Bounds& bounds) const {
    Vec2 overshoot(0);
    // Positive when the content is too far right or up, negative when too far left or down, so
    // subtracting it closes the gap. As the content is at least as large as the view, both ends
    // cannot stand open at once.
    const Vec2 low = bounds.content.min - bounds.view.min, high = bounds.content.Max() - bounds.view.Max();
    for (int axis = 0; axis < 2; ++axis) {
        if (!Scrolls(axis)) continue;
        if (low[axis] > kClose) overshoot[axis] = low[axis];
        else if (high[axis] < -kClose) overshoot[axis] = high[axis];
    }
    return overshoot;
}

Vec2 ScrollView::NormalizedPosition() const {
    Vec2 position(0, 1);
    if (!m_Content) return position;
    const Bounds bounds = Measure();
    const Vec2 hidden = bounds.content.size - bounds.view.size;
    for (int axis = 0; axis < 2; ++axis) {
        // Content 300 wide that starts 50 left of a view of 100 has 200 hidden and stands at 50 /
        // 200 = 0.25. An axis with nothing hidden keeps its default.
        if (hidden[axis] > kClose)
            position[axis] = (bounds.view.min[axis] - bounds.content.min[axis]) / hidden[axis];
    }
    return position;
}

void ScrollView::SetNormalizedPosition(Vec2 position) {
    SetPosition(0, position.x);
    SetPosition(1, position.y);
    AnnounceChange();
}

void ScrollView::SetHorizontalPosition(float x) {
    SetPosition(0, x);
    AnnounceChange();
}

void ScrollView::SetVerticalPosition(float y) {
    SetPosition(1, y);
    AnnounceChange();
}

void ScrollView::SetPosition(int axis, float position) {
    // A share of nothing, as of an empty list, says nothing.
    if (!m_Content || !std::isfinite(position)) return;
    const Bounds bounds = Measure();
    const float hidden = bounds.content.size[axis] - bounds.view.size[axis];
    Vec2 by(0);
    by[axis] = bounds.view.min[axis] - std::max(hidden, 0.0f) * position - bounds.content.min[axis];
    m_Velocity[axis] = 0;
    MoveContent(by);
}

void ScrollView::MoveContent(Vec2 by) {
    if (by != Vec2(0)) m_Content->SetAnchoredPosition(m_Content->AnchoredPosition() + by);
}

void ScrollView::AnnounceChange() {
    const Vec2 position = NormalizedPosition();
    if (position == m_Announced) return;
    // Stored before the signal, so a handler that sets the same position again does not set off
    // another announcement.
    m_Announced = position;
    onValueChanged(position);
}

// --- the finger ---

std::optional<Vec2> ScrollView::PointUnder(const PointerEvent& event) const {
    // In the space in which the content moves, so that it keeps under the finger whatever the scales are.
    const auto space = m_Content ? m_Content->Node().Parent() : nullptr;
    return space && space->Rect() ? FromScreen(*space->Rect(), event.position, event.camera) : std::nullopt;
}

void ScrollView::OnDragPossible(const PointerEvent&) { StopMovement(); }

void ScrollView::OnBeginDrag(const PointerEvent& event) {
    const auto point = PointUnder(event);
    // The first finger keeps the content until it ends its drag; others are ignored. A point
    // exists only if there is content, which the lines below rely on.
    if (m_DragTouch >= 0 || !point) return;
    m_DragTouch = event.touch;
    m_DragPoint = *point;
    m_DragContent = m_Content->AnchoredPosition();
    StopMovement();
}

void ScrollView::OnDrag(const PointerEvent& event) {
    const auto point = PointUnder(event);
    if (event.touch != m_DragTouch || !point) return;
    Vec2 way = *point - m_DragPoint;
    if (!m_IsHorizontal) way.x = 0;
    if (!m_IsVertical) way.y = 0;
    // Measured from where the drag began, not from the last event, so the resistance applied below
    // does not add up from event to event.
    MoveContent(m_DragContent + way - m_Content->AnchoredPosition());

    const Bounds bounds = Measure();
    const Vec2 over = Overshoot(bounds);
    for (int axis = 0; axis < 2; ++axis) {
        if (over[axis] == 0) continue;
        Vec2 back(0);
        // Swaps the full overshoot for the resisted one: 100 that should show as 43 moves back by
        // 57. Without elasticity it moves back to the edge.
        back[axis] = (m_IsElastic ? Resist(over[axis], bounds.view.size[axis]) : 0) - over[axis];
        MoveContent(back);
    }
}

void ScrollView::OnEndDrag(const PointerEvent& event) {
    if (event.touch == m_DragTouch) m_DragTouch = -1;
}

void ScrollView::OnScroll(const PointerEvent& event) {
    if (!m_Content) return;
    StopMovement();
    if (m_IsVertical) MoveContent({0, -event.wheel * kWheelStep});
    else if (m_IsHorizontal) MoveContent({event.wheel * kWheelStep, 0});
    // The wheel never leaves content beyond an edge, even when it is elastic.
    MoveContent(-Overshoot(Measure()));
}

// --- by itself ---

void ScrollView::OnLateFrame() {
    if (!m_Content) return;
    const float seconds = Clock::UnscaledFrameTime();
    if (m_DragTouch < 0) {
        Glide(seconds);
    } else if (m_HasInertia && seconds > 0) {
        const Vec2 speed = (m_Content->AnchoredPosition() - m_LastContent) / seconds;
        // Evens out jerky finger movement: a frame of 1/60 second takes over a third of the
        // difference, one of 1/20 second or longer all of it.
        m_Velocity += (speed - m_Velocity) * std::min(1.0f, seconds * 20);
    }
    m_LastContent = m_Content->AnchoredPosition();
    AnnounceChange();
}

void ScrollView::Glide(float seconds) {
    const Vec2 overshoot = Overshoot(Measure());
    if (m_Velocity == Vec2(0) && overshoot == Vec2(0)) return;
    Vec2 way(0);
    for (int axis = 0; axis < 2; ++axis) {
        float& speed = m_Velocity[axis];
        const float over = overshoot[axis];
        if (over != 0 && m_IsElastic) {
            // A spring damped so that it comes to rest without swinging.
            const float stiffness = 2 / kSpringSeconds, pull = speed + stiffness * over;
            // Solved exactly for the time passed, so the frame rate does not alter the path. From
            // 50 beyond at rest, 0.05 seconds give a fade of 0.37 and leave about 37.
            const float fade = std::exp(-stiffness * seconds);
            way[axis] = (over + pull * seconds) * fade - over;
            speed = (speed - stiffness * pull * seconds) * fade;
            // The curve only nears its end, so the last bit is closed at once.
            if (std::abs(over + way[axis]) < 0.1f && std::abs(speed) < 5) {
                way[axis] = -over;
                speed = 0;
            }
        } else {
            // A power of the time makes the loss the same at any frame rate: a speed of 1000 is
            // about 367 after half a second.
            speed *= std::pow(kGlideKept, seconds);
            if (std::abs(speed) < 5) speed = 0;
            way[axis] = speed * seconds;
        }
    }
    MoveContent(way);
    if (m_IsElastic) return;
    // Measured again because the content has just moved; an axis that ran into its edge loses its
    // speed there.
    const Vec2 beyond = Overshoot(Measure());
    for (int axis = 0; axis < 2; ++axis)
        if (beyond[axis] != 0) m_Velocity[axis] = 0;
    MoveContent(-beyond);
}

void ScrollView::OnDisabled() {
    // Otherwise OnBeginDrag would go on refusing new fingers if the end of this drag never
    // arrived.
    m_DragTouch = -1;
    StopMovement();
}

} // namespace Engine
