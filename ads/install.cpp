/*
 * Gives the lower layers an ad service and two start-up hooks, through which they reach the ads
 * without including this folder. The service keeps no state and passes each request on to AdsMgr
 * or AdDisplayer.
 */
#include "ads/ad_displayer.h"
#include "ads/ads_mgr.h"
#include "framework/core/platform/services_above.h"
#include "game/game_services.h"

// What the layers below ask of the ads, and this folder's share of the start-up.
namespace Corvanta::Game {

using Tovin::AdsMgr;

class AdService final : public Tovin::IAdService {
    bool IsAdReady(const std::string& adInterface) override {
        const auto found = AdsMgr::S->GetAdInterface(adInterface);
        return found && found->isAdReady();
    }
    bool IsPlacementReady(const std::string& placementID) override {
        const auto placement = AdsMgr::S->GetAdPlacement(placementID);
        // Only the placement's first interface counts here, and its timing must allow a show as
        // well.
        return placement && placement->IsTimeShowAble() && IsAdReady(placement->data().adInterface0);
    }
    void Show(const std::string& placementID, const std::string& tag, Tovin::AdShowResultDelegate callBack,
              Tovin::Run<> onReward) override {
        Tovin::AdDisplayer::Builder()
            .SetPlacementID(placementID)
            .SetForceShow(true)
            .SetOnAdShowResultCallback(std::move(callBack))
            .SetOnReward(std::move(onReward))
            .Show(tag);
    }
    void ReInitAllAdData() override { AdsMgr::S->ReInitAllAdData(); }
};

static const bool installed = [] {
    Tovin::ServicesAbove::Install(std::make_unique<AdService>());
    GameServices::InitAds = [] { AdsMgr::S->OnSheetsRead(); };
    // Either hook may run first. If this one does, InitAllAdData returns early and there are no
    // interfaces to preload; InitAds then does both.
    GameServices::StartAds = [] {
        AdsMgr::S->Init();
        AdsMgr::S->InitAllAdData();
        AdsMgr::S->PreloadAllAd();
    };
    return true;
}();

} // namespace Corvanta::Game
