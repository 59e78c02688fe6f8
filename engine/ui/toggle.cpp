/*
 * Taps and calls from code both go through SetIsOn, which drops requests that change nothing or
 * that the group forbids. Change then does the work: state first, then the mark, the rest of the
 * group, and the listeners last. The group turns the others off through Change itself, past
 * SetIsOn's refusal to turn off a grouped toggle.
 */
#include "engine/ui/toggle.h"

#include "engine/scene/scene_object.h"

namespace Engine {

static const RegisterComponent<Toggle> toggleRegistered;
static const RegisterComponent<ToggleGroup> registeredToggleGroup;

void Toggle::SetIsOn(bool isOn) {
    if (isOn == m_IsOn) return;
    if (m_Group && !isOn && !m_Group->AllowsNone()) return;
    Change(isOn);
}

void Toggle::Change(bool isOn) {
    m_IsOn = isOn;
    ShowMark();
    if (isOn && m_Group) m_Group->TurnOffAllBut(*this);
    // A listener of another toggle may have turned this one back.
    if (m_IsOn == isOn) onValueChanged(isOn);
}

void Toggle::ShowMark() {
    if (m_Mark) m_Mark->SetEnabled(m_IsOn);
}

void Toggle::OnEnabled() {
    Control::OnEnabled();
    ShowMark();
}

void Toggle::OnPointerClick(const PointerEvent&) {
    if (IsInteractable()) SetIsOn(!m_IsOn);
}

Ref<Toggle> ToggleGroup::Active() const {
    for (const Ref<Toggle>& toggle : Toggles())
        if (toggle->IsOn()) return toggle;
    return {};
}

std::vector<Ref<Toggle>> ToggleGroup::Toggles() const {
    auto toggles = Node().GetAllInChildren<Toggle>(Inactive::Include);
    std::erase_if(toggles, [&](const Ref<Toggle>& toggle) { return toggle->Group() != this; });
    return toggles;
}

void ToggleGroup::TurnOffAllBut(const Toggle& chosen) {
    for (const Ref<Toggle>& toggle : Toggles()) {
        // Listeners run between the entries of this copied list, so each toggle is tested afresh
        // when its turn comes.
        if (toggle && toggle != &chosen && toggle->m_IsOn) toggle->Change(false);
    }
}

} // namespace Engine
