/*
 * Runs the cash-out screen, where a cash view and a diamond view share one scroll area and one
 * claim button. The selection is read from SmallPaymentMgr as a payment kind and an item id, both
 * when the button's state is set each frame and when it is clicked. A claim is remembered in the
 * manager first; then it is either announced with OnGotoWithdraw or waits behind the review panel.
 */
#include "cash/ui/cashout/smallpayment_panel.h"

#include "cash/brazilpayment_ctl.h"
#include "cash/country_mgr.h"
#include "engine/flow/tweens.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "engine/storage/settings.h"
#include "framework/core/platform/services_above.h"
#include "framework/ui/ui_mgr.h"
#include "game/ui/ui_mgr_extend.h"

namespace Corvanta::Game {

using Tovin::Bind;
using Tovin::SDKEventID;
using Tovin::UIID;
using Tovin::UIMgr;
using Tovin::UIMgrExtend;

static const Engine::RegisterComponent<SmallpaymentPanel> registeredSmallpaymentPanel;

void SmallpaymentPanel::Open(PaymentKind kind) {
    // Set before the panel opens, because OnFrame and the claim click take the kind from the
    // manager, while the views get it through the argument.
    SmallPaymentMgr::S->curPaymentKind = kind;
    UIMgr::S->OpenTopPanel(UIID::SmallPaymentPanel, {}, {kind});
}

void SmallpaymentPanel::OnUIInit() {
    CashPopup::OnUIInit();
    m_SmallPaymenView->OnUIInit(this);
    m_DimondPaymentView->OnUIInit(this);
    m_BtnClose->onClick.Add(Bind<&SmallpaymentPanel::OnClickClose>(this));
    m_BtnClaim->onClick.Add(Bind<&SmallpaymentPanel::OnClaimBtnClick>(this));
    m_BtnWallet->onClick.Add(Bind<&SmallpaymentPanel::OnWalletBtnClick>(this));
}

void SmallpaymentPanel::OnPanelOpen(Tovin::Args args) {
    CashPopup::OnPanelOpen(args);
    RegisterEvent(SDKEventID::OnCountryCodeGet, Bind<&SmallpaymentPanel::OnCountryCodeGet>(this));
    const PaymentKind kind = args.Count() > 0 ? args.Get<PaymentKind>(0) : PaymentKind::SmallPayment;
    // Comes before the views open, as it would otherwise hide a selection that they make while
    // opening.
    HideSelect();
    m_SmallPaymenView->OnPanelOpen(kind);
    m_DimondPaymentView->OnPanelOpen(kind);
    if (kind == PaymentKind::DiamondPayment) CenterToSelected(*m_DimondPaymentView);
    // The country may be known already, with no event to come, so the wallet button is set once by
    // hand.
    OnCountryCodeGet(0, {});
}

void SmallpaymentPanel::OnCountryCodeGet(int, Tovin::Args) {
    m_BtnWallet->Node().SetActive(Tovin::CountryMgr::S->countryCodeISO() == Tovin::CountryCodeISO::BR);
}

void SmallpaymentPanel::HideSelect() {
    m_SmallPaymenView->HideSelect();
    m_DimondPaymentView->HideSelect();
}

void SmallpaymentPanel::PlaceViews() {
    float height = 0;
    for (const Tovin::Ref<PaymentView>& view :
         {Tovin::Ref<PaymentView>(m_SmallPaymenView), Tovin::Ref<PaymentView>(m_DimondPaymentView)}) {
        // Offsets go down from the top: after a view 600 high the next one sits at -600, and if
        // that one is 400 high, the content becomes 1000.
        view->Node().Rect()->SetAnchoredPosition({0, -height});
        height += view->Height();
    }
    m_ScallView->Content()->SetHeight(height);
}

void SmallpaymentPanel::CenterToSelected(const PaymentView& view) {
    const float seen = m_ScallView->Viewport()->Size().y;
    const float hidden = m_ScallView->Content()->Size().y - seen;
    // Everything fits, so there is nothing to scroll and nothing to divide by.
    if (hidden <= 0) return;
    const float middle = view.Height() / 2 - view.Node().Rect()->AnchoredPosition().y;
    // Vertical position 1 is the top and 0 the bottom. With content 1000, viewport 500 and a 400
    // high view at -600, the middle is 800, (800 - 250) / 500 is clamped to 1, and the list goes
    // to the bottom.
    const float to = 1 - Engine::Clamp01((middle - seen / 2) / hidden);
    Engine::Tweens::Value(m_ScallView->NormalizedPosition().y, to, 0.1f, [this](float y) {
        m_ScallView->SetVerticalPosition(y);
    }).SetTarget(m_ScallView);
}

// --- cashing out ---

// One at a time for each tier.
void SmallpaymentPanel::OnFrame() {
    const SmallPaymentMgr& pay = *SmallPaymentMgr::S;
    // Asked each frame, so neither a new selection nor the end of a cash-out has to tell the
    // button.
    m_BtnClaim->SetInteractable(!pay.IsCashingOut(pay.curPaymentKind, pay.curSelectItemId()));
}

void SmallpaymentPanel::OnClaimBtnClick() {
    SmallPaymentMgr& pay = *SmallPaymentMgr::S;
    if (!pay.CanCashOut(pay.curPaymentKind, pay.curSelectItemId()))
        return UIMgrExtend::ShowMessage("Message_notreached");
    pay.RememberClaim();
    // Only a stored 1 skips the review panel.
    if (Engine::Settings::GetInt("HasRate") == 1) SendEvent(SDKEventID::OnGotoWithdraw);
    else UIMgr::S->OpenTopPanel(UIID::ReviewPanel);
}

void SmallpaymentPanel::OnWalletBtnClick() {
    Tovin::ServicesAbove::Analysis().CustomEvent("c_wallet_click", "");
    Tovin::BrazilpaymentCtl::S->OpenBrWalletUrl(Tovin::BrazilWalletPageType::WalletPage);
}

} // namespace Corvanta::Game
