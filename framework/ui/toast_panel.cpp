/*
 * Shows the text passed at opening, adds up frame time and closes the panel once more than one
 * second has passed.
 */
#include "framework/ui/toast_panel.h"

#include "engine/base/clock.h"

namespace Tovin {

static const Engine::RegisterComponent<ToastPanel> registeredToastPanel;

void ToastPanel::OnPanelOpen(Args args) {
    if (args.Count() == 0) return;
    m_Content->SetText(args.Get<std::string>(0));
    m_IsInit = true;
    m_Time = 0;
}

void ToastPanel::OnClose() {
    m_IsInit = false;
    m_Time = 0;
}

void ToastPanel::OnFrame() {
    if (!m_IsInit) return;
    m_Time += Engine::Clock::FrameTime();
    if (m_Time <= 1) return;
    // Cleared before closing, so that later frames don't ask again.
    m_IsInit = false;
    CloseSelfPanel();
}

} // namespace Tovin
