#pragma once

#include <string>

#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "framework/ui/abstract_panel.h"

namespace Corvanta::Game {

// Tells players in Indonesia and Brazil, before their first cash-out, which wallet it needs. The cash-out
// goes on when it closes.
class GuideStoreLinkPanel final : public Tovin::AbstractPanel {
public:
    template <class V> void Fields(V& v) {
        AbstractPanel::Fields(v);
        v("m_BtnClose", m_BtnClose);
        v("m_BtnSure", m_BtnSure);
        v("m_TextInfo", m_TextInfo);
        v("m_TextTitle", m_TextTitle);
        v("m_TextBtn", m_TextBtn);
        v("m_BtnDana", m_BtnDana);
        v("m_BtnOvo", m_BtnOvo);
        v("m_BtnWallet", m_BtnWallet);
        v("dataURL", dataURL);
        v("ovoURL", ovoURL);
    }

protected:
    void OnUIInit() override;
    void OnOpen() override { OpenDependPanel(Tovin::EngineUI::MaskPanel, -1); }

private:
    void ClosePanel();
    void OnSureClick();
    void OnDanaBtnClick();
    void OnOVOBtnClick();
    void OnWalletBtnClick();

    Tovin::Ref<Engine::Button> m_BtnClose, m_BtnSure;
    Tovin::Ref<Engine::Text> m_TextInfo, m_TextTitle, m_TextBtn;
    Tovin::Ref<Engine::Button> m_BtnDana, m_BtnOvo, m_BtnWallet; // to the wallets of the country
    std::string dataURL, ovoURL;                                 // the store's pages of the first two
};

} // namespace Corvanta::Game
