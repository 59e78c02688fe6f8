/*
 * Swaps the material of the graphics below a control when it becomes unusable, and back again.
 * Show is called every frame but goes through the children only when the state has changed.
 */
#include "engine/ui/disabled_content.h"

#include "engine/scene/scene_object.h"
#include "engine/ui/control.h"

namespace Engine {

static const RegisterComponent<DisabledContent> registeredDisabledContent;

void DisabledContent::Show() {
    const bool isDisabled = !Node().Get<Control>()->IsInteractable();
    if (isDisabled == m_IsShown) return;
    m_IsShown = isDisabled;
    // Only graphics that have exactly the material before the swap are touched: none on the way
    // in, m_Material on the way back.
    const Ref<Material> before = isDisabled ? nullptr : m_Material, after = isDisabled ? m_Material : nullptr;
    for (SceneObject* const part : Node().Children())
        for (const auto& graphic : part->GetAllInChildren<Graphic>(Inactive::Include))
            if (graphic->GetMaterial() == before) graphic->SetMaterial(after);
}

} // namespace Engine
