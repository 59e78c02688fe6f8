/*
 * Shows progress toward the first diamond tier that isn't used up, or the plain diamond total when
 * no tier is left. Its events all lead to the same full refresh, so it keeps no state of its own
 * between them. Early clicks open an explanation, later ones the cash-out screen, and the number
 * of clicks is kept in the settings.
 */
#include "cash/ui/hud/diamond_btn.h"

#include "cash/ui/cash_texts.h"
#include "cash/ui/cashout/smallpayment_panel.h"
#include "cash/ui/cashout/tier_progress.h"
#include "engine/scene/scene_object.h"
#include "engine/storage/settings.h"
#include "framework/ui/ui_mgr.h"
#include "game/data/game_data_mgr.h"
#include "match3/play/event_id.h"

namespace Corvanta::Game {

using Tovin::SDKEventID;

static const Engine::RegisterComponent<DiamondBtn> registeredDiamondBtn;

void DiamondBtn::OnWake() {
    const auto update = Tovin::Bind<&DiamondBtn::OnIsControlChanged>(this);
    // Registered apart from the loop because its key belongs to another enum, and one initializer
    // list can't mix the two.
    Listen(EventID::OnDiamondNumUpdate, update);
    for (const auto event : {SDKEventID::OnIsControlChanged, SDKEventID::OnStrategyTableSwitchFinish,
                             SDKEventID::OnDiamondActiveStateChange, SDKEventID::UpdateCashoutBtnShow})
        Listen(event, update);
    m_Btn->onClick.Add(Tovin::Bind<&DiamondBtn::OnBtnClick>(this));
    OnIsControlChanged(0, {});
}

void DiamondBtn::OnIsControlChanged(int, Tovin::Args) {
    const bool isActive = SmallPaymentMgr::S->isDiamondPaymentActive && AreBalancesKnown();
    Node().SetActive(isActive);
    if (isActive) UpdateShow();
}

void DiamondBtn::UpdateShow() {
    constexpr auto kKind = PaymentKind::DiamondPayment;
    for (const int id : Tovin::SmallPaymentBase::AllTierIds(kKind)) {
        // Tiers are tried in the order of AllTierIds, and the first one left fills the button and
        // ends the method.
        if (Tovin::SmallPaymentBase::IsUsedUp(kKind, id)) continue;
        const TierProgress progress = TierProgress::Of(kKind, id);
        m_ObjRedpoint->SetActive(progress.kind == Tovin::SmallCashoutTaskKind::none);
        m_ImgFill->SetFillAmount(progress.share);
        return m_TextNum->SetText(progress.text);
    }
    // Reached when each tier is used up or there are none: no dot, a full bar and a number without
    // a goal.
    m_ObjRedpoint->SetActive(false);
    m_ImgFill->SetFillAmount(1);
    m_TextNum->SetText(CashTexts::Number(GameDataMgr::S->GetPlayerInfoData().sumDiamondNum));
}

void DiamondBtn::OnBtnClick() {
    if (!SmallPaymentMgr::S->isDiamondPaymentActive) return;
    constexpr const char* kClicks = "OnBtnClickDiamond";
    constexpr int kExplanations = 4;
    const int clicks = Engine::Settings::GetInt(kClicks);
    // A stored count of 0 to 3 opens the explanation; from 4 on the click goes straight to the
    // cash-out. Clicks while diamond payment is off return earlier and aren't counted.
    if (clicks < kExplanations) Tovin::UIMgr::S->OpenTopPanel(Tovin::UIID::RewardDiamondPanel);
    else SmallpaymentPanel::Open(PaymentKind::DiamondPayment);
    Engine::Settings::SetInt(kClicks, clicks + 1);
}

} // namespace Corvanta::Game
