#pragma once

#include "cash/ui/cash_popup.h"
#include "cash/ui/cashout/payment_view.h"
#include "engine/ui/button.h"
#include "engine/ui/scroll_view.h"

namespace Corvanta::Game {

// The sums that the player can cash out, for cash and for diamonds, and what is missing for the selected one.
class SmallpaymentPanel final : public CashPopup {
public:
    // With that side selected.
    static void Open(PaymentKind kind);

    // --- for its views ---

    void HideSelect();
    // Below each other, as high as they are now.
    void PlaceViews();
    // Scrolls there.
    void CenterToSelected(const PaymentView& view);
    // Cashes out the selected sum, or tells that it isn't reached.
    void OnClaimBtnClick();

    template <class V> void Fields(V& v) {
        CashPopup::Fields(v);
        v("m_BtnClose", m_BtnClose);
        v("m_BtnClaim", m_BtnClaim);
        v("m_BtnWallet", m_BtnWallet);
        v("m_SmallPaymenView", m_SmallPaymenView);
        v("m_DimondPaymentView", m_DimondPaymentView);
        v("m_ScallView", m_ScallView);
    }

protected:
    void OnUIInit() override;
    void OnPanelOpen(Tovin::Args args) override;
    void OnFrame() override;

private:
    void OnClickClose() { Leave(); }
    void OnWalletBtnClick();
    void OnCountryCodeGet(int key, Tovin::Args args);

    Tovin::Ref<Engine::Button> m_BtnClose, m_BtnClaim;
    Tovin::Ref<Engine::Button> m_BtnWallet; // in Brazil
    Tovin::Ref<SmallPaymenView> m_SmallPaymenView;
    Tovin::Ref<DimondPaymentView> m_DimondPaymentView;
    Tovin::Ref<Engine::ScrollView> m_ScallView;
};

} // namespace Corvanta::Game
