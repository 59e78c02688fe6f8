#pragma once

#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/ui/popup_panel.h"

namespace Corvanta::Game {

// Celebrates a won level, and leads by way of home to the next one.
class GameSuccessPanel final : public PopupPanel {
public:
    template <class V> void Fields(V& v) {
        AbstractPanel::Fields(v);
        v("m_BtnConfirm", m_BtnConfirm);
        v("m_LevelText", m_LevelText);
        v("m_Score", m_Score);
    }

protected:
    void OnWake() override;
    void OnOpen() override;
    void OnPanelHideComplete() override;

private:
    void OnConfirmCallBack();

    Tovin::Ref<Engine::Button> m_BtnConfirm;
    Tovin::Ref<Engine::Text> m_LevelText;
    Tovin::Ref<Engine::Text> m_Score;
};

} // namespace Corvanta::Game
