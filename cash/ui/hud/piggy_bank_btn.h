#pragma once

#include "cash/ui/hud/hud_button.h"
#include "engine/ui/text.h"

namespace Corvanta::Game {

// The piggy bank: how much is in it, and when it can be emptied.
class PiggyBankBtn final : public HudButton {
public:
    template <class V> void Fields(V& v) {
        v("m_Btn", m_Btn);
        v("m_TextTitle", m_TextTitle);
        v("m_TxtNum", m_TxtNum);
    }

protected:
    void OnWake() override;
    void OnGone() override;

private:
    void OnIsControlChanged(int key, Tovin::Args args);
    void OnLanguageChanged(int, Tovin::Args) { UpdateShow(0); }
    void UpdateShow(int second);
    void OnBtnClick();

    Tovin::Ref<Engine::Button> m_Btn;
    Tovin::Ref<Engine::Text> m_TextTitle, m_TxtNum;
    int timer = -1;
};

} // namespace Corvanta::Game
