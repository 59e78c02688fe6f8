/*
 * Asks for a rating in stars and then leads on to the cash-out. The toggles are kept as an
 * unbroken row of lit stars, which ClickOk counts and reports, opening the store's page for a high
 * rating. Both buttons and the back key end in ClosePanel, and OnClose decides what comes next.
 */
#include "cash/ui/cashout/review_panel.h"

#include <algorithm>

#include "cash/country_mgr.h"
#include "engine/storage/settings.h"
#include "framework/core/log/log.h"
#include "framework/core/platform/services_above.h"
#include "framework/ui/ui_mgr.h"

namespace Corvanta::Game {

using Tovin::Bind;
using Tovin::CountryCodeISO;

static const Engine::RegisterComponent<ReviewPanel> registeredReviewPanel;

static constexpr const char* kHasRate = "HasRate";

void ReviewPanel::OnUIInit() {
    m_BtnClose->onClick.Add(Bind<&ReviewPanel::ClosePanel>(this));
    m_BtnSure->onClick.Add(Bind<&ReviewPanel::ClickOk>(this));
    for (size_t i = 0; i < m_StarToggles.size(); ++i)
        m_StarToggles[i]->onValueChanged.Add([this, i](bool isOn) { OnStarChanged(i, isOn); });
}

void ReviewPanel::OnOpen() {
    OpenDependPanel(Tovin::EngineUI::MaskPanel, -1);
    Tovin::ServicesAbove::Analysis().CustomEvent("OpenRatePanel", "");
}

void ReviewPanel::OnStarChanged(size_t star, bool isOn) {
    // Lighting the star at index 3 lights 0 to 2 as well; putting out the one at 1 puts out all
    // from 2 on.
    for (size_t i = 0; i < m_StarToggles.size(); ++i)
        if (isOn ? i < star : i > star) m_StarToggles[i]->SetIsOn(isOn);
}

void ReviewPanel::ClickOk() {
    constexpr auto kHappy = 3;
    const auto firstDark = std::find_if(m_StarToggles.begin(), m_StarToggles.end(),
                                        [](const auto& star) { return !star->IsOn(); });
    // As the lit stars have no gaps, the index of the first dark one is their number. If none is
    // dark, the end iterator gives the full count.
    const auto stars = firstDark - m_StarToggles.begin();
    const std::string label = std::to_string(stars);
    Tovin::Log::i("The player gives {0} stars", stars);
    Tovin::IDataAnalysis& analysis = Tovin::ServicesAbove::Analysis();
    analysis.CustomEvent("RateStar", label);
    analysis.CustomEvent(stars < kHappy ? "RateStarFail" : "RateStarWin", label);
    if (stars >= kHappy) {
        Engine::Settings::SetInt(kHasRate, 1);
        // The platform may not have set this function, so it is tested before the call.
        if (Tovin::ServicesAbove::OpenMarketRatePage) Tovin::ServicesAbove::OpenMarketRatePage();
    }
    ClosePanel();
}

int ReviewPanel::OnBackKeyDown() {
    ClosePanel();
    return Tovin::BackKey::kHandled | Tovin::BackKey::kStop;
}

void ReviewPanel::OnClose() {
    // Stored on every closing, whether or not stars were given.
    Engine::Settings::SetInt(kHasRate, 1);
    const CountryCodeISO country = Tovin::CountryMgr::S->countryCodeISO();
    // In these two countries the guide panel comes in between and sends OnGotoWithdraw itself when
    // it closes; elsewhere the event goes out at once.
    if (country == CountryCodeISO::ID || country == CountryCodeISO::BR)
        Tovin::UIMgr::S->OpenTopPanel(Tovin::UIID::GuideStoreLinkPanel);
    else SendEvent(Tovin::SDKEventID::OnGotoWithdraw);
}

} // namespace Corvanta::Game
