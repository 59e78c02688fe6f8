/*
 * Keeps a stack of panels in which opening one hides those below and closing the top shows the
 * next. An entry remembers id, master and arguments, so a panel that was closed meanwhile can be
 * opened again. The panel itself arrives through OnPanelOpen, maybe later, and takes on the
 * visibility last asked for.
 */
#include "framework/ui/panel_chain.h"

#include "framework/ui/abstract_panel.h"

namespace Tovin {

void PanelChain::Open(AnyUIID uiID, const Ref<AbstractPanel>& masterPanel, std::vector<Arg> args) {
    for (const auto& below : m_Stack) below->SetVisible(false);
    auto action = std::make_unique<OpenAction>();
    action->m_UIID = uiID;
    action->m_MasterPanel = masterPanel;
    action->m_HasMaster = bool(masterPanel);
    action->m_Args = std::move(args);
    // Entries are held by pointer, because the callback bound in Show needs an address that stays
    // the same when the stack grows.
    m_Stack.push_back(std::move(action));
    m_Stack.back()->Show();
}

void PanelChain::CloseTopPanel() {
    if (m_Stack.empty()) return;
    const auto top = std::move(m_Stack.back());
    // Taken off before it closes, so that code run by the closing finds the chain without it.
    m_Stack.pop_back();
    top->Close();
    if (!m_Stack.empty()) m_Stack.back()->Show();
}

void PanelChain::CloseRootPanel() {
    if (m_RootPanel) UIMgr::S->ClosePanel(m_RootPanel);
}

void PanelChain::OpenAction::Show() {
    // The chain may hold a panel twice, which closed with its upper entry.
    if (!UIMgr::S->IsOpen(m_Panel)) {
        const PanelListener listener = Bind<&OpenAction::OnPanelOpen>(this);
        // m_HasMaster tells a master that is gone from one that never was: with the first, nothing
        // is opened.
        if (m_MasterPanel) UIMgr::S->OpenDependPanel(m_MasterPanel->panelID(), m_UIID, listener, 1, m_Args);
        else if (!m_HasMaster) UIMgr::S->OpenPanel(m_UIID, PanelType::Auto, listener, m_Args);
    }
    SetVisible(true);
}

void PanelChain::OpenAction::Close() {
    // Before the panel has arrived, the id is all there is to close it by.
    if (m_MasterPanel) UIMgr::S->CloseDependPanel(m_MasterPanel->panelID(), m_UIID);
    else if (m_Panel) UIMgr::S->ClosePanel(m_Panel);
    else if (!m_HasMaster) UIMgr::S->ClosePanelAsUIID(m_UIID);
}

void PanelChain::OpenAction::SetVisible(bool visible) {
    m_VisibleFlag = visible;
    if (m_Panel) m_Panel->SetCustomVisibleFlag(visible);
}

void PanelChain::OpenAction::OnPanelOpen(const Ref<AbstractPanel>& panel) {
    m_Panel = panel;
    // Another may have been opened above it meanwhile.
    if (m_Panel) m_Panel->SetCustomVisibleFlag(m_VisibleFlag);
}

} // namespace Tovin
