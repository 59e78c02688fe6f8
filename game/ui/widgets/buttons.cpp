/*
 * Gives buttons two behaviours: clicks that follow the picture's shape and clicks that repeat
 * while held. Both components look up what stands beside them in the first frame; ButtonClickStay
 * then runs one routine from press to release.
 */
#include "game/ui/widgets/buttons.h"

#include <algorithm>

#include "engine/scene/scene_object.h"

namespace Corvanta::Game {

static const Engine::RegisterComponent<PolygonButton> registeredPolygonButton;
static const Engine::RegisterComponent<ButtonClickStay> registeredButtonClickStay;

using Engine::PointerEvent;

void PolygonButton::OnFirstFrame() {
    m_Image = Node().Get<Engine::Image>();
    if (m_Image) m_Image->SetAlphaHitThreshold(0.1f);
}
void PolygonButton::OnPointerDown(const PointerEvent&) {
    if (m_Image) m_Image->SetColor({0.5f, 0.5f, 0.5f, 1});
}
void PolygonButton::OnPointerUp(const PointerEvent&) {
    if (m_Image) m_Image->SetColor(Engine::Color::White());
}
void PolygonButton::OnPointerClick(const PointerEvent&) {
    if (onClick) onClick();
}

void ButtonClickStay::OnFirstFrame() { btn = Node().Get<Engine::Button>(); }
void ButtonClickStay::OnPointerDown(const PointerEvent&) {
    if (!btn || !btn->IsInteractable()) return;
    // Ends a routine still running from an earlier press, so that no two of them click at once.
    m_Repeating.Stop();
    m_Repeating = StartRoutine(UpdateClick());
}
void ButtonClickStay::OnPointerUp(const PointerEvent&) { m_Repeating.Stop(); }

Engine::Routine ButtonClickStay::UpdateClick() {
    for (float interval = 0.95f; btn && btn->IsInteractable();) {
        // The first click comes at once, then the waits are 0.7, 0.45, 0.2 and from there on 0.1
        // s.
        interval = std::max(interval - 0.25f, 0.1f);
        if (clickAction) clickAction();
        co_await Engine::Seconds(interval);
    }
}

} // namespace Corvanta::Game
