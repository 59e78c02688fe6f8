/*
 * Holds what the account forms share, from opening to the answer of a cash-out. Opening stores the
 * withdraw ID and empties the form. A form's own click handler then asks FaultOfAccount and calls
 * Send, which hands the request to RichOXMgr with a callback. Success comes back as an event, so
 * that the panel hears of it only while it listens; a failure is shown as a message straight from
 * the callback.
 */
#include "cash/ui/cashout/account_panel.h"

#include "engine/scene/scene_object.h"
#include "framework/core/platform/services_above.h"
#include "framework/tables/sheets/td_language_table.h"
#include "game/ui/ui_mgr_extend.h"

namespace Corvanta::Game {

using Tovin::Bind;
using Tovin::RichOXMgr;
using Tovin::SDKEventID;

std::string AccountPanel::TextOf(const char* key) const {
    return Tovin::TDLanguageTable::Get(languagePrefix + key);
}
void AccountPanel::Tell(const char* key) const { Tovin::UIMgrExtend::ShowMessage(languagePrefix + key); }

void AccountPanel::OnUIInit() {
    m_BtnSend->onClick.Add(Bind<&AccountPanel::OnBtnCashOutClick>(this));
    // The button lies all around the window, so it goes behind the form's controls and must not
    // cover them.
    m_BtnBg->Node().MoveToBack();
    m_BtnBg->onClick.Add(Bind<&AccountPanel::ClosePanel>(this));
    m_SuccessBox.Init(languagePrefix, Bind<&AccountPanel::ClosePanel>(this));
}

void AccountPanel::OnOpen() {
    OpenDependPanel(Tovin::EngineUI::MaskPanel, -1);
    RegisterEvent(SDKEventID::OnWithDrawTaskSuccess, Bind<&AccountPanel::OnWithDrawTaskSuccess>(this));
}

void AccountPanel::OnPanelOpen(Tovin::Args args) {
    if (args.Count() > 0) m_WithdrawID = args.Get<std::string>(0);
    // The success box may still be showing from an earlier cash-out.
    CloseSuccessGo();
    Forget();
}

void AccountPanel::CloseSuccessGo() { m_CashOutSucGo->SetActive(false); }

void AccountPanel::Forget() {
    // Inputs() is virtual, so a field that a derived form adds there is emptied too.
    for (const auto& input : Inputs()) input->SetText("");
}

// --- sending it ---

const char* AccountPanel::FaultOfAccount(bool (*isAccount)(std::string_view)) const {
    // The first fault wins: with a malformed account and an empty second field, the player is told
    // of the empty field.
    const std::string& account = m_InputId->GetText();
    if (account.empty()) return "Enter_account_error5";
    if (m_InputIdAgain->GetText().empty()) return "Enter_account_error6";
    if (!isAccount(account)) return "Enter_account_error78";
    return account == m_InputIdAgain->GetText() ? nullptr : "Enter_account_error7";
}

// One cash-out of a sum at a time, whoever asked for it.
void AccountPanel::OnFrame() { m_BtnSend->SetInteractable(!RichOXMgr::S->IsWithdrawing(m_WithdrawID)); }

void AccountPanel::Send(const std::string& channel, const std::string& name, const std::string& remark) {
    // OnFrame greys the button only once a frame, so a click in between is stopped here.
    if (RichOXMgr::S->IsWithdrawing(m_WithdrawID)) return;
    Tovin::ServicesAbove::Analysis().CustomEvent("c_withdrawbutton_clickagain", "");
    // The player may have closed the panel before the answer comes.
    const auto onAnswer = [task = m_WithdrawID, prefix = languagePrefix](const auto& answer) {
        if (answer.success) {
            Tovin::EventSystem::S->Send(SDKEventID::OnWithDrawTaskSuccess, task);
            return;
        }
        const std::string code = std::to_string(answer.code);
        Tovin::ServicesAbove::Analysis().CustomEventDic(
            "c_withdraw_fail", {{"code", code}, {"msg", answer.msg}, {"Type", code}});
        using Outside::CashService;
        // These two codes get a message of their own; every other failure shares
        // Enter_account_error1.
        const bool isFinal = answer.code == CashService::kNotEnough || answer.code == CashService::kUsedUp;
        Tovin::UIMgrExtend::ShowMessage(prefix + (isFinal ? "Enter_account_error2" : "Enter_account_error1"));
    };
    RichOXMgr::S->OverseaWithdraw(m_WithdrawID, channel, name, m_InputId->GetText(), onAnswer, remark);
}

void AccountPanel::OnWithDrawTaskSuccess(int, Tovin::Args args) {
    // The event carries the ID of the task that succeeded, which may be another one than this
    // form's.
    if (args.Get<std::string>(0) != m_WithdrawID) return;
    Forget();
    m_CashOutSucGo->SetActive(true);
}

} // namespace Corvanta::Game
