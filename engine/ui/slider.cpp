/*
 * Turns a pointer position along a track into a number and shows that number by moving anchors.
 * Pointer events go through Follow to SetValue, which limits the value, updates the picture and
 * then tells listeners.
 */
#include "engine/ui/slider.h"

#include "engine/render/camera.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"

namespace Engine {

static const RegisterComponent<Slider> registeredSlider;

void Slider::SetValue(float value) {
    if (m_HasWholeNumbers) value = std::round(value);
    // The ends may be given in reverse, but clamp needs the lower one first.
    value = std::clamp(value, std::min(m_Min, m_Max), std::max(m_Min, m_Max));
    if (value == m_Value || std::isnan(value)) return;
    m_Value = value;
    Show();
    onValueChanged(value);
}

void Slider::SetRange(float min, float max) {
    m_Min = min;
    m_Max = max;
    SetValue(m_Value);
    // An unchanged value still moves: 5 stands at 0.5 between 0 and 10, but at 0.25 between 0 and
    // 20.
    Show();
}

void Slider::OnPointerDown(const PointerEvent& event) {
    Control::OnPointerDown(event);
    Follow(event);
}

void Slider::OnDrag(const PointerEvent& event) { Follow(event); }

void Slider::Follow(const PointerEvent& event) {
    if (!IsInteractable()) return;
    // The way the handle can go, else the whole slider.
    const SceneObject* track = m_HandleRect ? m_HandleRect->Node().Parent().Get() : &Node();
    if (!track || !track->Rect()) track = &Node();
    const auto point =
        track->Rect() ? FromScreen(*track->Rect(), event.position, event.camera) : std::nullopt;
    if (!point) return;
    const Rect rect = track->Rect()->LocalRect();
    // On a track from -100 to 100, a point at 50 is a share of 0.75, or 7.5 between 0 and 10.
    if (rect.size.x > 0) SetValue(Lerp(m_Min, m_Max, Clamp01((point->x - rect.min.x) / rect.size.x)));
}

void Slider::OnEnabled() {
    Control::OnEnabled();
    Show();
}

void Slider::Show() {
    const float share = m_Max == m_Min ? 0 : (m_Value - m_Min) / (m_Max - m_Min);
    if (m_FillRect) m_FillRect->SetAnchorMax({share, m_FillRect->AnchorMax().y});
    if (m_HandleRect) {
        m_HandleRect->SetAnchors({share, m_HandleRect->AnchorMin().y}, {share, m_HandleRect->AnchorMax().y});
    }
}

} // namespace Engine
