/*
 * Shows the player's sumDiamondNum, read at each opening, and on a press of the claim button gives
 * way to the panel for diamond payments.
 */
#include "cash/ui/reward_diamond_panel.h"

#include "cash/ui/cashout/smallpayment_panel.h"
#include "game/data/game_data_mgr.h"

namespace Corvanta::Game {

using Tovin::Bind;

static const Engine::RegisterComponent<RewardDiamondPanel> registeredRewardDiamondPanel;

void RewardDiamondPanel::OnUIInit() {
    CashPopup::OnUIInit();
    m_BtnClaim->onClick.Add(Bind<&RewardDiamondPanel::OnBtnClaimClick>(this));
    m_BtnClose->onClick.Add(Bind<&RewardDiamondPanel::OnBtnCloseClick>(this));
}

void RewardDiamondPanel::OnPanelOpen(Tovin::Args args) {
    CashPopup::OnPanelOpen(args);
    m_TextNum->SetText(std::to_string(GameDataMgr::S->GetPlayerInfoData().sumDiamondNum));
}

void RewardDiamondPanel::OnBtnClaimClick() {
    // Another press while the panel is leaving must not open the payment panel again.
    if (IsLeaving()) return;
    Leave();
    SmallpaymentPanel::Open(PaymentKind::DiamondPayment);
}

} // namespace Corvanta::Game
