/*
 * Binds a view to one native handler at a time and shows the ad's parts as they arrive. ShowAd
 * moves the listeners to the named handler, shows what its state already offers, then starts a
 * load if asked and registers the button. Texts, icon and cover come later through the three
 * listeners, and the timer of an enabled view runs the same path again.
 */
#include "ads/views/native_ad_view.h"

#include "ads/ads_mgr.h"
#include "engine/flow/tweens.h"
#include "engine/scene/scene_object.h"
#include "framework/core/log/log.h"
#include "framework/core/time/timer.h"

namespace Tovin {

static const Engine::RegisterComponent<NativeAdView> registeredNativeAdView;

// --- life ---

void NativeAdView::OnWake() {
    if (!m_LoadingAnim) return;
    // A relative turn by 360 degrees ends where it began, so the endless loops join without a
    // jump, and the linear ease keeps the speed even.
    Engine::Tweens::Rotate(m_LoadingAnim, {0, 0, -360}, 5)
        .SetRelative()
        .SetEase(Engine::Ease::Linear)
        .SetLoops(Engine::Tween::kEndless);
}

void NativeAdView::OnEnabled() {
    if (!m_AutoShowOnEnable) return;
    ShowAd(m_AdName, true);
    // Repeats without end; OnDisabled has to cancel it.
    m_Timer = Timer::S->Post2Really(Engine::Bind<&NativeAdView::OnRefresh>(this), m_RefreshTime, -1);
}

void NativeAdView::OnDisabled() {
    HideParts();
    if (Timer::S) Timer::S->Cancel(std::exchange(m_Timer, -1));
}

// Takes the listeners off the handler, which may outlive this view and would otherwise call one
// that is gone.
void NativeAdView::OnGone() { BindTo(nullptr); }

// --- the ad ---

void NativeAdView::ShowAd(const std::string& adName, bool load) {
    if (adName.empty()) return;
    m_AdName = adName;
    BindTo(AdsMgr::S->GetNativeAdHandler(adName));
    if (!m_AdHandler) return Log::w("Not Find AdHandler:" + adName);
    // Has to come before the load, which sets the state back to Loading: an ad that is already
    // there stays visible until the next one's texts replace it.
    ShowParts();
    if (load) m_AdHandler->LoadAd();
    // Without a load this is the registration that counts; after one, the arrival of the texts
    // registers again.
    Register();
}

void NativeAdView::BindTo(const Ref<INativeAdHandler>& handler) {
    // Made anew on each call, so removing them relies on listeners of the same method and object
    // being equal.
    const INativeAdHandler::Listener text = Engine::Bind<&NativeAdView::OnAdTextLoadFinish>(this),
                                     icon = Engine::Bind<&NativeAdView::OnAdIconLoadFinish>(this),
                                     cover = Engine::Bind<&NativeAdView::OnAdCoverImageLoadFinish>(this);
    // Done even if the handler stays the same, as on each refresh; otherwise its listeners would
    // add up and each part would be shown several times.
    if (m_AdHandler) {
        if (m_ActionButton) m_AdHandler->UnRegisterViewForImpression();
        m_AdHandler->UnBind(text, icon, cover);
    }
    m_AdHandler = handler;
    if (m_AdHandler) m_AdHandler->Bind(text, icon, cover);
}

void NativeAdView::Register() {
    if (m_ActionButton) m_AdHandler->RegisterViewForImpression(m_Root, {m_ActionButton});
}

void NativeAdView::OnAdTextLoadFinish(INativeAdHandler&) {
    ShowTexts();
    ShowLoading(false);
    Register();
}

// --- its parts ---

void NativeAdView::ShowParts() {
    switch (m_AdHandler->adState()) {
        case AdState::NONE:
        case AdState::Loading:
            HideParts();
            return ShowLoading(true);
        case AdState::Loaded:
        case AdState::Showing:
            ShowTexts();
            ShowPicture(m_IconImage, m_AdHandler->iconSprite());
            ShowPicture(m_CoverImage, m_AdHandler->coverImage());
            return ShowLoading(false);
        case AdState::Failed:
            return;
    }
}

void NativeAdView::HideParts() {
    for (const auto& label : {m_TitleLabel, m_SocialContextLabel, m_CallToActionLabel})
        if (label) label->SetEnabled(false);
    for (const auto& image : {m_CoverImage, m_IconImage})
        if (image) image->SetEnabled(false);
    if (m_ActionButton) m_ActionButton->Node().SetActive(false);
}

void NativeAdView::ShowTexts() {
    const auto show = [](const Ref<Engine::Text>& label, const std::string& text) {
        if (!label) return;
        label->SetText(text);
        label->SetEnabled(true);
    };
    show(m_TitleLabel, m_AdHandler->adTitle());
    show(m_SocialContextLabel, m_AdHandler->socialContext());
    show(m_CallToActionLabel, m_AdHandler->callToAction());
    // The button appears with the texts, and only on a screen that also has a label for it.
    if (m_CallToActionLabel && m_ActionButton) m_ActionButton->Node().SetActive(true);
}

void NativeAdView::ShowPicture(const Ref<Engine::Image>& image, const Ref<Engine::Sprite>& picture) {
    if (!image) return;
    image->SetSprite(picture);
    // A picture that hasn't arrived comes as nothing and hides its image.
    image->SetEnabled(bool(picture));
}

void NativeAdView::ShowLoading(bool isShown) {
    if (m_LoadingAnim) m_LoadingAnim->SetActive(isShown);
}

} // namespace Tovin
