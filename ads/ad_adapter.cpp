/*
 * Base answers for an ad service's adapter: each factory gives a null handler, so an adapter
 * overrides just the formats that it serves. They are defined here because returning the
 * unique_ptr needs the complete AdHandler, which the header only declares.
 */
#include "ads/ad_adapter.h"

#include "ads/ad_handler.h"

namespace Tovin {

AbstractAdsAdapter::HandlerPtr AbstractAdsAdapter::CreateBannerHandler() { return nullptr; }
AbstractAdsAdapter::HandlerPtr AbstractAdsAdapter::CreateInterstitialHandler() { return nullptr; }
AbstractAdsAdapter::HandlerPtr AbstractAdsAdapter::CreateRewardVideoHandler() { return nullptr; }
AbstractAdsAdapter::HandlerPtr AbstractAdsAdapter::CreateNativeAdHandler() { return nullptr; }
AbstractAdsAdapter::HandlerPtr AbstractAdsAdapter::CreateAppWallHandler() { return nullptr; }
AbstractAdsAdapter::HandlerPtr AbstractAdsAdapter::CreateSplashAdHandler() { return nullptr; }
AbstractAdsAdapter::HandlerPtr AbstractAdsAdapter::CreateMixViewHandler() { return nullptr; }
AbstractAdsAdapter::HandlerPtr AbstractAdsAdapter::CreateMixFullScreenHandler() { return nullptr; }

} // namespace Tovin
