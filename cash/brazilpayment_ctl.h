#pragma once

#include "framework/core/actors/singleton.h"

namespace Tovin {

enum class BrazilWalletPageType { RegisterPage, WalletPage }; // to link a wallet, and the wallet itself

// The wallet that Brazilian players cash out to. It is linked and looked at on pages of its own, outside the
// game.
class BrazilpaymentCtl final : public Object, public TSingleton<BrazilpaymentCtl> {
public:
    void Init();

    // Known to be linked.
    bool IsBrazilianWalletBound() const { return m_IsBrazilianWalletBound; }
    // Also asks what the account says.
    bool IsBindWallet();
    void OpenBrWalletUrl(BrazilWalletPageType page);

private:
    void RigistBrazilianWalletCallBack();

    bool isInit = false;
    bool m_IsBrazilianWalletBound = false;
};

} // namespace Tovin
