/*
 * Two developer overlays that measure by real time, so a changed game speed doesn't distort them.
 * Each takes a new reading once its interval has passed and hands the text to an OverlayText.
 */
#include "framework/core/diagnostics/frame_overlays.h"

#include "engine/base/application.h"
#include "engine/base/clock.h"
#include "engine/render/renderer.h"
#include "framework/core/text/formatting.h"

namespace Tovin {

static const Engine::RegisterComponent<ShowFPS> registeredShowFPS;
static const Engine::RegisterComponent<CalculateVertsAndTris> registeredCalculateVertsAndTris;

using Engine::Clock;

void ShowFPS::OnFirstFrame() {
    // Applies to the whole application, not just to this overlay.
    Engine::Application::SetTargetFrameRate(60);
    f_LastInterval = Clock::RealTime();
    i_Frames = 0;
}

void ShowFPS::OnFrame() {
    ++i_Frames;
    const double now = Clock::RealTime();
    if (now > f_LastInterval + f_UpdateInterval) {
        // Divides by the time really passed, not by the interval: 30 frames in 0.51 seconds show
        // as 58.82. Until the first interval is over the label reads 0.00.
        f_Fps = static_cast<float>(i_Frames / (now - f_LastInterval));
        i_Frames = 0;
        f_LastInterval = now;
    }
    m_Label.Show(Format("FPS:{0:f2}", f_Fps));
}

void CalculateVertsAndTris::OnFirstFrame() { f_LastInterval = Clock::RealTime(); }

void CalculateVertsAndTris::OnLateFrame() {
    const double now = Clock::RealTime();
    if (now <= f_LastInterval + f_UpdateInterval) return;
    f_LastInterval = now;
    // Counted after the interval test, so the cost isn't gathered each frame.
    const Engine::Renderer::Cost cost = Engine::Renderer::CountCost();
    verts = static_cast<int>(cost.vertices);
    tris = static_cast<int>(cost.triangles);
    m_Verts.Show(Format("{0:#,##0} verts", verts));
    m_Tris.Show(Format("{0:#,##0} tris", tris));
}

} // namespace Tovin
