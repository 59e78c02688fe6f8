#pragma once

#include <vector>

#include "engine/base/delegate.h"
#include "engine/ui/control.h"

namespace Engine {

class ToggleGroup;

// A switch that a tap turns on or off.
class Toggle : public Control, public IPointerClick {
public:
    bool IsOn() const { return m_IsOn; }
    // In a group, turning one on turns the others off, and the last one can't be turned off.
    void SetIsOn(bool isOn);
    // After each change, by the player or by code.
    Signal<bool> onValueChanged;

    Ref<ToggleGroup> Group() const { return m_Group; }
    void SetGroup(Ref<ToggleGroup> group) { m_Group = std::move(group); }

    void OnPointerClick(const PointerEvent& event) override;

    template <class V> void Fields(V& v);

protected:
    void OnEnabled() override;

private:
    friend class ToggleGroup;
    void Change(bool isOn);
    void ShowMark();

    bool m_IsOn = false;
    Ref<Graphic> m_Mark; // shown while it is on
    Ref<ToggleGroup> m_Group;
};

// Keeps at most one on of the toggles that name it as their group. They stand anywhere below its object.
class ToggleGroup final : public Component {
public:
    bool AllowsNone() const { return m_AllowsNone; }
    void SetAllowsNone(bool allows) { m_AllowsNone = allows; }
    // Nothing when all are off.
    Ref<Toggle> Active() const;

    template <class V> void Fields(V& v) { v("m_AllowsNone", m_AllowsNone); }

private:
    friend class Toggle;
    std::vector<Ref<Toggle>> Toggles() const;
    void TurnOffAllBut(const Toggle& chosen);

    bool m_AllowsNone = false;
};

template <class V> void Toggle::Fields(V& v) {
    Control::Fields(v);
    v("m_IsOn", m_IsOn);
    v("m_Mark", m_Mark);
    v("m_Group", m_Group);
}

} // namespace Engine
