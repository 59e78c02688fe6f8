#include "cash/country_mgr.h"
#include "cash/rich_ox_mgr.h"
#include "cash/small_payment_mgr.h"
#include "game/game_services.h"

// This folder's share of the start-up.
namespace Corvanta::Game {

static const bool installed = [] {
    GameServices::StartCashRewards = [] {
        Tovin::CountryMgr::S->Init();
        SmallPaymentMgr::S->Init();
        Tovin::RichOXMgr::S->Init();
    };
    GameServices::IsCashOutActive = [] { return SmallPaymentMgr::S->isSmallPaymentActive; };
    return true;
}();

} // namespace Corvanta::Game
