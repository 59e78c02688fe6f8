/*
 * Lets triggers that depend on open panels look again on each OnPanelUpdate and tell their
 * listener what isReady() says then.
 */
#include "framework/guide/triggers/panel_triggers.h"

#include "framework/ui/abstract_panel.h"
#include "framework/ui/ui_mgr.h"

namespace Tovin {

void PanelUpdateTrigger::Start(TriggerListener listener) {
    m_Listener = std::move(listener);
    EventSystem::S->Register(EngineEventID::OnPanelUpdate, Bind<&PanelUpdateTrigger::OnPanelUpdate>(this));
}

void PanelUpdateTrigger::Stop() {
    m_Listener = {};
    EventSystem::S->UnRegister(EngineEventID::OnPanelUpdate, Bind<&PanelUpdateTrigger::OnPanelUpdate>(this));
}

void PanelUpdateTrigger::OnPanelUpdate(int, Args) { Report(); }

void PanelUpdateTrigger::Report() {
    if (m_Listener) m_Listener(isReady(), this);
}

void TopPanelTrigger::SetParam(const GuideParams& params) {
    m_UIID = UIDataTable::PanelName2UIID(params.Text(0));
}

bool TopPanelTrigger::isReady() const {
    const int top = UIMgr::S->FindTopPanel({EngineUI::GuideHandPanel, EngineUI::HighlightMaskPanel}, false);
    // A negative id matches nothing, even where m_UIID is negative too.
    return top >= 0 && top == m_UIID;
}

void UINodeVisibleTrigger::Start(TriggerListener listener) {
    PanelUpdateTrigger::Start(std::move(listener));
    // The node may be there already, and then no panel update need follow. The listener is stored
    // first, as Report uses it.
    Report();
}

} // namespace Tovin
