/*
 * Clears the leaving flag at each opening, so that only the first Leave afterwards starts the
 * hiding animation.
 */
#include "cash/ui/cash_popup.h"

namespace Corvanta::Game {

void CashPopup::OnPanelOpen(Tovin::Args) {
    m_IsLeaving = false;
    OpenDependPanel(Tovin::EngineUI::MaskPanel, -1);
}

void CashPopup::Leave() {
    if (std::exchange(m_IsLeaving, true)) return;
    HideSelfWithAnim();
}

} // namespace Corvanta::Game
