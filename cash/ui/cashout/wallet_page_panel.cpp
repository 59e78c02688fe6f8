/*
 * Serves two wallet pages with one panel and reports how the link page ended. A listener set up at
 * program start opens it with the page number as argument, and that number decides both the texts
 * and whether there is anything to report. The buttons only set a flag and close; the answer goes
 * out in OnClose.
 */
#include "cash/ui/cashout/wallet_page_panel.h"

#include "cash/brazilpayment_ctl.h"
#include "framework/tables/sheets/td_language_table.h"
#include "framework/ui/ui_mgr.h"
#include "outside/cash/wallet_pages.h"

namespace Corvanta::Game {

using Outside::WalletPages;
using Tovin::Bind;
using Tovin::BrazilWalletPageType;
using Tovin::TDLanguageTable;

static const Engine::RegisterComponent<WalletPagePanel> registeredWalletPagePanel;

static const bool listensForWalletPages = [] {
    WalletPages::OnOpen(
        [](int page) { Tovin::UIMgr::S->OpenTopPanel(Tovin::SDKUI::WalletPagePanel, {}, {page}); });
    return true;
}();

void WalletPagePanel::OnUIInit() {
    m_BtnSure->onClick.Add(Bind<&WalletPagePanel::OnSureClick>(this));
    m_BtnClose->onClick.Add(Bind<&WalletPagePanel::ClosePanel>(this));
}

void WalletPagePanel::OnPanelOpen(Tovin::Args args) {
    m_IsToLink = args.Get<BrazilWalletPageType>(0) == BrazilWalletPageType::RegisterPage;
    m_IsLinked = false;
    m_TextInfo->SetText(TDLanguageTable::Get(m_IsToLink ? "Wallet_link_description" : "Wallet_description"));
    m_TextBtn->SetText(TDLanguageTable::Get(m_IsToLink ? "Wallet_link_button" : "Continue"));
}

void WalletPagePanel::OnSureClick() {
    // Stays false on the other page, where the button merely closes the panel.
    m_IsLinked = m_IsToLink;
    ClosePanel();
}

void WalletPagePanel::OnClose() {
    // Closing the link page without the sure button counts as a refusal.
    if (m_IsLinked) WalletPages::Link();
    else if (m_IsToLink) WalletPages::Refuse();
}

} // namespace Corvanta::Game
