/*
 * Keeps one banner unit on the screen for as long as its slot is switched on. ShowAd, a failed
 * load and both timers lead to SelectAd2Show, which either refreshes the current unit or swaps it
 * for a better one, then starts the timers anew. HideAd ends that cycle by dropping the unit and
 * cancelling the timers.
 */
#include "ads/ad_banner_interface.h"

#include "engine/base/clock.h"
#include "framework/core/time/timer.h"

namespace Tovin {

using Engine::Clock;

bool AdBannerInterface::ShowAd(const std::string&) {
    if (m_IsBannerShow) return false;
    SelectAd2Show();
    // Set after the first choice: a load failure told during it finds the flag still down and
    // doesn't start a second choice inside the first.
    m_IsBannerShow = true;
    return true;
}

void AdBannerInterface::HideAd() {
    if (!std::exchange(m_IsBannerShow, false)) return;
    if (m_CurrentHandler) {
        m_CurrentHandler->HideAd();
        m_CurrentHandler.Reset();
        m_AlreadyShowDuration = Clock::RealTime() - m_RefreshTime;
        m_RefreshTime = -1;
    }
    // A tick left pending would bring a banner back, as OnRefreshTick chooses without looking at
    // m_IsBannerShow.
    for (int* const timer : {&m_RefreshTickTimer, &m_CheckTickTimer})
        if (Timer::S) Timer::S->Cancel(std::exchange(*timer, -1));
}

void AdBannerInterface::SyncAdPosition() {
    if (m_CurrentHandler) m_CurrentHandler->SyncAdPosition();
}

void AdBannerInterface::OnAdLoadFailed() {
    AdInterface::OnAdLoadFailed();
    if (m_IsBannerShow) SelectAd2Show();
}

void AdBannerInterface::SelectAd2Show() {
    constexpr double REFRESH_DURATION = 30;
    // A second longer than REFRESH_DURATION, so the tick finds the time up: refreshed at 100, it
    // comes at 131 and 31 >= 30. A tick that came too early would return below without starting
    // another timer.
    constexpr float kSecondsToRefresh = 31, kSecondsToLoad = 5;

    const Ref<AdHandler> best = BestNotFailed();
    const double now = Clock::RealTime();
    if (best == m_CurrentHandler) {
        if (!best) return;
        const double shown = m_AlreadyShowDuration + (m_RefreshTime > 0 ? now - m_RefreshTime : 0);
        if (!m_IsBannerShow) best->ShowAd();
        if (shown < REFRESH_DURATION) return;
        best->RefreshAd();
        m_RefreshTime = now;
    } else {
        if (m_CurrentHandler) m_CurrentHandler->HideAd();
        m_CurrentHandler = best;
        m_AlreadyShowDuration = 0;
        if (!best) return;
        best->PreLoadAd();
        best->SyncAdPosition();
        m_RefreshTime = now;
        // ShowAd has to come before RefreshAd, which does nothing for a banner that isn't showing.
        best->ShowAd();
        best->RefreshAd();
    }
    Timer::S->Cancel(m_RefreshTickTimer);
    m_RefreshTickTimer =
        Timer::S->Post2Really(Bind<&AdBannerInterface::OnRefreshTick>(this), kSecondsToRefresh);
    Timer::S->Cancel(m_CheckTickTimer);
    m_CheckTickTimer = Timer::S->Post2Really(Bind<&AdBannerInterface::OnCheckTick>(this), kSecondsToLoad);
}

void AdBannerInterface::OnRefreshTick(int) {
    m_RefreshTickTimer = -1;
    SelectAd2Show();
}

// A unit still loading after five seconds counts as failed. It is marked before the new choice, so
// that BestNotFailed can pass it over.
void AdBannerInterface::OnCheckTick(int) {
    m_CheckTickTimer = -1;
    if (!m_CurrentHandler || m_CurrentHandler->adState() != AdState::Loading) return;
    m_CurrentHandler->HideAd();
    m_CurrentHandler->SetAdStateFailed();
    SelectAd2Show();
}

} // namespace Tovin
