#include "engine/flow/animated_element.h"

#include <algorithm>
#include <vector>

#include "engine/base/console.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"

namespace Engine {
namespace {

const RegisterComponent<AnimatedElement> registered;

std::vector<AnimatedElement*> s_All; // in order of waking

template <class Visit> int ForEachNamed(std::string_view name, std::string_view category, Visit visit) {
    int found = 0;
    // Those that wake meanwhile are left to whoever made them.
    const size_t count = s_All.size();
    for (size_t i = 0; i < count; ++i) {
        AnimatedElement& element = *s_All[i];
        if (element.IsGone() || element.ElementName() != name || element.Category() != category) continue;
        ++found;
        visit(element);
    }
    return found;
}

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

int AnimatedElement::ShowAll(std::string_view name, std::string_view category, bool instantly) {
    return ForEachNamed(name, category, [&](AnimatedElement& element) { element.Show(instantly); });
}

int AnimatedElement::HideAll(std::string_view name, std::string_view category, bool instantly) {
    return ForEachNamed(name, category, [&](AnimatedElement& element) { element.Hide(instantly); });
}

// --- at the start ---

void AnimatedElement::OnWake() {
    s_All.push_back(this);
    Initialize();
}

void AnimatedElement::OnGone() { std::erase(s_All, this); }

void AnimatedElement::Initialize() {
    m_Tween.Kill();
    m_State = State::Resting;
    m_WaitsToAnimate = m_AnimateAtStart;
    m_IsVisible = !m_StartHidden && !m_AnimateAtStart;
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
    const bool isIn = state == State::Showing;
    m_State = state;
    m_IsVisible = isIn;

    const Motion motion = isIn ? m_In : m_Out;
    const float end = isIn ? 1 : 0;
    const float whole = motion == Motion::None ? 0 : isIn ? m_InSeconds : m_OutSeconds;
    if (instantly) m_Shown = end;
    Pose(motion, m_Shown);
    // Without a target, as nobody who stops the tweens of this object may keep the end from coming.
    const auto pose = [self = Ref<AnimatedElement>(this), motion](float shown) { self->Pose(motion, shown); };
    m_Tween = Tweens::Value(m_Shown, end, whole * std::abs(end - m_Shown), pose)
                  .SetEase(Ease::Linear)
                  .SetUnscaled()
                  .OnComplete([self = Ref<AnimatedElement>(this)] {
                      if (self) self->Finish();
                  });
    if (isNew) Guarded([&] { (isIn ? m_InStarted : m_OutStarted)(); }, [&] { return Describe(); });
}

void AnimatedElement::Finish() {
    const bool isIn = m_State == State::Showing;
    m_State = State::Resting;
    Pose(Motion::None, isIn ? 1 : 0);
    (isIn ? m_InFinished : m_OutFinished)();
}

// --- how it looks on the way ---

void AnimatedElement::Pose(Motion motion, float shown) {
    m_Shown = shown;
    if (!m_Group) m_Group = Node().Get<CanvasGroup>();
    if (!m_Group) m_Group = Node().Add<CanvasGroup>();
    m_Group->SetBlocksRaycasts(m_IsVisible);
    // What also moves is soon opaque, so that the movement is seen.
    m_Group->SetAlpha(motion == Motion::Fade ? shown : shown * 3);

    if (motion == Motion::Pop) {
        const float scale = m_IsVisible ? Lerp(0.5f, 1, Eased(Ease::OutBack, shown))
                                        : Lerp(0.7f, 1, Eased(Ease::OutQuad, shown));
        return PlaceBody(scale, {0, 0});
    }
    const RectTransform* rect = Body().Rect();
    const Vec2 size = rect ? rect->Size() : Vec2(0);
    PlaceBody(1, -WayIn(motion) * size * (1 - Eased(Ease::OutCubic, shown)));
}

// On top of where others put the body, as panels are moved about while they are animated.
void AnimatedElement::PlaceBody(float scale, Vec2 offset) {
    SceneObject& body = Body();
    if (m_Scale == 1) m_OwnScale = body.LocalScale();
    if (scale != m_Scale) body.SetLocalScale(m_OwnScale * scale);
    if (offset != m_Offset) body.SetLocalPosition(body.LocalPosition() + Vec3(offset - m_Offset, 0));
    m_Scale = scale;
    m_Offset = offset;
}

SceneObject& AnimatedElement::Body() const { return m_Body ? *m_Body : Node(); }

} // namespace Engine
