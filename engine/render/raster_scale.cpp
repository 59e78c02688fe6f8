/*
 * Keeps a scale, the window's width over the reference width, and a version that rises with it.
 * Get and Version take over a newly opened or closed window themselves, while other changes wait
 * for BeginFrame.
 */
#include "engine/render/raster_scale.h"

#include <utility>

#include "engine/backend/window.h"
#include "engine/render/renderer.h"

namespace Engine {

namespace {

float s_Scale = 1;
uint32_t s_ScaleVersion = 1;
uint32_t s_Epoch = 0;

void Set(float scale) {
    if (std::exchange(s_Scale, scale) != scale) ++s_ScaleVersion;
}

float OfWindow() { return Renderer::ScreenSize().x / Renderer::kReferenceSize.x; }

// A window that was just opened or closed counts at once.
void NoticeNewWindow() {
    if (std::exchange(s_Epoch, Window::Epoch()) != Window::Epoch()) Set(OfWindow());
}

} // namespace

float RasterScale::Get() {
    NoticeNewWindow();
    return s_Scale;
}

uint32_t RasterScale::Version() {
    NoticeNewWindow();
    return s_ScaleVersion;
}

void RasterScale::BeginFrame() {
    static float last = 0;
    static int framesAtRest = 0;
    const float scale = OfWindow();
    framesAtRest = std::exchange(last, scale) == scale ? framesAtRest + 1 : 0;
    // The seventeenth frame in a row with the same width is the first to pass.
    if (framesAtRest > 15) Set(scale);
}

} // namespace Engine
