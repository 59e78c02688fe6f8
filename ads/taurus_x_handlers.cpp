/*
 * Loads, places, shows and hides the ads of the mediation, with one slot for an ad in each
 * handler. The first preload fills the slot, and apart from the splash ad, the ad gets a listener
 * that passes its news on to the HandleOn methods. These listeners hold a bare this, so the slot
 * has to make the ad forget them before the handler is gone. The formats differ in who fetches the
 * next ad: interstitials and rewarded videos do it themselves, while banners and mixed ads need
 * another call of Load.
 */
#include "ads/taurus_x_handlers.h"

#include <algorithm>

#include "ads/ad_mix_ad_interface.h"
#include "framework/core/events/event_system.h"
#include "framework/core/platform/display_metrics.h"

namespace Tovin {

using Outside::AdError;
using Outside::AdFormat;
using Outside::AdMediation;

// --- banner ---

bool TaurusXAdBannerHandler::DoPreLoadAd() {
    if (m_Config->unitID().empty()) return false;
    // The view is made once and loaded again on later calls. After DestryAD has emptied the slot,
    // a new one is made here.
    if (!m_BannerView) {
        m_BannerView.Make(
            AdFormat::Banner, m_Config->unitID(),
            {.loaded = [this] { HandleOnAdLoaded(); },
             .failedToLoad = [this](const AdError& error) { HandleOnAdFailedToLoad(error.message); },
             .shown = [this] { HandleOnAdOpened(); },
             .closed = [this] { HandleOnAdClosed(); }});
    }
    m_BannerView->Load();
    return true;
}

bool TaurusXAdBannerHandler::DoShowAd() {
    if (!m_BannerView) return false;
    m_IsShowing = true;
    // The placement goes in before Show, so that the banner doesn't appear in its old place first.
    SyncAdPosition();
    m_BannerView->Show();
    return true;
}

void TaurusXAdBannerHandler::SyncAdPosition() {
    if (!m_BannerView) return;
    const AdPosition position = m_AdInterface->adPosition();
    const AdSize size = m_AdInterface->adSize();
    Outside::MediatedAd::Placement placement{.width = size.width, .height = size.height};
    // Only CustomDefine uses the x and y of the grid. Other positions are passed on as their enum
    // number, so the values of AdPosition have to agree with the anchors of the mediation.
    if (position == AdPosition::CustomDefine) {
        placement.x = m_AdInterface->adCustomGrid().x;
        placement.y = m_AdInterface->adCustomGrid().y;
    } else {
        placement.anchor = static_cast<int>(position);
    }
    m_BannerView->SetPlacement(placement);
}

bool TaurusXAdBannerHandler::DoRefreshAd() {
    if (!m_IsShowing) return false;
    // Load is called directly here, so the state is set by hand. A Failed left from the last load
    // would otherwise keep isAdReady false until the listener reports.
    m_AdState = AdState::Loading;
    m_BannerView->Load();
    return true;
}

void TaurusXAdBannerHandler::DoHideAd() {
    if (!m_BannerView) return;
    m_IsShowing = false;
    m_BannerView->Hide();
}

void TaurusXAdBannerHandler::DestryAD() {
    // Hiding comes first, because DoHideAd does nothing once the slot is empty.
    HideAd();
    m_BannerView.Drop();
}

// --- interstitial ---

bool TaurusXAdInterstitialHandler::DoPreLoadAd() {
    if (m_Config->unitID().empty()) return false;
    // Loads its next ad by itself.
    if (m_InterstitialAd) return true;
    m_InterstitialAd.Make(
        AdFormat::Interstitial, m_Config->unitID(),
        {.loaded = [this] { HandleOnAdLoaded(); },
         .failedToLoad = [this](const AdError& error) { HandleOnAdFailedToLoad(error.message); },
         .failedToShow = [this](const AdError& error) { HandleOnAdFailedToShow(error.message); },
         .shown = [this] { HandleOnAdOpened(); },
         .closed = [this] { HandleOnAdClosed(); }});
    m_InterstitialAd->Load();
    return true;
}

bool TaurusXAdInterstitialHandler::DoShowAd() {
    // The slot isn't checked here, since ShowAd asks isAdReady first, and that is false without an
    // ad.
    m_InterstitialAd->Show(m_AdInterface->adSceneId());
    return true;
}

// --- rewarded video ---

bool TaurusXAdRewardedVideoHandler::DoPreLoadAd() {
    // Loads its next ad by itself, and there may be one already.
    if (m_RewardVideoAd) return !m_RewardVideoAd->IsReady();
    // Reached once in the life of a handler, as nothing empties this slot before the destructor.
    // Later calls start no load: they return true while the ad is still on its way and false when
    // it is ready.
    m_RewardVideoAd.Make(
        AdFormat::RewardedVideo, m_Config->unitID(),
        {.loaded = [this] { HandleOnAdLoaded(); },
         .failedToLoad = [this](const AdError& error) { HandleOnAdFailedToLoad(error.ToText()); },
         .failedToShow = [this](const AdError& error) { HandleOnAdFailedToShow(error.message); },
         .shown = [this] { HandleOnAdOpened(); },
         .clicked = [this] { HandleOnAdClick(); },
         .closed = [this] { HandleOnAdClosed(); },
         .rewarded = [this] { HandleOnAdRewarded(); }});
    m_RewardVideoAd->Load();
    return true;
}

bool TaurusXAdRewardedVideoHandler::DoShowAd() {
    m_RewardVideoAd->Show(m_AdInterface->adSceneId());
    return true;
}

// --- ads made of texts and pictures ---

static Outside::NativeAdLayout LayoutOf(const AdMixAdInterface& adInterface) {
    constexpr std::string_view kAreas[]{"title",  "subtitle", "body",     "adv",   "action", "icon", "media",
                                        "choice", "ratebar",  "ratetext", "price", "store",  "root"};
    Outside::NativeAdLayout layout{adInterface.adStyle()};
    // Names outside the list are dropped and the order is kept. Of title, logo and root, for
    // example, title and root remain.
    for (const std::string& area : adInterface.adInteractAreas()) {
        if (std::find(std::begin(kAreas), std::end(kAreas), area) != std::end(kAreas))
            layout.clickableAreas.push_back(area);
    }
    return layout;
}

bool TaurusXAdMixViewHandler::DoPreLoadAd() {
    // Once there is an ad, preloading starts no further load. The next one comes from DoHideAd.
    if (m_MixViewAd) return !m_MixViewAd->IsReady();
    const auto click = [this] {
        HandleOnAdClick();
        m_Notices->Run([] { EventSystem::S->Send(SDKEventID::OnMixViewViewClicked); });
    };
    const auto shown = [this] {
        m_Notices->Run([this] { m_IsShowing = true; });
        HandleOnAdOpened();
    };
    // The listener has no closed entry, so it is DoHideAd that sets m_IsShowing back to false.
    m_MixViewAd.Make(AdFormat::MixView, m_Config->unitID(),
                     {.loaded = [this] { HandleOnAdLoaded(); },
                      .failedToLoad = [this](const AdError& error) { HandleOnAdFailedToLoad(error.message); },
                      .shown = shown,
                      .clicked = click});
    if (const auto mixed = m_AdInterface.As<AdMixAdInterface>()) {
        auto layout = LayoutOf(*mixed);
        // The layout takes its size in dp. On a screen with a density of 2, a width of 600 pixels
        // becomes 300.
        layout.width = DisplayMetricsUtil::PixelToDp(mixed->width());
        layout.height = DisplayMetricsUtil::PixelToDp(mixed->height());
        m_MixViewAd->SetLayout(std::move(layout));
    }
    m_MixViewAd->Load();
    return true;
}

bool TaurusXAdMixViewHandler::DoShowAd() {
    if (!m_MixViewAd) return false;
    m_IsShowing = true;
    SyncAdPosition();
    m_MixViewAd->Show(m_AdInterface->adSceneId());
    return true;
}

void TaurusXAdMixViewHandler::SyncAdPosition() {
    const auto mixed = m_AdInterface.As<AdMixAdInterface>();
    // Without an AdMixAdInterface no placement is set, and DoShowAd shows the ad all the same.
    if (!m_MixViewAd || !mixed) return;
    const Vector2Int place = mixed->adCustomGrid();
    m_MixViewAd->SetPlacement({mixed->adMixPos(), place.x, place.y});
}

void TaurusXAdMixViewHandler::DoHideAd() {
    if (!m_MixViewAd) return;
    m_IsShowing = false;
    m_MixViewAd->Hide();
    // Hiding also fetches the next ad. As Load is called directly, the state has to be set here.
    m_AdState = AdState::Loading;
    m_MixViewAd->Load();
}

bool TaurusXAdMixFullScreenHandler::DoPreLoadAd() {
    // The ad, its listener and its layout are made once, but Load runs on each call, even when an
    // ad is there already.
    if (!m_MixFullscreenAd) {
        const auto click = [this] {
            HandleOnAdClick();
            m_Notices->Run([] { EventSystem::S->Send(SDKEventID::OnMixViewViewClicked); });
        };
        const auto closed = [this] {
            // This handler has no DoHideAd of its own; m_IsShowing goes back to false when the ad
            // reports that it was closed.
            m_Notices->Run([this] { m_IsShowing = false; });
            HandleOnAdClosed();
        };
        m_MixFullscreenAd.Make(
            AdFormat::MixFullScreen, m_Config->unitID(),
            {.loaded = [this] { HandleOnAdLoaded(); },
             .failedToLoad = [this](const AdError& error) { HandleOnAdFailedToLoad(error.message); },
             .failedToShow = [this](const AdError& error) { HandleOnAdFailedToShow(error.message); },
             .shown = [this] { HandleOnAdOpened(); },
             .clicked = click,
             .closed = closed});
        if (const auto mixed = m_AdInterface.As<AdMixAdInterface>())
            m_MixFullscreenAd->SetLayout(LayoutOf(*mixed));
    }
    m_MixFullscreenAd->Load();
    return true;
}

bool TaurusXAdMixFullScreenHandler::DoShowAd() {
    if (!m_MixFullscreenAd) return false;
    m_IsShowing = true;
    m_MixFullscreenAd->Show();
    return true;
}

// --- splash ---

bool TaurusXAdSplashAdHandler::DoPreLoadAd() {
    // Only makes the ad and loads nothing. The empty listener means that no HandleOn method is
    // called for it.
    if (!m_SplashAd) m_SplashAd.Make(AdFormat::Splash, AdMediation::UnitId(m_Config->unitID()), {});
    return true;
}

bool TaurusXAdSplashAdHandler::DoShowAd() {
    // Fills the slot if no preload came before, so that the next line has an ad to show.
    DoPreLoadAd();
    m_SplashAd->ShowSplash(SplashOrientation());
    return true;
}

// Asked at the moment of showing, so a screen turned since the preload is taken into account.
int TaurusXAdSplashAdHandler::SplashOrientation() { return DisplayMetricsUtil::isScreenPortrait() ? 1 : 2; }

} // namespace Tovin
