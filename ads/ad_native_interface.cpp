/*
 * Shows the best unit that hasn't failed, and moves on to the next when a load fails while the
 * slot is showing.
 */
#include "ads/ad_native_interface.h"

namespace Tovin {

bool AdNativeInterface::ShowAd(const std::string&) {
    if (m_IsNativeShow) return false;
    SelectAd2Show();
    m_IsNativeShow = true;
    // True even if no unit was found: the slot then counts as showing.
    return true;
}

void AdNativeInterface::HideAd() {
    if (!std::exchange(m_IsNativeShow, false)) return;
    if (m_CurrentHandler) m_CurrentHandler->HideAd();
    m_CurrentHandler.Reset();
}

void AdNativeInterface::OnAdLoadFailed() {
    AdInterface::OnAdLoadFailed();
    if (m_IsNativeShow) SelectAd2Show();
}

void AdNativeInterface::SelectAd2Show() {
    // If A fails while shown, B is found here, A is hidden, and B is loaded and shown.
    const Ref<AdHandler> best = BestNotFailed();
    if (best == m_CurrentHandler) {
        if (best && !m_IsNativeShow) best->ShowAd();
        return;
    }
    if (m_CurrentHandler) m_CurrentHandler->HideAd();
    m_CurrentHandler = best;
    if (!best) return;
    best->PreLoadAd();
    best->ShowAd();
}

} // namespace Tovin
