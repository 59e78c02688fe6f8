/*
 * Turns a progress value into a local position by linear interpolation and applies it at once if
 * there is a target.
 */
#include "framework/ui/widgets/place/progress_position_setter.h"

#include "engine/scene/scene_object.h"

namespace Tovin {

static const Engine::RegisterComponent<ProgressPositionSetter> registeredProgressPositionSetter;

void ProgressPositionSetter::SetProgress(float progress) {
    m_Progress = progress;
    const Engine::Vec3 way = m_EndLocalPosition - m_StartLocalPosition;
    // From x 100 to 300, 0.25 gives 150 and 1.5 gives 400.
    if (m_Target) m_Target->SetLocalPosition(m_StartLocalPosition + way * progress);
}

} // namespace Tovin
