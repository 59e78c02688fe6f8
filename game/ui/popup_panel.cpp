/*
 * Gives each popup a blurred backdrop of its own, which is opened with it, kept just behind it and
 * sent away with it. The backdrop arrives through a callback, so the popup may be leaving by then.
 */
#include "game/ui/popup_panel.h"

#include "framework/ui/ui_mgr.h"

namespace Corvanta::Game {

using Tovin::AbstractAnimPanel;
using Tovin::AbstractPanel;
using Tovin::Ref;

void PopupPanel::OnOpen() {
    AbstractAnimPanel::OnOpen();
    RegisterEvent(Tovin::EngineEventID::OnPanelUpdate, Tovin::Bind<&PopupPanel::OnPanelUpdate>(this));
}

void PopupPanel::OnPanelOpen(Tovin::Args) {
    // Also when it was on its way out.
    m_IsLeaving = false;
    ShowBackdrop();
}

void PopupPanel::OnClose() { HideBackdrop(); }

void PopupPanel::HideWithBackdrop() {
    // Set before anything else, so that a backdrop arriving from now on is turned away in
    // ShowBackdrop.
    m_IsLeaving = true;
    HideSelfWithAnim();
    HideBackdrop();
}

// Its own one: another popup may be on its way out with another.
void PopupPanel::ShowBackdrop() {
    if (m_Backdrop) return;
    Tovin::UIMgr::S->OpenPanel(Tovin::UIID::BlurMaskPanel,
                               [self = Ref<PopupPanel>(this)](const Ref<AbstractPanel>& panel) {
                                   const auto backdrop = panel.As<AbstractAnimPanel>();
                                   if (self && self->hasOpen() && !self->m_IsLeaving)
                                       self->m_Backdrop = backdrop;
                                   else if (backdrop) backdrop->HideSelfWithAnim();
                               });
}

void PopupPanel::HideBackdrop() {
    if (m_Backdrop) m_Backdrop->HideSelfWithAnim();
    // Let go at once, while it is still fading: a popup opened again then asks for a new one.
    m_Backdrop.Reset();
}

void PopupPanel::OnPanelUpdate(int, Tovin::Args) {
    // A popup at order 100 has its backdrop at 95.
    if (m_Backdrop) m_Backdrop->SetSiblingIndexAndSortingOrder(0, GetSortOrder() - 5);
}

} // namespace Corvanta::Game
