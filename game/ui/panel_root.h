#pragma once

#include <vector>

#include "engine/scene/scene_object.h"

namespace Corvanta::Game {

// Hides the backgrounds that only help while a layout is drawn.
class PanelRoot final : public Engine::Component {
public:
    template <class V> void Fields(V& v) {
        v("m_PanelRoot", m_PanelRoot);
        v("m_ObjMaskBg", m_ObjMaskBg);
    }

protected:
    void OnWake() override;

private:
    Engine::Ref<Engine::SceneObject> m_PanelRoot;
    std::vector<Engine::Ref<Engine::SceneObject>> m_ObjMaskBg;
};

} // namespace Corvanta::Game
