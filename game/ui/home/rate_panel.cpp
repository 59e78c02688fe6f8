/*
 * Lights the tapped star and those below it, notes that a rating was given, and a moment after the
 * first tap closes the panel and may open the store's page. Taps in between only change the index
 * that the delayed step reads.
 */
#include "game/ui/home/rate_panel.h"

#include "engine/storage/settings.h"
#include "framework/core/platform/services_above.h"
#include "framework/core/time/timer.h"

namespace Corvanta::Game {

using Tovin::Bind;

static const Engine::RegisterComponent<RatePanel> registeredRatePanel;

void RatePanel::OnWake() {
    PopupPanel::OnWake();
    m_CloseBt->onClick.Add(Bind<&RatePanel::ClosePanel>(this));
    for (size_t i = 0; i < m_StarToggles.size(); ++i) {
        m_StarToggles[i]->onValueChanged.Add([this, i](bool isOn) {
            if (isOn) ShowStar(static_cast<int>(i));
        });
    }
}

void RatePanel::OnPanelOpen(Tovin::Args args) {
    PopupPanel::OnPanelOpen(args);
    // Switching off is ignored by the listeners from OnWake, so this doesn't count as a rating.
    for (const auto& star : m_StarToggles) star->SetIsOn(false);
}

void RatePanel::ShowStar(int index) {
    // The stars below light up with it, and each would come here, too.
    if (m_IsLightingUp) return;
    m_IsLightingUp = true;
    for (int i = 0; i <= index; ++i) m_StarToggles[static_cast<size_t>(i)]->SetIsOn(true);
    m_IsLightingUp = false;

    Engine::Settings::SetInt("HasRate", 1);
    const bool isFirst = std::exchange(m_StarIndex, index) < 0;
    // Star 2, then star 4 within 0.3 s: one timer, and it finds index 3.
    if (isFirst) Tovin::Timer::S->Post2Really(Bind<&RatePanel::OnStarsShown>(this), 0.3f);
}

void RatePanel::OnStarsShown(int) {
    ClosePanel();
    // The index starts at 0, so 3 and 4 pass.
    if (m_StarIndex > 2 && Tovin::ServicesAbove::OpenMarketRatePage)
        Tovin::ServicesAbove::OpenMarketRatePage();
}

void RatePanel::ClosePanel() {
    if (!IsLeaving()) HideWithBackdrop();
}

} // namespace Corvanta::Game
