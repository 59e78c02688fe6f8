/*
 * Works out density, size class and physical lengths of the screen. Android's description is
 * copied once; where it is absent the density stays 0, and GetDPI turns to the engine and then to
 * the default. Conversions and resolution types rest on that one value, while pixel sizes are
 * asked of the renderer at each call. Only the size class is kept after its first use.
 */
#include "framework/core/platform/display_metrics.h"

#include <algorithm>
#include <cmath>
#include <tuple>

#include "engine/backend/machine.h"
#include "engine/render/renderer.h"
#include "outside/android_device.h"

namespace Tovin {
namespace {

// Halves go to the even digit in the usual rounding mode: 2.25 becomes 22.5, then 22, then 2.2.
float ToOneDecimal(float value) { return std::nearbyint(value * 10) / 10; }

} // namespace

void DisplayMetricsAndroid::OnSingletonInit() {
    const auto display = Outside::AndroidDevice::Display();
    if (!display) return;
    IsAndroid = true;
    Density = display->density;
    DensityDPI = static_cast<float>(display->densityDpi);
    HeightPixels = display->heightPixels;
    WidthPixels = display->widthPixels;
    // Needs height and width to be set already, as minmax refers to these two fields.
    std::tie(ShortSidePixels, LongSidePixels) = std::minmax(HeightPixels, WidthPixels);
    ScaledDensity = display->scaledDensity;
    XDPI = display->xdpi;
    YDPI = display->ydpi;
}

float DisplayMetricsUtil::GetDPI() {
    if (DisplayMetricsAndroid::S->DensityDPI > 0) return DisplayMetricsAndroid::S->DensityDPI;
    const float dpi = Engine::Machine::ScreenDpi();
    return dpi > 0 ? dpi : DEFAULT_DPI;
}

int DisplayMetricsUtil::DpToPixel(float dp) { return static_cast<int>(dp * GetScale() + 0.5f); }
// At 320 dpi the scale is 2, so 320 pixels give 159.5, cut to 159.
int DisplayMetricsUtil::PixelToDp(float px) { return static_cast<int>(px / GetScale() - 0.5f); }

ResolutionType DisplayMetricsUtil::GetResolutionType() {
    const float scale = GetScale();
    // The bounds belong to the lower class: 240 dpi is scale 1.5 and still hdpi, 160 is mdpi, 120
    // is ldpi.
    if (scale > 1.5f) return ResolutionType::xhdpi;
    if (scale > 1) return ResolutionType::hdpi;
    return scale > 0.75f ? ResolutionType::mdpi : ResolutionType::ldpi;
}

ScreenSize DisplayMetricsUtil::GetScreenSize() {
    if (!S->m_ScreenSize) {
        // 1080 pixels at 480 dpi come to 359 and so to smartphone.
        const int side = GetShortSideInDP();
        S->m_ScreenSize = side > 500    ? ScreenSize::tablet
                          : side >= 300 ? ScreenSize::smartphone
                                        : ScreenSize::smartphoneSmall;
    }
    return *S->m_ScreenSize;
}

int DisplayMetricsUtil::GetShortSide() {
    const Engine::Vec2 size = Engine::Renderer::ScreenSize();
    return static_cast<int>(std::min(size.x, size.y));
}
int DisplayMetricsUtil::GetLongSide() {
    const Engine::Vec2 size = Engine::Renderer::ScreenSize();
    return static_cast<int>(std::max(size.x, size.y));
}
bool DisplayMetricsUtil::isScreenPortrait() {
    const Engine::Vec2 size = Engine::Renderer::ScreenSize();
    return size.x < size.y;
}

float DisplayMetricsUtil::ToInch(int pixels) { return ToOneDecimal(static_cast<float>(pixels) / GetDPI()); }
float DisplayMetricsUtil::ToCentimeters(int pixels) {
    return ToOneDecimal(static_cast<float>(pixels) / GetDPI() * 2.54f);
}

} // namespace Tovin
