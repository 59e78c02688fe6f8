/*
 * Brings elements in and out by moving one number between 0, gone, and 1, fully there; opacity,
 * offset and scale follow from it. Show and Hide go through Play, which starts a tween that calls
 * Pose on the way and Finish at the end. When the direction turns midway, the number goes on from
 * where it is, and m_Break evens out the jump between the two motions. Waking elements join a
 * shared list, which HideAll and StartAnew walk.
 */
#include "engine/flow/animated_element.h"

#include <algorithm>
#include <vector>

#include "engine/base/console.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"

namespace Engine {
namespace {

const RegisterComponent<AnimatedElement> registeredAnimatedElement;

std::vector<AnimatedElement*> s_All; // in order of waking

Vec2 WayIn(AnimatedElement::Motion motion) {
    switch (motion) {
        case AnimatedElement::Motion::SlideLeft:
            return {-1, 0};
        case AnimatedElement::Motion::SlideRight:
            return {1, 0};
        case AnimatedElement::Motion::SlideUp:
            return {0, 1};
        case AnimatedElement::Motion::SlideDown:
            return {0, -1};
        default:
            return {0, 0};
    }
}

} // namespace

void AnimatedElement::HideAll(std::string_view name, std::string_view category) {
    // Those that wake meanwhile are left to whoever made them.
    for (size_t i = 0, count = s_All.size(); i < count; ++i) {
        AnimatedElement& element = *s_All[i];
        if (!element.IsGone() && element.m_ElementName == name && element.m_Category == category)
            element.Hide();
    }
}

void AnimatedElement::StartAnew(const SceneObject& object) {
    for (size_t i = 0, count = s_All.size(); i < count; ++i) {
        AnimatedElement& element = *s_All[i];
        const bool isAsNew =
            element.m_State == State::Resting && element.m_IsVisible == element.StartsVisible();
        if (isAsNew || !element.Node().IsInside(object)) continue;
        // Must come first, as Initialize returns at once while the state is Hiding.
        element.m_State = State::Resting;
        element.Initialize();
        if (element.m_AnimateAtStart) element.Show();
    }
}

// --- at the start ---

void AnimatedElement::OnWake() {
    s_All.push_back(this);
    Initialize();
}

void AnimatedElement::OnGone() { std::erase(s_All, this); }

void AnimatedElement::Initialize() {
    if (m_State == State::Hiding) return;
    m_Tween.Kill();
    m_State = State::Resting;
    // Play clears this again, so a Show or Hide before the first frame keeps OnFirstFrame from
    // starting another.
    m_WaitsToAnimate = m_AnimateAtStart;
    m_IsVisible = StartsVisible();
    m_Shown = m_IsVisible ? 1 : 0;
    Pose(Motion::None, m_Shown);
}

void AnimatedElement::OnFirstFrame() {
    if (m_WaitsToAnimate) Show();
}

// --- coming and going ---

void AnimatedElement::Show(bool instantly) {
    if (m_State == State::Showing && !instantly) return;
    // What is half gone comes back from there.
    if (m_State == State::Resting) m_Shown = 0;
    Play(State::Showing, instantly);
}

void AnimatedElement::Hide(bool instantly) {
    if (m_State == State::Hiding && !instantly) return;
    Play(State::Hiding, instantly);
}

void AnimatedElement::Play(State state, bool instantly) {
    m_Tween.Kill();
    m_WaitsToAnimate = false;
    const bool isNew = m_State != state;
    const bool isFromRest = m_State == State::Resting;
    const bool isIn = state == State::Showing;
    m_State = state;
    // Set before the poses are worked out, since PoseOfBody and Pose both read it.
    m_IsVisible = isIn;

    const Motion motion = isIn ? m_In : m_Out;
    const float end = isIn ? 1 : 0;
    const float whole = motion == Motion::None ? 0 : isIn ? m_InSeconds : m_OutSeconds;
    if (instantly) m_Shown = end;
    const Look::Change now = PoseOfBody(motion, m_Shown);
    // The gap between the pose on screen and the one the new motion has at the same number. Pose
    // adds it back and lets it fade, so the body doesn't jump.
    m_Break = {m_Shown, m_BodyPose.offset - now.offset, m_BodyPose.scale - now.scale};
    // From rest, the body is meant to begin at the motion's own start, so no gap is carried over.
    if (isFromRest || instantly) m_Break = {};
    Pose(motion, m_Shown);
    // Without a target, as nobody who stops the tweens of this object may keep the end from coming.
    const auto pose = [self = Ref<AnimatedElement>(this), motion](float shown) { self->Pose(motion, shown); };
    // The time shrinks with the way left: from 0.5 with 0.4 seconds for the whole, it takes 0.2.
    // The tween stays linear because PoseOfBody does the easing.
    m_Tween = Tweens::Value(m_Shown, end, whole * std::abs(end - m_Shown), pose)
                  .SetEase(Ease::Linear)
                  .SetUnscaled()
                  .OnComplete([self = Ref<AnimatedElement>(this)] {
                      if (self) self->Finish();
                  });
    // Called last, so that a callback which turns the element round replaces the tween just made.
    // Repeating the same direction instantly doesn't announce a start again.
    if (isNew) Guarded([&] { (isIn ? m_InStarted : m_OutStarted)(); }, [&] { return Describe(); });
}

void AnimatedElement::Finish() {
    const bool isIn = m_State == State::Showing;
    // At rest before the callback runs, so a Show or Hide from there starts afresh.
    m_State = State::Resting;
    Pose(Motion::None, isIn ? 1 : 0);
    (isIn ? m_InFinished : m_OutFinished)();
}

// --- how it looks on the way ---

void AnimatedElement::Pose(Motion motion, float shown) {
    m_Shown = shown;
    // What also moves is soon opaque, so that the movement is seen.
    const float opacity = Clamp01(motion == Motion::Fade ? shown : shown * 3);
    // Touch goes by the direction, not the opacity: it ends as soon as hiding begins.
    m_Presence.Show(Node(), {.opacity = opacity, .isTouchable = m_IsVisible});

    m_BodyPose = PoseOfBody(motion, shown);
    const float end = m_IsVisible ? 1 : 0;
    // Also keeps the division below from dividing by zero.
    if (m_Break.at != end) {
        // Falls from 1 to 0: after a break at 0.4 on the way to 1, it is 0.5 when shown is 0.7.
        const float left = (end - shown) / (end - m_Break.at);
        m_BodyPose.offset += m_Break.offset * left;
        m_BodyPose.scale += m_Break.scale * left;
    }
    m_BodyLook.Show(Body(), m_BodyPose);
}

Look::Change AnimatedElement::PoseOfBody(Motion motion, float shown) const {
    if (motion == Motion::Pop) {
        // Coming in, OutBack grows a little past full size before settling; going out shrinks no
        // further than 0.7.
        return {.scale = m_IsVisible ? Lerp(0.5f, 1, Eased(Ease::OutBack, shown))
                                     : Lerp(0.7f, 1, Eased(Ease::OutQuad, shown))};
    }
    const Vec2 size = Body().Rect() ? Body().Rect()->Size() : Vec2(0);
    // With SlideLeft, a body 200 wide starts 200 to the right and moves left into place; used for
    // going out, the motion runs back along that way. Without a rect the size is 0 and nothing
    // slides.
    return {.offset = -WayIn(motion) * size * (1 - Eased(Ease::OutCubic, shown))};
}

// Without a body of its own, the node itself moves and scales.
SceneObject& AnimatedElement::Body() const { return m_Body ? *m_Body : Node(); }

} // namespace Engine
