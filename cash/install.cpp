#include "cash/country_mgr.h"
#include "cash/rich_ox_mgr.h"
#include "cash/small_payment_mgr.h"
#include "game/game_services.h"

// This folder's share of the start-up.
namespace Corvanta::Game {

class CashRewards final : public ICashRewards {
    void DoMission(const std::string& missionId, Callback callback) override {
        Tovin::RichOXMgr::S->DoMission(missionId, std::move(callback));
    }
    void DoVariableMission(const std::string& missionId, double amount, Callback callback) override {
        Tovin::RichOXMgr::S->DoVariableMission(missionId, amount, std::move(callback));
    }
};

static const bool installed = [] {
    GameServices::Install(std::make_unique<CashRewards>());
    GameServices::StartCashRewards = [] {
        Tovin::CountryMgr::S->Init();
        SmallPaymentMgr::S->Init();
        Tovin::RichOXMgr::S->Init();
    };
    GameServices::IsCashOutActive = [] { return SmallPaymentMgr::S->isSmallPaymentActive; };
    GameServices::IsDiamondPaymentActive = [] { return SmallPaymentMgr::S->isDiamondPaymentActive; };
    return true;
}();

} // namespace Corvanta::Game
