/*
 * Learns whether a wallet is linked and opens the wallet's pages through static calls to an
 * Android activity. The answer comes from two sides, the activity's callback and the wallet list
 * of the user's account, and both set one flag that nothing here takes back.
 */
#include "cash/brazilpayment_ctl.h"

#include "cash/rich_ox_mgr.h"
#include "engine/base/application.h"
#include "framework/core/text/helper_text.h"
#include "outside/android_bridge.h"

namespace Tovin {

using Outside::AndroidBridge;
using Outside::AndroidObject;

// Comes with the game.
static Outside::AndroidClass WalletActivity() {
    return Outside::AndroidClass(Engine::Application::Identifier() + ".BRWalletAuthActivity");
}

void BrazilpaymentCtl::Init() {
    // Sets the flag and looks at its old value in one step, so a second call doesn't register
    // another callback.
    if (!std::exchange(isInit, true)) RigistBrazilianWalletCallBack();
}

void BrazilpaymentCtl::RigistBrazilianWalletCallBack() {
    const auto onCalled = [this](const std::string& outcome) {
        if (outcome != "onSuccess") return Log::e("QXN: The wallet wasn't linked");
        Log::i("QXN: The wallet is linked");
        m_IsBrazilianWalletBound = true;
        RichOXMgr::S->GetUserInfoWithoutFission();
    };
    WalletActivity().CallStatic("setWalletBindCallback",
                                {AndroidObject::Implement("WalletBindCallback", onCalled)});
}

bool BrazilpaymentCtl::IsBindWallet() {
    if (m_IsBrazilianWalletBound) return true;
    const OXUserInfo user = RichOXMgr::S->userBeanInfo();
    // Without an id the account isn't known yet, so false means unknown here and a later call may
    // say otherwise.
    if (user.id.empty()) {
        Log::e("QXN: It isn't known yet whether a wallet is linked");
        return false;
    }
    for (const std::string& wallet : user.walletList)
        if (Helper::LowerCase(wallet) == "ps") m_IsBrazilianWalletBound = true;
    Log::i("QXN: A wallet is linked: {0}", m_IsBrazilianWalletBound);
    return m_IsBrazilianWalletBound;
}

void BrazilpaymentCtl::OpenBrWalletUrl(BrazilWalletPageType page) {
    Log::i("QXN: Open the wallet's page {0}", static_cast<int>(page));
    // The page goes over as its number, 0 or 1, so the order in the enum matters to the activity.
    WalletActivity().CallStatic("start", {AndroidBridge::CurrentActivity(), static_cast<int>(page)});
}

} // namespace Tovin
