/*
 * Passes an ad's calls to the current source, and the source's answers to the tracker and the
 * listener. Load, Show and Hide use shared_from_this, so the ad must be owned by a shared_ptr.
 * Except for banners, Show needs m_IsReady, which TellLoaded sets and Show takes back.
 */
#include "outside/ads/mediated_ad.h"

namespace Outside {

std::string AdError::ToText() const { return "error " + std::to_string(code) + ": " + message; }

void MediatedAd::Load() {
    AdMediation::Track(AdEvent::Requested, {m_Format});
    AdMediation::Source().Load(shared_from_this());
}

void MediatedAd::Show(const std::string& sceneId) {
    m_SceneId = sceneId;
    AdMediation::Track(AdEvent::ShowCalled, {m_Format});
    // Banners appear as soon as they are loaded, and stay ready. All others are shown once.
    if (m_Format == AdFormat::Banner || m_IsReady.exchange(false))
        AdMediation::Source().Show(shared_from_this());
}

void MediatedAd::ShowSplash(int) {
    AdMediation::Track(AdEvent::ShowCalled, {m_Format});
    AdMediation::Source().Show(shared_from_this());
}

void MediatedAd::Hide() { AdMediation::Source().Hide(shared_from_this()); }

void MediatedAd::Forget() {
    const std::lock_guard guard(m_Lock);
    m_Listener = {};
}

void MediatedAd::TellLoaded(const AdLineItem& lineItem) {
    {
        const std::lock_guard guard(m_Lock);
        m_LineItem = lineItem;
    }
    // Set before the listener hears of it, so that a Show from within loaded gets through.
    m_IsReady = true;
    Tell(AdEvent::Loaded, &Listener::loaded);
}
void MediatedAd::TellFailed(const AdError& error) {
    Tell(AdEvent::FailedToLoad, &Listener::failedToLoad, error);
}
void MediatedAd::TellFailedToShow(const AdError& error) {
    // Goes without Track, as AdEvent has no value for this failure.
    const std::lock_guard guard(m_Lock);
    if (m_Listener.failedToShow) m_Listener.failedToShow(error);
}
void MediatedAd::TellShown() { Tell(AdEvent::Shown, &Listener::shown); }
void MediatedAd::TellClicked() { Tell(AdEvent::Clicked, &Listener::clicked); }
void MediatedAd::TellCompleted() { Tell(AdEvent::VideoCompleted, &Listener::completed); }
void MediatedAd::TellRewarded() { Tell(AdEvent::Rewarded, &Listener::rewarded); }
void MediatedAd::TellClosed() { Tell(AdEvent::Closed, &Listener::closed); }

template <class Call, class... Args>
void MediatedAd::Tell(AdEvent event, Call Listener::*call, const Args&... args) {
    // Held through both calls, so Forget waits for a listener running on another thread; being
    // recursive, it lets the listener call back into the ad. The tracker hears of the event even
    // after Forget.
    const std::lock_guard guard(m_Lock);
    AdMediation::Track(event, m_LineItem);
    if (m_Listener.*call) (m_Listener.*call)(args...);
}

} // namespace Outside
