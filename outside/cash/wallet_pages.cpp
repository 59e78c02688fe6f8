/*
 * Stands in for the wallet activity by serving its two calls on the bridge: one keeps the game's
 * callback, the other opens a page. What the player decides is told to that callback through the
 * service desk, so not inside the call.
 */
#include "outside/cash/wallet_pages.h"

#include "engine/base/application.h"
#include "outside/android_bridge.h"
#include "outside/cash/cash_ledger.h"
#include "outside/cash/cash_service.h"
#include "outside/service_desk.h"

namespace Outside {
namespace {

std::function<void(int page)> s_PageListener;
AndroidObject s_Callback; // the game's

void TellOfWallet(bool isLinked) { s_Callback.Call(isLinked ? "onSuccess" : "onFailed"); }

const bool served = [] {
    AndroidBridge::Serve(WalletPages::ActivityName() + ".setWalletBindCallback", [](const AndroidArgs& args) {
        s_Callback = args[0].Get<AndroidObject>();
        return AndroidValue();
    });
    AndroidBridge::Serve(WalletPages::ActivityName() + ".start", [](const AndroidArgs& args) {
        const int page = args[1].Get<int>();
        // With nobody to show a page, page 0 links at once and page 1 does nothing.
        if (s_PageListener) s_PageListener(page);
        else if (page == 0) WalletPages::Link();
        return AndroidValue();
    });
    return true;
}();

} // namespace

std::string WalletPages::ActivityName() {
    return Engine::Application::Identifier() + ".BRWalletAuthActivity";
}
void WalletPages::OnOpen(std::function<void(int page)> listener) { s_PageListener = std::move(listener); }

void WalletPages::Link() {
    try {
        CashService::Ledger().LinkWallet("ps");
        const auto change = CashService::Ledger().LastChange();
        // The change was noted at the call, since another may be the last one by the time this is
        // due. The answer waits until it is decided, then reports whether it was kept.
        ServiceDesk::Current().Answer(
            "Wallet", [change] { TellOfWallet(CashService::Ledger().IsKept(change)); },
            [change] { return CashLedger::IsDecided(change); });
    } catch (const CashRefusal&) {
        Refuse();
    }
}
void WalletPages::Refuse() {
    ServiceDesk::Current().Answer("Wallet", [] { TellOfWallet(false); });
}

} // namespace Outside
