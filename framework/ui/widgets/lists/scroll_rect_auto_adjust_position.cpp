/*
 * Snaps one kind of view to its pages and holds another within its range. Drags and the calls for
 * the next or previous page end in MoveBy, which adds a distance to the present scroll position
 * and lets a tween run to the page there.
 */
#include "framework/ui/widgets/lists/scroll_rect_auto_adjust_position.h"

#include "engine/scene/scene_object.h"

namespace Tovin {

using Engine::Vec2;

static const Engine::RegisterComponent<ScrollRectAutoAdjustPosition> registeredScrollRectAutoAdjustPosition;
static const Engine::RegisterComponent<ScrollRectProtect> protectRegistered;

void ScrollRectAutoAdjustPosition::MoveBy(float way) {
    m_AdjustTween.Kill();
    const float percent = TweenExtend::ScrollPosition(m_ScrollRect, m_Layout) + way;
    m_AdjustTween = TweenExtend::SnapToPage(m_ScrollRect, m_Layout, percent, m_Count);
}

void ScrollRectAutoAdjustPosition::Move2Next() { MoveBy(TweenExtend::PageStep(m_Count)); }
void ScrollRectAutoAdjustPosition::Move2Pre() { MoveBy(-TweenExtend::PageStep(m_Count)); }

void ScrollRectAutoAdjustPosition::OnBeginDrag(const Engine::PointerEvent& event) {
    // The finger takes over from a snap still running.
    m_AdjustTween.Kill();
    m_BeginPosition = event.position;
}

void ScrollRectAutoAdjustPosition::OnEndDrag(const Engine::PointerEvent& event) {
    // A short flick reaches the next page, too.
    const Vec2 way = m_BeginPosition - event.position;
    // A drag of 100 to the left adds 0.2 to the scroll position; a vertical one of 100 counts for
    // 0.1.
    MoveBy(m_Layout == Layout::Vertical ? way.y * 0.001f : way.x * 0.002f);
}

void ScrollRectProtect::OnWake() {
    if (!m_Rect) m_Rect = Node().Get<Engine::ScrollView>();
}

void ScrollRectProtect::OnFrame() {
    const Vec2 position = m_Rect->NormalizedPosition();
    const Vec2 kept = glm::clamp(position, Vec2(0), Vec2(1));
    // Written only on a change, so a view within its range is left alone.
    if (kept != position) m_Rect->SetNormalizedPosition(kept);
}

} // namespace Tovin
