/*
 * Swallows touches for a moment after a tap, except those that would hit something beside the
 * tapped control in the same panel, or nothing at all.
 */
#include "game/ui/top_mask_panel.h"

#include <vector>

#include "engine/scene/scene_object.h"
#include "engine/ui/pointer_events.h"
#include "engine/ui/raycaster.h"
#include "framework/ui/ui_mgr.h"
#include "game/helpers/game_extensions.h"

namespace Corvanta::Game {

static const Engine::RegisterComponent<TopMaskPanel> registeredTopMaskPanel;

void TopMaskPanel::OnPanelOpen(Tovin::Args args) {
    // A time given once also holds for later openings that name none.
    if (args.Count() > 0) m_CloseDelayTime = args.Get<float>(0);
    m_Tapped = Engine::PointerEvents::Selected();
    m_TappedPanel = m_Tapped ? m_Tapped->GetInParents<Tovin::AbstractPanel>() : nullptr;
    StopAllRoutines(); // it may still be there from the tap before
    GameExtensions::CallWithDelay(Tovin::Ref<Tovin::Component>(this),
                                  Tovin::Bind<&TopMaskPanel::Finish>(this), m_CloseDelayTime);
}

void TopMaskPanel::Finish() {
    CloseSelfPanel();
    Tovin::UIMgr::S->ResetCurrentSelectedObj();
}

bool TopMaskPanel::IsRaycastLocationValid(Engine::Vec2 screenPoint, const Tovin::Ref<Engine::Camera>&) {
    // RaycastAll below asks this panel as well. Answering no keeps it out of the hits and ends the
    // recursion.
    if (m_IsLookingBelow) return false;
    // With no panel to compare, or one that has closed, every touch is stopped.
    if (!m_TappedPanel || !m_TappedPanel->hasOpen()) return true;
    std::vector<Engine::RaycastHit> hits;
    m_IsLookingBelow = true;
    Engine::Raycaster::RaycastAll(screenPoint, hits);
    m_IsLookingBelow = false;
    if (hits.empty()) return false; // the board, which the panel leaves free
    const Tovin::SceneObject& below = hits.front().Node();
    // Stopped are the tapped control with its children, and whatever belongs to another panel.
    return below.IsInside(*m_Tapped) || below.GetInParents<Tovin::AbstractPanel>() != m_TappedPanel;
}

} // namespace Corvanta::Game
