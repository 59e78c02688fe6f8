/*
 * Runs the part of loading that services share: the old ad goes, the state turns to Loading, and
 * the service's own step starts.
 */
#include "ads/views/native_ad_handler.h"

namespace Tovin {

static const Engine::RegisterComponent<NativeAdHandler> registeredNativeAdHandler;

void NativeAdHandler::LoadAd() {
    CleanCurrentAD();
    // Set before the service starts, so that an answer given within LoadAdInner isn't overwritten.
    m_AdState = AdState::Loading;
    LoadAdInner();
}

void NativeAdHandler::Bind(const Listener& text, const Listener& icon, const Listener& cover) {
    On_AdTextLoadFinish.Add(text);
    On_AdIconLoadFinish.Add(icon);
    On_AdCoverImageLoadFinsh.Add(cover);
}

void NativeAdHandler::UnBind(const Listener& text, const Listener& icon, const Listener& cover) {
    On_AdTextLoadFinish.Remove(text);
    On_AdIconLoadFinish.Remove(icon);
    On_AdCoverImageLoadFinsh.Remove(cover);
}

void NativeAdHandler::OnTextLoadFinish() {
    m_AdState = AdState::Loaded;
    On_AdTextLoadFinish(*this);
}

} // namespace Tovin
