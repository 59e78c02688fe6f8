#pragma once

#include "engine/render/material.h"
#include "engine/scene/component_class.h"

namespace Engine {

// Beside a control: draws what stands on its face with a material for as long as the control can't be used.
// What has a material of its own keeps it.
class DisabledContent final : public Component {
public:
    template <class V> void Fields(V& v) { v("m_Material", m_Material); }

protected:
    void OnEnabled() override { Show(); }
    void OnLateFrame() override { Show(); }

private:
    void Show();

    Ref<Material> m_Material;
    bool m_IsShown = false;
};

} // namespace Engine
