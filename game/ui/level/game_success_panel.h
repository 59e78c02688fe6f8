#pragma once

#include "engine/flow/animation.h"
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
        v("m_Celebration", m_Celebration);
    }

protected:
    void OnWake() override;
    void OnPanelOpen(Tovin::Args args) override;
    void OnPanelHideComplete() override;

private:
    void OnConfirmCallBack();

    Tovin::Ref<Engine::Button> m_BtnConfirm;
    Tovin::Ref<Engine::Text> m_LevelText;
    Tovin::Ref<Engine::Text> m_Score;
    Tovin::Ref<Engine::Animation> m_Celebration; // particles below it join in
};

} // namespace Corvanta::Game
