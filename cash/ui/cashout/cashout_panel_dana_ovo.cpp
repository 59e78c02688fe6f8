/*
 * Adds a choice of wallet, and a name that depends on it, to the shared account form. The toggles
 * decide the channel, and the first of them also shows or hides the name and resizes the window. A
 * click on the send button checks channel, name and account in that order, and only then calls
 * Send.
 */
#include "cash/ui/cashout/cashout_panel_dana_ovo.h"

#include "cash/ui/cashout/account_check.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"

namespace Corvanta::Game {

using Tovin::Bind;

static const Engine::RegisterComponent<CashoutPanelDanaOvo> registeredCashoutPanelDanaOvo;

void CashoutPanelDanaOvo::OnUIInit() {
    AccountPanel::OnUIInit();
    m_TxtTitle->SetText(TextOf("Enter_account_title"));
    m_TxtDesc->SetText(TextOf("Enter_account_description"));
    m_TxtChannel->SetText(TextOf("Enter_account_channel"));
    m_TxtInputNameNotice->SetText(TextOf("Enter_account_name"));
    m_TxtInputIdNotice->SetText(TextOf("Enter_account_id"));
    m_TxtInputIdNoticeAgain->SetText(TextOf("Enter_account_idagain"));
    m_BtnClose->onClick.Add(Bind<&CashoutPanelDanaOvo::ClosePanel>(this));
    m_ChannelToggleList.front()->onValueChanged.Add(Bind<&CashoutPanelDanaOvo::OnToggle1Change>(this));
    // The listener hears only of changes, so the window is fitted to the initial choice by hand.
    OnToggle1Change(Chosen() == Channel::Dana);
}

void CashoutPanelDanaOvo::OnPanelOpen(Tovin::Args args) {
    AccountPanel::OnPanelOpen(args);
    if (args.Count() > 1) m_TxtBtnCashOut->SetText(args.Get<std::string>(1));
}

std::vector<Tovin::Ref<Engine::InputField>> CashoutPanelDanaOvo::Inputs() const {
    // The name is listed too, so that it is forgotten along with the account.
    return {m_InputName, m_InputId, m_InputIdAgain};
}

CashoutPanelDanaOvo::Channel CashoutPanelDanaOvo::Chosen() const {
    // A toggle's index is the channel's value: 0 is Dana, 1 is Ovo.
    for (size_t i = 0; i < m_ChannelToggleList.size(); ++i)
        if (m_ChannelToggleList[i]->IsOn()) return static_cast<Channel>(i);
    return Channel::None;
}

void CashoutPanelDanaOvo::OnToggle1Change(bool isOn) {
    const bool isNameAsked = !isOn;
    // Without this check a repeated call would change the height twice. With a name 100 high, a
    // window of 700 shrinks to 600 once and grows back once.
    if (m_InputNameGo->IsActiveSelf() == isNameAsked) return;
    m_InputNameGo->SetActive(isNameAsked);
    const float change = m_InputNameGo->Rect()->Size().y;
    m_Window->Rect()->SetHeight(m_Window->Rect()->Size().y + (isNameAsked ? change : -change));
}

void CashoutPanelDanaOvo::OnBtnCashOutClick() {
    const Channel channel = Chosen();
    if (channel == Channel::None) return Tell("Enter_account_channel");
    if (channel == Channel::Ovo && m_InputName->GetText().empty()) return Tell("Enter_account_error4");
    if (const char* const fault = FaultOfAccount(AccountCheck::IsPhoneNumber)) return Tell(fault);
    if (channel == Channel::Dana) Send("DANA", m_InputName->GetText());
    else Send("OVO", m_InputName->GetText(), "withdraw");
}

} // namespace Corvanta::Game
