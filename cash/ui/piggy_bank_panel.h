/*
 * Declares the popup that empties the piggy bank, with one refresh that serves both the update
 * event and the timer.
 */
#pragma once

#include "cash/ui/cash_popup.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"

namespace Corvanta::Game {

// The piggy bank, which gathers diamonds and can be emptied once a day.
class PiggyBankPanel final : public CashPopup {
public:
    template <class V> void Fields(V& v) {
        CashPopup::Fields(v);
        v("m_BtnClaim", m_BtnClaim);
        v("m_BtnClose", m_BtnClose);
        v("m_TextNum", m_TextNum);
        v("m_TextBtnClaim", m_TextBtnClaim);
    }

protected:
    void OnUIInit() override;
    void OnPanelOpen(Tovin::Args args) override;
    void OnClose() override;

private:
    void OnUpdatePiggyBankShow(int key, Tovin::Args args);
    // The refresh reads neither key nor arguments, so a tick can pass empty ones.
    void OnSecond(int) { OnUpdatePiggyBankShow(0, {}); }
    void OnBtnClaimClick();
    void OnBtnCloseClick() { Leave(); }

    Tovin::Ref<Engine::Button> m_BtnClaim, m_BtnClose;
    Tovin::Ref<Engine::Text> m_TextNum, m_TextBtnClaim;
    // The id of the timer behind OnSecond, or -1 after OnClose and before the first opening.
    int timer = -1;
};

} // namespace Corvanta::Game
