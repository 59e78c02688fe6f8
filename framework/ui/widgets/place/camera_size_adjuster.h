#pragma once

#include "engine/render/camera.h"
#include "engine/scene/component_class.h"
#include "framework/core/types.h"

namespace Tovin {

// Not used by the game yet.
// Sets how much a camera shows, once, so that a reference screen fills the real one.
class CameraSizeAdjuster final : public Component {
public:
    enum class MatchMode { Width, Height };

    template <class V> void Fields(V& v) {
        v("m_ReferenceResolution", m_ReferenceResolution);
        v("m_MatchMode", m_MatchMode);
        v("m_NeedFit", m_NeedFit);
        v("m_ReferencePixelsPerUnit", m_ReferencePixelsPerUnit);
        v("m_Camera", m_Camera);
    }

protected:
    void OnWake() override;

private:
    Engine::Vec2 m_ReferenceResolution{0, 0};
    MatchMode m_MatchMode = MatchMode::Height;
    bool m_NeedFit = true; // shows more where the reference wouldn't fit otherwise
    float m_ReferencePixelsPerUnit = 100;
    Ref<Engine::Camera> m_Camera; // by default the one on the same object
};

} // namespace Tovin
