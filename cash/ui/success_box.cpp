/*
 * Fills the box with the translations under the caller's prefix and gives its three buttons the
 * same close action.
 */
#include "cash/ui/success_box.h"

#include "framework/tables/sheets/td_language_table.h"

namespace Corvanta::Game {

void SuccessBox::Init(const std::string& languagePrefix, const Tovin::Run<>& close) {
    // With the prefix "A_", the first key is "A_account_withdraw_success".
    const auto text = [&](const char* key) { return Tovin::TDLanguageTable::Get(languagePrefix + key); };
    m_TextSucDesc->SetText(text("account_withdraw_success"));
    m_TextGoView->SetText(text("account_withdraw_description"));
    m_TextTomorrow->SetText(text("account_withdraw_button"));
    for (const auto& button : {m_BtnBg2, m_BtnClose2, m_BtnTommow}) button->onClick.Add(close);
}

} // namespace Corvanta::Game
