#pragma once

#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "framework/ui/abstract_panel.h"

namespace Corvanta::Game {

// Stands for the pages on which players in Brazil link a wallet and look into it. Nothing is linked here.
class WalletPagePanel final : public Tovin::AbstractPanel {
public:
    template <class V> void Fields(V& v) {
        AbstractPanel::Fields(v);
        v("m_TextInfo", m_TextInfo);
        v("m_TextBtn", m_TextBtn);
        v("m_BtnSure", m_BtnSure);
        v("m_BtnClose", m_BtnClose);
    }

protected:
    void OnUIInit() override;
    void OnOpen() override { OpenDependPanel(Tovin::EngineUI::MaskPanel, -1); }
    void OnPanelOpen(Tovin::Args args) override;
    void OnClose() override;

private:
    void OnSureClick();
    void ClosePanel() { CloseSelfPanel(); }

    Tovin::Ref<Engine::Text> m_TextInfo, m_TextBtn;
    Tovin::Ref<Engine::Button> m_BtnSure, m_BtnClose;
    bool m_IsToLink = false;
    bool m_IsLinked = false;
};

} // namespace Corvanta::Game
