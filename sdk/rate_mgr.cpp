#include "sdk/rate_mgr.h"

#include "framework/ui/ui_mgr.h"
#include "sdk/social/social_mgr.h"

namespace Tovin {

void Plugin::RateHandler_Android::RequestReview() { UIMgr::S->OpenTopPanel(EngineUI::RatePanel); }
void Plugin::RateHandler_Android::OpenRatingPage() { SocialMgr::S->OpenMarketRatePage(); }

bool RateMgr::RequestReviewCount(int frequency) {
    ++m_RateCount;
    if (frequency == 0 || m_RateCount % frequency != 0) return false;
    RequestReview();
    return true;
}

} // namespace Tovin
