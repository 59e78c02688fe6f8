/*
 * Keeps the cash-out button in step with SmallPaymentMgr. OnIsControlChanged only settles the icon
 * and whether the button is shown, while UpdateCashoutBtnShow also has the manager pick the
 * current task and draws its progress. The goal is read from the manager's task info, so
 * SetSmallpaymentCurShowTask has to run before UpdateIconShow.
 */
#include "cash/ui/hud/cashout_btn.h"

#include "cash/ui/cashout/smallpayment_panel.h"
#include "cash/ui/cashout/tier_progress.h"
#include "engine/scene/scene_object.h"
#include "engine/storage/settings.h"
#include "game/helpers/sprite_handler.h"

namespace Corvanta::Game {

using Tovin::Bind;
using Tovin::SDKEventID;

static const Engine::RegisterComponent<CashoutBtn> registeredCashoutBtn;

void CashoutBtn::OnWake() {
    Listen(SDKEventID::UpdateCashoutBtnShow, Bind<&CashoutBtn::UpdateCashoutBtnShow>(this));
    Listen(SDKEventID::OnIsControlChanged, Bind<&CashoutBtn::OnIsControlChanged>(this));
    m_Btn->onClick.Add(Bind<&CashoutBtn::OnBtnClick>(this));
    // Events tell only of later changes, so the first state is drawn by hand.
    UpdateCashoutBtnShow(0, {});
}

void CashoutBtn::OnIsControlChanged(int, Tovin::Args) {
    SpriteHandler::S->SetCountriesIcon(m_Cashicon, "lan_img_cash_small");
    // The listeners stay registered while the node is inactive, so a later event can bring it
    // back.
    Node().SetActive(SmallPaymentMgr::S->isSmallPaymentActive && AreBalancesKnown() &&
                     !SmallPaymentMgr::S->SmallpaymentHaveNoTask());
}

void CashoutBtn::UpdateCashoutBtnShow(int, Tovin::Args) {
    OnIsControlChanged(0, {});
    // The button has just been hidden in this case, so no task is picked for it.
    if (!SmallPaymentMgr::S->isSmallPaymentActive) return;
    SmallPaymentMgr::S->SetSmallpaymentCurShowTask();
    UpdateIconShow(SmallPaymentMgr::S->curSmallPaymentItemTaskInfo.goalKind);
}

void CashoutBtn::UpdateIconShow(Tovin::SmallCashoutTaskKind kind) {
    const TierProgress progress =
        TierProgress::Toward(kind, SmallPaymentMgr::S->curSmallPaymentItemTaskInfo.goalNum);
    if (Engine::Settings::GetInt("CashoutBtnGuide") == 0) Engine::Settings::SetInt("CashoutBtnGuide", 1);
    // For `none` the dot comes with a full bar and the cash-out caption, as Toward returns them.
    m_ObjRedpoint->SetActive(progress.kind == Tovin::SmallCashoutTaskKind::none);
    m_ProgressBar->SetFillAmount(progress.share);
    m_ProgressText->SetText(progress.text);
    progress.ShowIcon(m_IconGroup);
}

void CashoutBtn::OnBtnClick() {
    if (SmallPaymentMgr::S->isSmallPaymentActive) SmallpaymentPanel::Open(PaymentKind::SmallPayment);
}

} // namespace Corvanta::Game
