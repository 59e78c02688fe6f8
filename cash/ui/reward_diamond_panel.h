#pragma once

#include "cash/ui/cash_popup.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace Corvanta::Game {

// Explains what diamonds are for, and leads to what they can be exchanged for.
class RewardDiamondPanel final : public CashPopup {
public:
    template <class V> void Fields(V& v) {
        CashPopup::Fields(v);
        v("m_BtnClaim", m_BtnClaim);
        v("m_BtnClose", m_BtnClose);
        v("m_TextNum", m_TextNum);
    }

protected:
    void OnUIInit() override;
    void OnPanelOpen(Tovin::Args args) override;

private:
    void OnBtnClaimClick();
    void OnBtnCloseClick() { Leave(); }

    Tovin::Ref<Engine::Button> m_BtnClaim, m_BtnClose;
    Tovin::Ref<Engine::Text> m_TextNum;
};

} // namespace Corvanta::Game
