/*
 * Scales a camera's orthographic size by the screen's shape, so that the visible width stays that
 * of the reference resolution.
 */
#include "game/start/camera_size_adjuster.h"

#include "engine/render/renderer.h"
#include "engine/scene/component_class.h"

namespace Corvanta::Game {

static const Engine::RegisterComponent<CameraSizeAdjuster> registeredCameraSizeAdjuster;

void CameraSizeAdjuster::Adjust() {
    if (m_MatchMode != MatchMode::Width) return;
    const Engine::Vec2 screen = Engine::Renderer::ScreenSize();
    // Size 5 on a 1000 x 2000 screen becomes 5 * 750 / 1334 * 2, about 5.62. It starts from the
    // current size, so a second call scales again.
    m_Camera->SetOrthographicSize(m_Camera->OrthographicSize() * m_ReferenceResolution.x /
                                  m_ReferenceResolution.y * (screen.y / screen.x));
}

} // namespace Corvanta::Game
