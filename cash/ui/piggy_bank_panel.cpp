/*
 * Shows what the piggy bank holds and lets the player empty it. Opening, the update event and a
 * timer all end in the same refresh, which reads its values from PiggyBankState, so the panel
 * keeps no amount of its own. A press on the claim button makes the panel leave first; the service
 * is asked afterwards, and its answer is handled without the panel.
 */
#include "cash/ui/piggy_bank_panel.h"

#include "cash/small_payment_mgr.h"
#include "cash/ui/hud/piggy_bank_state.h"
#include "framework/core/config/sdk_config.h"
#include "framework/core/log/log.h"
#include "framework/core/platform/services_above.h"
#include "framework/core/time/timer.h"
#include "game/ui/ui_mgr_extend.h"

namespace Corvanta::Game {

using Tovin::Bind;
using Tovin::RichOXMgr;
using Tovin::Timer;
using Tovin::UIMgrExtend;

static const Engine::RegisterComponent<PiggyBankPanel> registeredPiggyBankPanel;

void PiggyBankPanel::OnUIInit() {
    CashPopup::OnUIInit();
    m_BtnClaim->onClick.Add(Bind<&PiggyBankPanel::OnBtnClaimClick>(this));
    m_BtnClose->onClick.Add(Bind<&PiggyBankPanel::OnBtnCloseClick>(this));
}

void PiggyBankPanel::OnPanelOpen(Tovin::Args args) {
    CashPopup::OnPanelOpen(args);
    RegisterEvent(Tovin::SDKEventID::OnUpdatePiggyBankShow,
                  Bind<&PiggyBankPanel::OnUpdatePiggyBankShow>(this));
    // Fills the texts at once instead of at the first event or tick.
    OnUpdatePiggyBankShow(0, {});
    // Opening again must not leave two timers running.
    Timer::S->Cancel(timer);
    timer = Timer::S->Post2Really(Bind<&PiggyBankPanel::OnSecond>(this), 1, -1);
    Tovin::ServicesAbove::Analysis().CustomEvent("c_piggybank_open", "");
}

void PiggyBankPanel::OnClose() {
    Timer::S->Cancel(timer);
    timer = -1;
}

void PiggyBankPanel::OnUpdatePiggyBankShow(int, Tovin::Args) {
    m_TextNum->SetText(PiggyBankState::Amount());
    m_TextBtnClaim->SetText(PiggyBankState::Title());
    // A refresh can come while the panel is leaving, and must not bring the button back then.
    m_BtnClaim->SetInteractable(PiggyBankState::CanBeEmptied() && !IsLeaving());
}

void PiggyBankPanel::OnBtnClaimClick() {
    if (IsLeaving()) return;
    Leave();
    const int bank = SmallPaymentMgr::S->curPiggyBankId;
    // Checked anew, as the state may have changed since the last refresh.
    if (!PiggyBankState::CanBeEmptied()) return UIMgrExtend::ShowMessage("Piggy_bank_hint");
    // Captures nothing of the panel, which may be gone when the answer comes.
    RichOXMgr::S->PiggyBankWithdraw(bank, [](const auto& answer) {
        // Diamonds fly only if there are any.
        if (answer.success) {
            SmallPaymentMgr::S->CallFlyDiamond(false);
        } else {
            Tovin::Log::e("The piggy bank can't be emptied: {0} {1}", answer.code, answer.msg);
            const bool isTooEarly = answer.code == Outside::CashService::kDoneToday;
            UIMgrExtend::ShowMessage(isTooEarly ? "Piggy_bank_hint" : "Message_NoNet");
        }
        Tovin::ServicesAbove::Analysis().CustomEventDic(
            "c_piggybank_click", {{"item", std::to_string(Tovin::SDKConfig::S->richOXConfig.strategyId)},
                                  {"result", answer.success ? "1" : "2"}});
    });
}

} // namespace Corvanta::Game
