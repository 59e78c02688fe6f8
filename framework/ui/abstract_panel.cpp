/*
 * Gives a panel its place in the drawing order and takes it through opening, hiding and closing.
 * Requests from its pages arrive in OnViewEvent and go on to UIMgr, which does the actual work.
 * Changes that affect the order only mark it dirty there; the numbers are set in
 * SetSiblingIndexAndSortingOrder. Several steps are for a root only, since a panel can also stand
 * inside another.
 */
#include "framework/ui/abstract_panel.h"

#include "engine/base/clock.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas.h"
#include "framework/core/log/e_runner.h"
#include "framework/ui/ui_mgr.h"
#include "framework/ui/widgets/place/sorting_order_observer.h"

namespace Tovin {

void AbstractPanel::SetHideMask(PanelHideMask mask) {
    if (mask == m_HideMask) return;
    m_HideMask = mask;
    if (IsRootPage()) UIMgr::S->SetPanelSortingOrderDirty();
}

void AbstractPanel::SetCustomVisibleFlag(bool visible) {
    if (visible == m_CustomVisibleFlag) return;
    m_CustomVisibleFlag = visible;
    if (!IsRootPage()) return;
    UIMgr::S->SetPanelVisible(this, visible);
    UIMgr::S->SetPanelSortingOrderDirty();
}

// --- sorting ---

void AbstractPanel::SetSortingOrderDirty() {
    m_IsOrderDirty = true;
    UIMgr::S->SetPanelSortingOrderDirty();
}

void AbstractPanel::OnFirstFrame() {
    // Observers that weren't active at the first numbering get their turn.
    if (IsRootPage()) SetSortingOrderDirty();
}

void AbstractPanel::SetSiblingIndexAndSortingOrder(int siblingIndex, int sortingOrder) {
    // An unchanged number is worked through again only when the panel was marked dirty, as after
    // canvases were added.
    if (!m_IsOrderDirty && sortingOrder == m_SortingOrder) return;
    m_SortingOrder = sortingOrder;
    Node().SetSiblingIndex(siblingIndex);
    // The canvases are numbered before the event and the observers, so that listeners already read
    // the new values.
    UpdateCanvasSortingOrder();
    SendViewEvent(ViewEvent::OnSortingLayerUpdate);
    for (const auto& observer : Node().GetAllInChildren<SortingOrderObserver>())
        observer->OnSortingOrderUpdate();
    // Last, so that a listener who asks for it again can't go round for ever.
    m_IsOrderDirty = false;
}

// With an order of 100 and three canvases these get 100, 100 + CANVAS_OFFSET and 100 + 2 *
// CANVAS_OFFSET, and m_MaxSortingOrder ends one offset higher. Inactive ones count, so they have
// their number when they are switched on.
void AbstractPanel::UpdateCanvasSortingOrder() {
    m_MaxSortingOrder = m_SortingOrder;
    for (const auto& canvas : Node().GetAllInChildren<Engine::Canvas>(Engine::Inactive::Include)) {
        canvas->SetOverrideSorting(true);
        canvas->SetSortingOrder(m_MaxSortingOrder);
        m_MaxSortingOrder += UIMgr::CANVAS_OFFSET;
    }
}

// --- opening and closing ---

void AbstractPanel::OnPanelOpen(bool, Args args) {
    m_LastOpenFrame = Engine::Clock::FrameNumber();
    SendViewEvent(ViewEvent::OnPanelOpen);
    // It may have closed itself in OnOpen.
    const auto isOpen = [this] { return !IsGone() && hasOpen(); };
    // This overload is the virtual hook. It may close the panel too, so isOpen is asked again
    // after it.
    if (isOpen()) ERunner::Run([&] { OnPanelOpen(args); });
    if (isOpen()) SendViewEvent(ViewEvent::OnParamUpdate);
}

void AbstractPanel::OnPanelClose(bool) { SendViewEvent(ViewEvent::OnPanelClose); }

void AbstractPanel::OnViewEvent(ViewEvent event, Args) {
    // A panel inside another hears the events of the outer one's id, and must leave the answer to
    // that root.
    if (!IsRootPage()) return;
    switch (event) {
        case ViewEvent::Action_ShowPanel:
            return SetCustomVisibleFlag(true);
        case ViewEvent::Action_HidePanel:
            return SetCustomVisibleFlag(false);
        case ViewEvent::Action_ClosePanel:
            return UIMgr::S->ClosePanel(this);
        default:
            return;
    }
}

void AbstractPanel::BeforDestroy() {
    if (IsRootPage()) UIMgr::S->OnPanelForceDestroy(*this);
}

} // namespace Tovin
