#include "game/ui/playing/cash_buttons.h"

#include "engine/scene/scene_object.h"
#include "framework/core/time/timer.h"
#include "game/game_services.h"

namespace Corvanta::Game {

using Tovin::Bind;

static const Engine::RegisterComponent<CashButtons> registeredCashButtons;

void CashButtons::OnUIInit() { OnIsControlChanged(0, {}); }

void CashButtons::OnOpen() {
    RegisterEvent(Tovin::SDKEventID::OnIsControlChanged, Bind<&CashButtons::OnIsControlChanged>(this));
}

void CashButtons::OnGone() {
    if (m_CashTimer && Tovin::Timer::S) Tovin::Timer::S->Cancel(m_CashTimer);
    AbstractPage::OnGone();
}

void CashButtons::OnIsControlChanged(int, Tovin::Args) {
    constexpr float kSeconds = 3;
    Tovin::Timer::S->Cancel(m_CashTimer);
    m_CashTimer = 0;
    const bool isCashOutActive = GameServices::IsCashOutActive();
    if (isCashOutActive && GameServices::IsDiamondPaymentActive())
        m_CashTimer = Tovin::Timer::S->Post2Really(Bind<&CashButtons::SwitchCashButtons>(this), kSeconds, -1);
    else m_CashoutBtn->SetActive(isCashOutActive);
}

void CashButtons::SwitchCashButtons(int) {
    const bool isCashNext = m_Changeflag && !GameServices::IsAllCashedOut();
    m_CashoutBtn->SetActive(isCashNext);
    m_DiamondBtn->SetActive(!isCashNext);
    m_Changeflag = !m_Changeflag;
}

} // namespace Corvanta::Game
