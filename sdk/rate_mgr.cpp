/*
 * Counts occasions to ask for a rating and forwards requests to a handler, which opens the game's
 * panel or the store page.
 */
#include "sdk/rate_mgr.h"

#include "framework/core/config/sdk_config.h"
#include "framework/ui/ui_mgr.h"
#include "sdk/social/social_mgr.h"

namespace Tovin {

void Plugin::RateHandler_Android::RequestReview() { UIMgr::S->OpenTopPanel(EngineUI::RatePanel); }
void Plugin::RateHandler_Android::OpenRatingPage() { SocialMgr::S->OpenMarketRatePage(); }

bool RateMgr::RequestReviewCount(int frequency) {
    ++m_RateCount;
    // Zero is tested first, as a remainder by zero is undefined. With 3, calls 3, 6 and 9 ask.
    if (frequency == 0 || m_RateCount % frequency != 0) return false;
    RequestReview();
    return true;
}

std::string RateMgr::iOS_App_ID() { return SDKConfig::S ? SDKConfig::S->iosAppID : ""; }
std::string RateMgr::Android_App_ID() { return SDKConfig::S ? SDKConfig::S->bundleIDAndroid : ""; }

} // namespace Tovin
