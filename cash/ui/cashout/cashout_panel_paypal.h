/*
 * Declares the form with a single channel, which adds only texts and a cancel button to
 * AccountPanel.
 */
#pragma once

#include "cash/ui/cashout/account_panel.h"

namespace Corvanta::Game {

// Asks for an e-mail address, which is the account in most countries.
class CashoutPanelPaypal final : public AccountPanel {
public:
    CashoutPanelPaypal() : AccountPanel("EN_") {}

    template <class V> void Fields(V& v) {
        AccountPanel::Fields(v);
        // The send button belongs to the base class, but AccountPanel::Fields leaves it out, as
        // its field name differs from form to form. OnUIInit and OnFrame use it, so it has to be
        // bound here.
        v("m_BtnConfirm", m_BtnSend);
        v("m_TxtTitle", m_TxtTitle);
        v("m_TxtDesc", m_TxtDesc);
        v("m_TxtChannel", m_TxtChannel);
        v("m_TxtInputIdNotice", m_TxtInputIdNotice);
        v("m_TxtInputIdAgainNotice", m_TxtInputIdAgainNotice);
        v("m_BtnCancel", m_BtnCancel);
    }

protected:
    void OnUIInit() override;
    void OnBtnCashOutClick() override;

private:
    Tovin::Ref<Engine::Text> m_TxtTitle, m_TxtDesc, m_TxtChannel, m_TxtInputIdNotice, m_TxtInputIdAgainNotice;
    Tovin::Ref<Engine::Button> m_BtnCancel;
};

} // namespace Corvanta::Game
