/*
 * Switches off the object's own picture on the first frame, if it has one.
 */
#include "cash/float_scene_viewer.h"

#include "engine/scene/scene_object.h"

namespace Tovin {

static const Engine::RegisterComponent<FloatSceneViewer> registeredFloatSceneViewer;

void FloatSceneViewer::OnFirstFrame() {
    m_IconImg = Node().Get<Engine::Image>();
    if (m_IconImg) m_IconImg->SetEnabled(false);
}

} // namespace Tovin
