#pragma once

#include "engine/ui/button.h"
#include "game/ui/level/level_preview_panel.h"
#include "game/ui/level/level_start_panel_level_title_num.h"

namespace Corvanta::Game {

// Between the home screen and a level. Its buttons answer once it has fully appeared.
class LevelStartPanel final : public LevelPreviewPanel {
public:
    template <class V> void Fields(V& v) {
        LevelPreviewPanel::Fields(v);
        v("m_LevelTitleNumObj", m_LevelTitleNumObj);
        v("m_BtnStart", m_BtnStart);
        v("m_BtnClose", m_BtnClose);
        v("m_HintBG", m_HintBG);
        v("m_StartBtNameBG", m_StartBtNameBG);
    }

protected:
    void OnWake() override;
    void OnPanelOpen(Tovin::Args args) override;
    void OnPanelShowComplete() override;

private:
    void OnCloseCallBack() { Leave(); }
    void SetInteractable(bool isInteractable);
    // Some levels bring a new prop.
    void ShowGuide();

    Tovin::Ref<Tovin::SceneObject> m_LevelTitleNumObj;
    Tovin::Ref<Engine::Button> m_BtnStart;
    Tovin::Ref<Engine::Button> m_BtnClose;
    Tovin::Ref<Engine::Image> m_HintBG;
    Tovin::Ref<Engine::Image> m_StartBtNameBG; // the word on the play button
};

} // namespace Corvanta::Game
