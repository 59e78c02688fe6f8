/*
 * Shows the wallet buttons that suit the player's country and passes the player on to the
 * cash-out. The wallet buttons open a page and leave the panel open. Closing it sends
 * OnGotoWithdraw, so every way out has to go through ClosePanel.
 */
#include "cash/ui/cashout/guide_store_link_panel.h"

#include "cash/brazilpayment_ctl.h"
#include "cash/country_mgr.h"
#include "engine/scene/scene_object.h"
#include "framework/core/platform/custom_extensions_services.h"
#include "framework/tables/sheets/td_language_table.h"

namespace Corvanta::Game {

using Tovin::Bind;
using Tovin::BrazilpaymentCtl;
using Tovin::CountryCodeISO;
using Tovin::TDLanguageTable;

static const Engine::RegisterComponent<GuideStoreLinkPanel> registeredGuideStoreLinkPanel;

static bool IsIn(CountryCodeISO country) { return Tovin::CountryMgr::S->countryCodeISO() == country; }

void GuideStoreLinkPanel::OnUIInit() {
    m_BtnClose->onClick.Add(Bind<&GuideStoreLinkPanel::ClosePanel>(this));
    m_BtnSure->onClick.Add(Bind<&GuideStoreLinkPanel::OnSureClick>(this));
    m_BtnDana->onClick.Add(Bind<&GuideStoreLinkPanel::OnDanaBtnClick>(this));
    m_BtnOvo->onClick.Add(Bind<&GuideStoreLinkPanel::OnOVOBtnClick>(this));
    m_BtnWallet->onClick.Add(Bind<&GuideStoreLinkPanel::OnWalletBtnClick>(this));
    // One layout serves both countries: Indonesia sees the first two buttons, Brazil the third,
    // and any other country none of them.
    for (const auto& button : {m_BtnDana, m_BtnOvo}) button->Node().SetActive(IsIn(CountryCodeISO::ID));
    m_BtnWallet->Node().SetActive(IsIn(CountryCodeISO::BR));
    m_TextTitle->SetText(TDLanguageTable::Get("Register_title"));
    m_TextInfo->SetText(TDLanguageTable::Get("Register_description"));
    m_TextBtn->SetText(TDLanguageTable::Get("Register_button"));
}

void GuideStoreLinkPanel::ClosePanel() {
    // A second click while the panel is already closed must not send OnGotoWithdraw again.
    if (!hasOpen()) return;
    CloseSelfPanel();
    SendEvent(Tovin::SDKEventID::OnGotoWithdraw);
}

void GuideStoreLinkPanel::OnSureClick() {
    // A Brazilian without a bound wallet is sent to register first and the panel stays; once the
    // wallet is bound, the same button closes it.
    if (IsIn(CountryCodeISO::BR) && !BrazilpaymentCtl::S->IsBrazilianWalletBound()) OnWalletBtnClick();
    else ClosePanel();
}

void GuideStoreLinkPanel::OnDanaBtnClick() { Tovin::CustomExtensions::OpenWebLink(dataURL); }
void GuideStoreLinkPanel::OnOVOBtnClick() { Tovin::CustomExtensions::OpenWebLink(ovoURL); }

void GuideStoreLinkPanel::OnWalletBtnClick() {
    BrazilpaymentCtl::S->OpenBrWalletUrl(Tovin::BrazilWalletPageType::RegisterPage);
}

} // namespace Corvanta::Game
