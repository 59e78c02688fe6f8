#pragma once

#include "engine/base/maths.h"
#include "engine/scene/component_class.h"
#include "framework/core/types.h"

namespace Tovin {

// Not used by the game yet.
// Places an object on the line between two points.
class ProgressPositionSetter final : public Component {
public:
    float progress() const { return m_Progress; }
    // 0 at the start and 1 at the end; the line goes on beyond both.
    void SetProgress(float progress);

    template <class V> void Fields(V& v) {
        v("m_Progress", m_Progress);
        v("m_Target", m_Target);
        v("m_StartLocalPosition", m_StartLocalPosition);
        v("m_EndLocalPosition", m_EndLocalPosition);
    }

private:
    float m_Progress = 0;
    Ref<SceneObject> m_Target;
    Engine::Vec3 m_StartLocalPosition{0, 0, 0};
    Engine::Vec3 m_EndLocalPosition{0, 0, 0};
};

} // namespace Tovin
