#include "ads/ads_mgr.h"
#include "game/game_services.h"

// This folder's share of the start-up.
namespace Corvanta::Game {

static const bool installed = [] {
    GameServices::InitAds = [] { Tovin::AdsMgr::S->InitAllAdData(); };
    GameServices::StartAds = [] {
        Tovin::AdsMgr::S->Init();
        Tovin::AdsMgr::S->InitAllAdData();
        Tovin::AdsMgr::S->PreloadAllAd();
    };
    return true;
}();

} // namespace Corvanta::Game
