/*
 * Makes tweens for values that need a getter and a setter: the scroll position of a view and the
 * angle of a TransformHandler. SnapToPage works out a page's position and leaves the movement to
 * the two scroll tweens.
 */
#include "framework/ui/widgets/motion/tween_extend.h"

#include "engine/scene/scene_object.h"

namespace Tovin {

using Engine::ScrollView;
using Engine::Tween;
using Engine::Tweens;

void TransformHandler::SetDegreeValue(float degrees) {
    // The plain number is kept because a rotation alone can't tell 370 degrees from 10.
    m_DegreeValue = degrees;
    m_Target->SetLocalEuler({0, 0, degrees});
}

Tween TweenExtend::DoScrollHorizontal(const Ref<ScrollView>& view, float end, float duration) {
    // Reads and writes x alone, so a vertical scroll can run beside it.
    return Tweens::Value([=] { return view->NormalizedPosition().x; },
                         [=](float x) { view->SetHorizontalPosition(x); }, end, duration)
        .SetTarget(view);
}

Tween TweenExtend::DoScrollVertical(const Ref<ScrollView>& view, float end, float duration) {
    return Tweens::Value([=] { return view->NormalizedPosition().y; },
                         [=](float y) { view->SetVerticalPosition(y); }, end, duration)
        .SetTarget(view);
}

Tween TweenExtend::DoCustomRotate(const Ref<TransformHandler>& handler, float end, float duration) {
    return Tweens::To<&TransformHandler::degreeValue, &TransformHandler::SetDegreeValue>(handler, end,
                                                                                         duration);
}

float TweenExtend::ScrollPosition(const Ref<ScrollView>& view, Layout layout) {
    const Engine::Vec2 position = view->NormalizedPosition();
    return layout == Layout::Vertical ? position.y : position.x;
}

Tween TweenExtend::SnapToPage(const Ref<ScrollView>& view, Layout layout, float percent, int count) {
    // With one page the last index would be 0 and there is nowhere to scroll.
    if (count < 2) return {};
    // Positions 0 to 1 span count - 1 steps, not count. With 5 pages, 0.6 gives 2.4, rounded to
    // page 2; a step of 0.25 then makes the end 0.5.
    const float page = std::round(Engine::Clamp01(percent) * static_cast<float>(count - 1));
    const float end = PageStep(count) * page;
    constexpr float kSeconds = 0.25f;
    return layout == Layout::Vertical ? DoScrollVertical(view, end, kSeconds)
                                      : DoScrollHorizontal(view, end, kSeconds);
}

} // namespace Tovin
