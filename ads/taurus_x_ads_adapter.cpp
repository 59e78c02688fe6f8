/*
 * Starts the ad mediation, turns its trackers into game events and makes the handlers for five ad
 * formats. DoAdapterInit sets logging, trackers and consent before Init, so that they are in place
 * when the mediation starts. An earning goes from a tracker through EarnedBy to the notices of
 * AdsMgr, which run the sending of the event.
 */
#include "ads/taurus_x_ads_adapter.h"

#include "ads/ads_mgr.h"
#include "ads/taurus_x_handlers.h"
#include "framework/core/events/event_system.h"
#include "framework/core/log/log.h"
#include "framework/core/platform/consent.h"

namespace Tovin {

using Outside::AdEvent;
using Outside::AdFormat;
using Outside::AdLineItem;
using Outside::AdMediation;

static const Engine::RegisterClass<TaurusXAdsAdapter, ISDKAdapter> registeredTaurusXAdsAdapter;

namespace {

// Of a network that is a mediation itself, what counts is the one that served inside it.
float EarnedBy(const AdLineItem& lineItem) {
    // For these two networks the item's own eCPM is passed over. With networkId 47 and a secondary
    // eCPM of 3 the result is 3; without a secondary it is 0, whatever the item itself says.
    constexpr int kMediations[]{47, 56};
    if (std::find(std::begin(kMediations), std::end(kMediations), lineItem.networkId) ==
        std::end(kMediations))
        return lineItem.eCPM;
    return lineItem.secondary ? lineItem.secondary->eCPM : 0;
}

} // namespace

bool TaurusXAdsAdapter::DoAdapterInit(const SDKConfig&, const SDKAdapterConfig& adapterConfig) {
    AdMediation::SetLogEnable(true);
    RegisterTracker();
    AdMediation::SetGdprConsent(Consent::IsGiven());
    // The cast is unchecked, so the config handed in has to be a TaurusXAdsConfig.
    AdMediation::Init(static_cast<const TaurusXAdsConfig&>(adapterConfig).appIDAndroid);
    return true;
}

void TaurusXAdsAdapter::RegisterTracker() {
    const auto notices = AdsMgr::S->notices();
    const auto ignore = [](const AdLineItem&) {};
    const auto report = [notices](const AdLineItem& lineItem) {
        Log::i("QXN: Ad served: {0}, earned {1}", lineItem.ToText(), EarnedBy(lineItem));
        // The earning is worked out now and held by value, so the lambda doesn't need lineItem
        // when it runs.
        notices->Run([earned = EarnedBy(lineItem)] { EventSystem::S->Send(SDKEventID::OnAdECPM, earned); });
    };

    AdMediation::SetTracker(AdEvent::Requested, ignore);
    AdMediation::SetTracker(AdEvent::Loaded, ignore);
    AdMediation::SetTracker(AdEvent::Shown, ignore);
    AdMediation::SetTracker(AdEvent::ShowCalled, ignore);
    AdMediation::SetTracker(AdEvent::Clicked, ignore);
    // Rewarded videos are left to the Rewarded tracker, which has the opposite check. Without the
    // two checks, a video that is rewarded and then closed would be reported twice. One that is
    // closed without a reward isn't reported.
    AdMediation::SetTracker(AdEvent::Closed, [report](const AdLineItem& lineItem) {
        if (lineItem.adType != AdFormat::RewardedVideo) report(lineItem);
    });
    AdMediation::SetTracker(AdEvent::FailedToLoad, ignore);
    AdMediation::SetTracker(AdEvent::VideoStarted, [](const AdLineItem&) { Log::i("QXN: Video started"); });
    AdMediation::SetTracker(AdEvent::VideoCompleted, [notices](const AdLineItem&) {
        notices->Run([] { EventSystem::S->Send(SDKEventID::OnAdECPM_R); });
        Log::i("QXN: Video completed");
    });
    AdMediation::SetTracker(AdEvent::Rewarded, [report](const AdLineItem& lineItem) {
        if (lineItem.adType == AdFormat::RewardedVideo) report(lineItem);
    });
    AdMediation::SetTracker(AdEvent::RewardFailed, ignore);
}

// This and the methods below make a new handler on each call and give its ownership to the caller.
TaurusXAdsAdapter::HandlerPtr TaurusXAdsAdapter::CreateBannerHandler() {
    return std::make_unique<TaurusXAdBannerHandler>();
}
TaurusXAdsAdapter::HandlerPtr TaurusXAdsAdapter::CreateInterstitialHandler() {
    return std::make_unique<TaurusXAdInterstitialHandler>();
}
TaurusXAdsAdapter::HandlerPtr TaurusXAdsAdapter::CreateRewardVideoHandler() {
    return std::make_unique<TaurusXAdRewardedVideoHandler>();
}
TaurusXAdsAdapter::HandlerPtr TaurusXAdsAdapter::CreateMixViewHandler() {
    return std::make_unique<TaurusXAdMixViewHandler>();
}
TaurusXAdsAdapter::HandlerPtr TaurusXAdsAdapter::CreateMixFullScreenHandler() {
    return std::make_unique<TaurusXAdMixFullScreenHandler>();
}

} // namespace Tovin
