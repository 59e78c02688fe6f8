/*
 * Keeps two objects in opposite states by listening to a toggle from waking until the component
 * goes.
 */
#include "framework/ui/widgets/motion/toggle_extend.h"

#include "engine/scene/scene_object.h"

namespace Tovin {

static const Engine::RegisterComponent<ToggleExtend> registeredToggleExtend;

void ToggleExtend::OnWake() {
    if (!m_Toggle) m_Toggle = Node().Get<Engine::Toggle>();
    if (!m_Toggle) return;
    m_Toggle->onValueChanged.Add(Bind<&ToggleExtend::OnToggleValueChange>(this));
    // Brings both objects in line with the toggle's present value, without waiting for a first
    // change.
    OnToggleValueChange(m_Toggle->IsOn());
}

void ToggleExtend::OnGone() {
    // Has to name the same method and object as the Add in OnWake.
    if (m_Toggle) m_Toggle->onValueChanged.Remove(Bind<&ToggleExtend::OnToggleValueChange>(this));
}

void ToggleExtend::OnToggleValueChange(bool isOn) {
    if (m_EnableStateRoot) m_EnableStateRoot->SetActive(isOn);
    if (m_DisableStateRoot) m_DisableStateRoot->SetActive(!isOn);
}

} // namespace Tovin
