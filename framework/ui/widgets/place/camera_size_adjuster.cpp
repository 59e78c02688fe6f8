/*
 * Works out an orthographic size, which is half the visible height in world units, from the
 * reference and the screen at waking. Later changes of the screen have no effect.
 */
#include "framework/ui/widgets/place/camera_size_adjuster.h"

#include "engine/render/renderer.h"
#include "engine/scene/scene_object.h"

namespace Tovin {

using Engine::Vec2;

static const Engine::RegisterComponent<CameraSizeAdjuster> registeredCameraSizeAdjuster;

void CameraSizeAdjuster::OnWake() {
    if (!m_Camera) m_Camera = Node().Get<Engine::Camera>();
    const Vec2 screen = Engine::Renderer::ScreenSize();
    const Vec2 reference = m_ReferenceResolution / m_ReferencePixelsPerUnit;
    float size = reference.y / 2;
    if (m_MatchMode == MatchMode::Height) {
        const float aspect = screen.x / screen.y;
        // A reference of 19.2 by 10.8 units on a 4:3 screen would show only 14.4 across at size
        // 5.4, so the size becomes 7.2.
        if (m_NeedFit && reference.x > reference.y * aspect) size = reference.x / (2 * aspect);
    } else {
        const float whole = screen.y / (2 * m_ReferencePixelsPerUnit);
        // At 100 pixels per unit, a screen 1200 high gives 6; one 900 high gives 4.5, too little
        // for 10.8 units, and 5.4 stays.
        if (!m_NeedFit || 2 * whole >= reference.y) size = whole;
    }
    m_Camera->SetOrthographicSize(size);
}

} // namespace Tovin
