/*
 * Keeps IsListening false until m_Delay real seconds have passed since the first frame, then
 * leaves the answer to TipsPanel.
 */
#include "framework/ui/close_panel_mask.h"

#include "engine/base/clock.h"
#include "engine/scene/scene_object.h"

namespace Tovin {

static const Engine::RegisterComponent<ClosePanelMask> registeredClosePanelMask;

void ClosePanelMask::OnFirstFrame() { m_StartTime = Engine::Clock::RealTime(); }

bool ClosePanelMask::IsListening() const {
    return Engine::Clock::RealTime() - m_StartTime >= m_Delay && TipsPanel::IsListening();
}

} // namespace Tovin
