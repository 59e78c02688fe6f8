/*
 * Keeps the amount and title of the piggy bank button current, both taken from PiggyBankState.
 * Events refresh them at once, and a timer does so in between, because the title can hold a
 * countdown. That timer belongs to the Timer service, not to this component, so OnGone has to
 * cancel it or it would call into an object that is gone.
 */
#include "cash/ui/hud/piggy_bank_btn.h"

#include "cash/small_payment_mgr.h"
#include "cash/ui/hud/piggy_bank_state.h"
#include "engine/scene/scene_object.h"
#include "framework/core/time/timer.h"
#include "framework/ui/ui_mgr.h"
#include "match3/play/event_id.h"

namespace Corvanta::Game {

using Tovin::Bind;
using Tovin::SDKEventID;
using Tovin::Timer;

static const Engine::RegisterComponent<PiggyBankBtn> registeredPiggyBankBtn;

void PiggyBankBtn::OnWake() {
    const auto update = Bind<&PiggyBankBtn::OnIsControlChanged>(this);
    Listen(EventID::OnDiamondNumUpdate, update);
    for (const auto event : {SDKEventID::OnIsControlChanged, SDKEventID::OnStrategyTableSwitchFinish,
                             SDKEventID::OnUpdatePiggyBankShow, SDKEventID::OnDiamondActiveStateChange})
        Listen(event, update);
    Listen(EventID::OnLanguageTableSwitchFinish, Bind<&PiggyBankBtn::OnLanguageChanged>(this));
    m_Btn->onClick.Add(Bind<&PiggyBankBtn::OnBtnClick>(this));
    OnIsControlChanged(0, {});
    timer = Timer::S->Post2Really(Bind<&PiggyBankBtn::UpdateShow>(this), 1, -1);
}

void PiggyBankBtn::OnGone() {
    // The service may have gone first, and then there is nothing to cancel.
    if (Timer::S) Timer::S->Cancel(timer);
    HudButton::OnGone();
}

void PiggyBankBtn::OnIsControlChanged(int, Tovin::Args) {
    Node().SetActive(SmallPaymentMgr::S->isPiggyBankActive && AreBalancesKnown());
    UpdateShow(0);
}

void PiggyBankBtn::UpdateShow(int) {
    // Asks for diamond payment, while the visibility above hangs on the piggy bank's own flag.
    // With diamond payment off the texts stay as they were.
    if (!SmallPaymentMgr::S->isDiamondPaymentActive) return;
    m_TxtNum->SetText(PiggyBankState::Amount());
    m_TextTitle->SetText(PiggyBankState::Title());
}

void PiggyBankBtn::OnBtnClick() {
    if (SmallPaymentMgr::S->isDiamondPaymentActive)
        Tovin::UIMgr::S->OpenTopPanel(Tovin::UIID::PiggyBankPanel);
}

} // namespace Corvanta::Game
