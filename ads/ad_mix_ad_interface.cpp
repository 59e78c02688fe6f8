/*
 * Reads the size, layout and clickable areas of a mix slot from the sheet, and hides or moves its
 * ads through all its handlers.
 */
#include "ads/ad_mix_ad_interface.h"

#include "engine/render/renderer.h"
#include "framework/core/text/helper_text.h"
#include "framework/tables/sheets/td_ad_view_tables.h"

namespace Tovin {

static int ToPixels(const std::string& type, float length, float screen) {
    // "Ratio" 0.5 on a 1080 pixel screen gives 540, "Pixel" 200 stays 200, and other types give 0.
    // Fractions are cut off.
    return static_cast<int>(type == "Pixel" ? length : type == "Ratio" ? length * screen : 0);
}

void AdMixAdInterface::InitInterfaceView() {
    const auto view = TDAdNativeViewTable::GetData(adInterfaceName());
    if (!view) return;
    // Measured once at setup, so ratios don't follow a later change of screen size.
    const Engine::Vec2 screen = Engine::Renderer::ScreenSize();
    m_Width = ToPixels(view->widthType, view->width, screen.x);
    m_Height = ToPixels(view->heightType, view->height, screen.y);
    m_AdStyle = view->layoutName;
    m_AdInteractAreas = Helper::String2ListString(view->interactiveArea, "|");
}

void AdMixAdInterface::HideAd() {
    if (!m_ShownAd) return;
    m_ShownAd.Reset();
    for (const Ref<AdHandler>& handler : m_AdHandler) {
        handler->HideAd();
        // Hiding may change what is ready, and CheckAdState reports only real changes.
        CheckAdState();
    }
}

void AdMixAdInterface::SyncAdPosition() {
    if (!m_ShownAd) return;
    for (const Ref<AdHandler>& handler : m_AdHandler) handler->SyncAdPosition();
}

} // namespace Tovin
