/*
 * Lifts one node above a darkening panel by sorting the node's canvas one higher than the mask.
 * OnStart takes the node's canvas or adds one, then opens the mask, which reports its order to
 * OnMaskSorted. From then on a timer sets the node's order again and again, until OnFinish stops
 * it and undoes the changes.
 */
#include "framework/guide/commands/highlight_ui_command.h"

#include "engine/scene/scene_object.h"
#include "framework/core/log/log.h"
#include "framework/core/time/timer.h"
#include "framework/ui/abstract_panel.h"
#include "framework/ui/ui_mgr.h"

namespace Tovin {

// The panel manager numbers all canvases of a panel anew from time to time, this one included.
static constexpr float kLiftsAgain = 0.1f;

void HighlightUICommand::SetParam(const GuideParams& params) {
    if (params.Count() == 0) return Log::w("HighlightUICommand Init With Invalid Param.");
    m_Finder = params.Finder(0);
    if (params.Count() > 1) m_NeedClose = params.Bool(1);
}

void HighlightUICommand::OnStart() {
    const Ref<SceneObject> node = m_Finder ? m_Finder->FindNode(false) : nullptr;
    if (!node || !node->Rect()) return;
    WatchTarget(node);
    m_Canvas = node->Get<Engine::Canvas>();
    if (m_Canvas) {
        // Having a stored order marks the canvas as the node's own, so OnFinish restores it
        // instead of destroying it.
        m_CanvasPreSortingOrder = m_Canvas->SortingOrder();
    } else {
        m_Canvas = node->Add<Engine::Canvas>();
        m_Canvas->SetOverrideSorting(true);
    }
    if (!node->Get<Engine::Raycaster>()) {
        // Only an added raycaster is remembered; one that the node had before stays.
        m_AddedRaycaster = node->Add<Engine::Raycaster>();
        if (const auto page = node->GetInParents<AbstractPage>())
            UIMgr::S->SetPanelStateDirtyByPanelId(page->panelID());
    }
    UIMgr::S->OpenTopPanel(EngineUI::HighlightMaskPanel, {},
                           {Run<int>(Bind<&HighlightUICommand::OnMaskSorted>(this))});
}

void HighlightUICommand::OnMaskSorted(int sortingOrder) {
    // A report after OnFinish must not start the timer again.
    if (!m_Canvas) return;
    m_PanelOrder = sortingOrder;
    // Posted once; later reports only change the order that it applies.
    if (m_Timer < 0)
        m_Timer = Timer::S->Post2Scale(Bind<&HighlightUICommand::LiftNode>(this), kLiftsAgain, -1);
    LiftNode(0);
}

void HighlightUICommand::LiftNode(int) {
    if (!m_Canvas) return;
    m_Canvas->SetOverrideSorting(true);
    // With the mask at 200, the node gets 201.
    m_Canvas->SetSortingOrder(m_PanelOrder + 1);
}

void HighlightUICommand::OnFinish(bool forceClean) {
    if (m_NeedClose || forceClean) UIMgr::S->ClosePanelAsUIID(EngineUI::HighlightMaskPanel);
    if (m_Timer > 0) Timer::S->Cancel(m_Timer);
    m_Timer = -1;
    Engine::Destroy(m_AddedRaycaster);
    m_AddedRaycaster.Reset();
    if (!m_CanvasPreSortingOrder) Engine::Destroy(m_Canvas);
    else if (m_Canvas) m_Canvas->SetSortingOrder(*m_CanvasPreSortingOrder);
    m_CanvasPreSortingOrder.reset();
    m_Canvas.Reset();
}

} // namespace Tovin
