/*
 * Guards the steps that a service's classes fill in: full-screen ads start only when ready and
 * loaded, and banners and mixed ads are refreshed or hidden only while they show.
 */
#include "ads/ad_format_handlers.h"

#include "ads/ad_interface.h"
#include "framework/core/platform/services_above.h"
#include "framework/core/text/helper_text.h"

namespace Tovin {

bool AdFullScreenHandler::ShowAd() { return isAdReady() && m_AdState == AdState::Loaded && StartShowing(); }

int AdFullScreenHandler::failedWaitDuration() const { return AdInterface::AD_FAILED_WAIT_DURATION; }

bool AdBannerHandler::ShowAd() {
    if (m_IsShowing || m_AdState == AdState::Failed) return false;
    // The flag was down until now, so this gives true only if DoShowAd raised it itself; then
    // nothing is reported here.
    if (!DoShowAd()) return m_IsShowing;
    if (Helper::LowerCase(m_Config->adPlatform) != "wesdk") {
        // The cast comes before the division, so 2500 gives 2.5.
        ServicesAbove::Analysis().CustomValueEvent("ADShow", static_cast<float>(m_Config->ecpm) / 1000, "",
                                                   m_AfDataDic);
    }
    m_IsShowing = true;
    return true;
}

void AdBannerHandler::RefreshAd() {
    if (m_IsShowing) DoRefreshAd();
}
void AdBannerHandler::HideAd() {
    if (std::exchange(m_IsShowing, false)) DoHideAd();
}

void AdMixHandler::RefreshAd() {
    if (m_IsShowing) DoRefreshAd();
}
void AdMixHandler::HideAd() {
    if (m_IsShowing) DoHideAd();
}

} // namespace Tovin
