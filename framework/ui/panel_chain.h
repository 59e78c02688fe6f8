#pragma once

#include <vector>

#include "framework/ui/ui_mgr.h"

namespace Tovin {

// Not used by the game yet.
// Panels on top of each other of which only the topmost is seen: closing it brings back the one before.
//     m_Chain.Open(UIID::RankPanel);
//     m_Chain.Open(UIID::FriendPanel, Ref<AbstractPanel>(), {friendId});
//     m_Chain.CloseTopPanel();
class PanelChain : public Object {
public:
    // With a master the panel lies right above it and closes with it.
    void Open(AnyUIID uiID, const Ref<AbstractPanel>& masterPanel = {}, std::vector<Arg> args = {});
    void CloseTopPanel();
    int panelCount() const { return static_cast<int>(m_Stack.size()); }

    // The panel that the chain belongs to, if any.
    Ref<AbstractPanel> rootPanel() const { return m_RootPanel; }
    void SetRootPanel(Ref<AbstractPanel> panel) { m_RootPanel = panel; }
    void CloseRootPanel();

private:
    struct OpenAction : Object {
        Ref<AbstractPanel> m_Panel; // once the manager has made it
        Ref<AbstractPanel> m_MasterPanel;
        int m_UIID = -1;
        bool m_HasMaster = false;
        bool m_VisibleFlag = true;
        std::vector<Arg> m_Args;

        void Show();
        void Close();
        void SetVisible(bool visible);
        void OnPanelOpen(const Ref<AbstractPanel>& panel);
    };

    std::vector<std::unique_ptr<OpenAction>> m_Stack;
    Ref<AbstractPanel> m_RootPanel;
};

} // namespace Tovin
