/*
 * Fills in the texts of the e-mail form and sends its account once it passes the check. All the
 * rest, from clearing the fields to showing the success box, is left to AccountPanel.
 */
#include "cash/ui/cashout/cashout_panel_paypal.h"

#include "cash/ui/cashout/account_check.h"
#include "engine/scene/scene_object.h"

namespace Corvanta::Game {

static const Engine::RegisterComponent<CashoutPanelPaypal> registeredCashoutPanelPaypal;

void CashoutPanelPaypal::OnUIInit() {
    AccountPanel::OnUIInit();
    m_TxtTitle->SetText(TextOf("Enter_account_title"));
    m_TxtDesc->SetText(TextOf("Enter_account_description"));
    m_TxtChannel->SetText(TextOf("Enter_account_channel"));
    m_TxtInputIdNotice->SetText(TextOf("Enter_account_id"));
    m_TxtInputIdAgainNotice->SetText(TextOf("Enter_account_idagain"));
    m_BtnCancel->onClick.Add(Tovin::Bind<&CashoutPanelPaypal::ClosePanel>(this));
}

void CashoutPanelPaypal::OnBtnCashOutClick() {
    if (const char* const fault = FaultOfAccount(AccountCheck::IsEmailAddress)) return Tell(fault);
    // This form has no field for a name, so the address is passed as the name as well.
    Send("PAYPAL", m_InputId->GetText());
}

} // namespace Corvanta::Game
