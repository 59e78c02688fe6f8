/*
 * Hooks the cash rewards into the game while globals are initialised: it hands over an
 * ICashRewards and fills function slots of GameServices and ServicesAbove, so that callers need
 * nothing of this folder. The managers are touched only when those functions are called, with
 * StartCashRewards setting them up and GoOnWithCashRewards telling RichOXMgr that the sheets are
 * read.
 */
#include "cash/country_mgr.h"
#include "cash/rich_ox_demo.h"
#include "cash/rich_ox_mgr.h"
#include "cash/small_payment_mgr.h"
#include "cash/ui/cash_texts.h"
#include "framework/core/platform/services_above.h"
#include "game/game_services.h"

// This folder's share of the start-up.
namespace Corvanta::Game {

namespace {

using Tovin::OXMissionResult;
using Tovin::RichOXMgr;

class CashRewards final : public ICashRewards {
    static Tovin::OXAction<OXMissionResult> Passing(Callback callback) {
        // Passes on only success, code and message; the result itself is dropped.
        return [callback = std::move(callback)](const auto& answer) {
            callback({answer.success, answer.code, answer.msg});
        };
    }

    void DoMission(const std::string& missionId, Callback callback) override {
        RichOXMgr::S->DoMission(missionId, Passing(std::move(callback)));
    }
    // Won levels and watched ads fill the piggy bank.
    void DoVariableMission(const std::string& missionId, double amount, Callback callback) override {
        // The caller hears first; the piggy banks are asked for anew only after a success.
        const auto answered = [callback = Passing(std::move(callback))](const auto& answer) {
            callback(answer);
            if (answer.success) RichOXMgr::S->QueryPiggyBankList();
        };
        RichOXMgr::S->DoVariableMission(missionId, amount, answered);
    }
};

const bool installed = [] {
    GameServices::Install(std::make_unique<CashRewards>());
    Tovin::ServicesAbove::CountryCodePostfix = [] { return Tovin::CountryMgr::S->CountryCodePostfix(); };
    GameServices::StartCashRewards = [] {
        // Has to be first: it registers for the refresh of the user info, which could pass unheard
        // if RichOXMgr started before it.
        Tovin::CountryMgr::S->Init();
        SmallPaymentMgr::S->Init();
        RichOXMgr::S->Init();
    };
    GameServices::GoOnWithCashRewards = [] {
        RichOXMgr::S->OnSheetsRead();
        RichOXDemo::PlaceForDevelopers();
    };
    GameServices::CurrencySymbol = Engine::Bind<&CashTexts::Symbol>();
    // A reward that nobody would ever pay isn't offered.
    GameServices::IsCashOutActive = [] {
        return SmallPaymentMgr::S->isSmallPaymentActive && RichOXMgr::S->isReady();
    };
    GameServices::IsAllCashedOut = [] { return SmallPaymentMgr::S->SmallpaymentHaveNoTask(); };
    GameServices::IsDiamondPaymentActive = [] { return SmallPaymentMgr::S->isDiamondPaymentActive; };
    return true;
}();

} // namespace
} // namespace Corvanta::Game
