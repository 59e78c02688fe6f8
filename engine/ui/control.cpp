/*
 * Turns pointer events into a springy press. The handlers mostly set flags; OnFrame moves m_Give
 * towards the goal these flags set, and ShowLook turns it into scale, tint, sprite and the sinking
 * of the content. A control at rest whose look is up to date does no work in a frame.
 */
#include "engine/ui/control.h"

#include "engine/base/clock.h"
#include "engine/input/input.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas.h"

namespace Engine {

bool Control::IsInteractable() const {
    if (!m_IsInteractable) return false;
    // Starts at the control's own object. One enabled group that blocks is enough; disabled groups
    // don't count.
    for (const SceneObject* node = &Node(); node; node = node->Parent().Get()) {
        const auto group = node->Get<CanvasGroup>();
        if (group && group->IsEnabled() && !group->IsInteractable()) return false;
    }
    return true;
}

Ref<Graphic> Control::TargetGraphic() const {
    return m_TargetGraphic ? m_TargetGraphic : Node().Get<Graphic>();
}

void Control::OnPointerDown(const PointerEvent&) {
    if (!IsInteractable()) return;
    PointerEvents::Select(&Node());
    // Sets both, so that the press shows even if no enter event came before it.
    m_IsPressed = m_IsUnderFinger = true;
    // Most of the way at once: even the shortest tap is answered.
    m_Give = std::max(m_Give, 0.6f);
}
void Control::OnPointerUp(const PointerEvent&) { m_IsPressed = false; }
void Control::OnPointerEnter(const PointerEvent&) { m_IsUnderFinger = true; }
// The press itself is kept, so sliding back onto the control shows it pressed again.
void Control::OnPointerExit(const PointerEvent&) { m_IsUnderFinger = false; }

void Control::OnEnabled() { ShowLook(); }

void Control::OnFrame() {
    // A press that was sent by code, without a finger, may never get its release.
    if (m_IsPressed && Input::Touches().empty()) m_IsPressed = false;
    // Asks the control's own switch, not the groups, so a press under a group that gets blocked
    // still looks normal.
    const float goal = m_IsPressed && m_IsUnderFinger && m_IsInteractable ? 1.0f : 0.0f;
    const bool isAtRest = m_Give == goal && m_GiveSpeed == 0;
    // SetInteractable only sets the flag; its change is noticed here, by comparison with what was
    // last shown.
    if (isAtRest && m_IsInteractable == m_LooksInteractable) return;

    // Swings a little past the rest when let go. Runs on while the game's time stands still.
    constexpr float kStiffness = 1100, kDamping = 36, kStep = 1.0f / 240;
    // Small fixed steps keep the spring stable and alike at any frame rate, and the cap of 0.1 s
    // limits them after a long pause. Without overshoot the damping would have to be about 2 *
    // sqrt(1100) = 66; 36 lets it swing past.
    for (float left = std::min(Clock::UnscaledFrameTime(), 0.1f); left > 0; left -= kStep) {
        const float step = std::min(left, kStep);
        m_GiveSpeed += ((goal - m_Give) * kStiffness - m_GiveSpeed * kDamping) * step;
        m_Give += m_GiveSpeed * step;
    }
    // A spring only creeps up to its goal. Without this snap the test for rest above might not be
    // met for a long time.
    if (std::abs(m_Give - goal) < 0.002f && std::abs(m_GiveSpeed) < 0.05f) {
        m_Give = goal;
        m_GiveSpeed = 0;
    }
    ShowLook();
}

void Control::OnDisabled() {
    if (PointerEvents::Selected() == &Node()) PointerEvents::Select({});
    // Without a reset the control would come back half pressed when enabled again.
    m_IsPressed = m_IsUnderFinger = false;
    m_Give = m_GiveSpeed = 0;
    ShowLook();
}

void Control::ShowLook() {
    m_LooksInteractable = m_IsInteractable;
    m_GiveLook.Show(Node(), {.scale = Lerp(1, m_PressedScale, m_Give)});

    const Ref<Graphic> graphic = TargetGraphic();
    if (!graphic) return;
    // The spring overshoots 0 and 1. The scale may follow it, the colours may not.
    const float give = Clamp01(m_Give);
    const Color& c = m_PressedColor;
    graphic->SetControlTint(m_IsInteractable ? Color{Lerp(1, c.r, give), Lerp(1, c.g, give),
                                                     Lerp(1, c.b, give), Lerp(1, c.a, give)}
                                             : m_DisabledColor);
    if (!m_PressedSprite && !m_DisabledSprite) return;
    if (const Ref<Image> image = graphic.As<Image>()) {
        const bool isDown = m_IsInteractable && m_IsPressed && m_IsUnderFinger;
        // With nullptr the image goes back to its own sprite, which also serves a disabled control
        // that has no sprite for it.
        image->SetOverrideSprite(!m_IsInteractable ? m_DisabledSprite : isDown ? m_PressedSprite : nullptr);
        // By as much as pictures of pressed buttons are drawn lower.
        constexpr float kSinks = 6;
        m_SunkLook.Show(image->Node(), {.contentOffset = {0, isDown && m_PressedSprite ? -kSinks : 0}});
    }
}

} // namespace Engine
