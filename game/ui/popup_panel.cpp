#include "game/ui/popup_panel.h"

#include "framework/ui/ui_mgr.h"

namespace Corvanta::Game {

using Tovin::AbstractAnimPanel;
using Tovin::AbstractPanel;
using Tovin::Ref;

void PopupPanel::OnOpen() {
    AbstractAnimPanel::OnOpen();
    // Its own one: another popup may be on its way out with another.
    Tovin::UIMgr::S->OpenPanel(Tovin::UIID::BlurMaskPanel,
                               [self = Ref<PopupPanel>(this)](const Ref<AbstractPanel>& panel) {
                                   if (self) self->m_Backdrop = panel.As<AbstractAnimPanel>();
                               });
    RegisterEvent(Tovin::EngineEventID::OnPanelUpdate, Tovin::Bind<&PopupPanel::OnPanelUpdate>(this));
}

void PopupPanel::OnPanelUpdate(int, Tovin::Args) {
    if (m_Backdrop) m_Backdrop->SetSiblingIndexAndSortingOrder(0, GetSortOrder() - 5);
}

void PopupPanel::HideWithBackdrop() {
    HideSelfWithAnim();
    if (m_Backdrop) m_Backdrop->HideSelfWithAnim();
    m_Backdrop.Reset();
}

} // namespace Corvanta::Game
