#pragma once

#include "engine/ui/toggle.h"
#include "framework/core/types.h"

namespace Tovin {

// Not used by the game yet.
// Shows one object while a toggle is on and another while it is off.
class ToggleExtend final : public Component {
public:
    template <class V> void Fields(V& v) {
        v("m_Toggle", m_Toggle);
        v("m_EnableStateRoot", m_EnableStateRoot);
        v("m_DisableStateRoot", m_DisableStateRoot);
    }

protected:
    void OnWake() override;
    void OnGone() override;

private:
    void OnToggleValueChange(bool isOn);

    Ref<Engine::Toggle> m_Toggle; // by default the one on the same object
    Ref<SceneObject> m_EnableStateRoot;
    Ref<SceneObject> m_DisableStateRoot;
};

} // namespace Tovin
