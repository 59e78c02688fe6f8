/*
 * Fits a mediated native ad to the common handler. A load makes a fresh slot, whose callbacks post
 * their work to the manager's notices; OnLoaded then stores the content and reports texts, icon
 * and cover in that order. Registering the buttons is also what shows a ready ad, and a click on
 * one of them is passed on to the slot.
 */
#include "ads/views/taurus_x_native_ad_handler.h"

#include "ads/ads_mgr.h"
#include "engine/assets/assets.h"
#include "framework/core/log/log.h"

namespace Tovin {

static const Engine::RegisterComponent<TaurusXNativeAdHandler> registeredTaurusXNativeAdHandler;

void TaurusXNativeAdHandler::LoadAdInner() {
    const auto notices = AdsMgr::S->notices();
    // The notices hold this reference and test it when they run, as the component may be gone by
    // then.
    const Ref<TaurusXNativeAdHandler> self = this;
    m_NativeAd.Make(Outside::AdFormat::Native, m_AdUnitID,
                    {.loaded =
                         [=] {
                             notices->Post([=] {
                                 if (self) self->OnLoaded();
                             });
                         },
                     .failedToLoad =
                         [=](const Outside::AdError& error) {
                             Log::w("AD-AdLoadFailed:" + error.message);
                             notices->Post([=] {
                                 if (self) self->m_AdState = AdState::Failed;
                             });
                         }});
    m_NativeAd->Load();
}

void TaurusXNativeAdHandler::OnLoaded() {
    // The slot may have been dropped while the notice was waiting.
    if (!m_NativeAd) return;
    // Stored before the reports, because listeners read the texts and pictures at once.
    m_Content = m_NativeAd->Content();
    OnTextLoadFinish();
    OnIconLoadFinish();
    OnCoverImageLoadFinish();
}

void TaurusXNativeAdHandler::CleanCurrentAD() {
    UnRegisterViewForImpression();
    m_NativeAd.Drop();
    m_Content = {};
}

void TaurusXNativeAdHandler::RegisterViewForImpression(const Ref<SceneObject>&,
                                                       const std::vector<Ref<Engine::Button>>& buttons) {
    // A view registers more than once for one ad; without this a click would be passed on several
    // times.
    UnRegisterViewForImpression();
    m_Buttons = buttons;
    for (const auto& button : m_Buttons)
        button->onClick.Add(Engine::Bind<&TaurusXNativeAdHandler::OnClick>(this));
    // The buttons are wired even if no ad is ready yet, but the state changes only with one that
    // can be shown.
    if (!m_NativeAd.IsReady()) return;
    m_AdState = AdState::Showing;
    m_NativeAd->Show();
}

void TaurusXNativeAdHandler::UnRegisterViewForImpression() {
    // The list is emptied first, so a second call finds nothing to do. Buttons may have gone with
    // their screen, hence the test.
    for (const auto& button : std::exchange(m_Buttons, {}))
        if (button) button->onClick.Remove(Engine::Bind<&TaurusXNativeAdHandler::OnClick>(this));
}

void TaurusXNativeAdHandler::OnClick() {
    if (m_NativeAd) m_NativeAd->Touch();
}

Ref<Engine::Sprite> TaurusXNativeAdHandler::Picture(const std::string& address) {
    return address.empty() ? nullptr : Engine::Assets::Load<Engine::Sprite>(address);
}

} // namespace Tovin
