#pragma once

#include "engine/ui/button.h"
#include "game/ui/level/level_preview_panel.h"

namespace Corvanta::Game {

// After a lost level: once more, or home.
class LevelOverPanel final : public LevelPreviewPanel {
public:
    template <class V> void Fields(V& v) {
        LevelPreviewPanel::Fields(v);
        v("m_BtnRestart", m_BtnRestart);
        v("m_BtnBack", m_BtnBack);
        v("m_Title", m_Title);
        v("m_BackBtBG", m_BackBtBG);
    }

protected:
    void OnWake() override;
    void OnPanelOpen(Tovin::Args args) override;

private:
    void OnBackCallBack();

    Tovin::Ref<Engine::Button> m_BtnRestart;
    Tovin::Ref<Engine::Button> m_BtnBack;
    Tovin::Ref<Engine::Image> m_Title;
    Tovin::Ref<Engine::Image> m_BackBtBG; // the word on the way home
};

} // namespace Corvanta::Game
