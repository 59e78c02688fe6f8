#pragma once

#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/ui/level/pause_panel_target.h"
#include "game/ui/popup_panel.h"

namespace Corvanta::Game {

// Asks a player who wants to leave a level whether to give it up, with all that is still to collect.
class PausePanel final : public PopupPanel {
public:
    template <class V> void Fields(V& v) {
        AbstractPanel::Fields(v);
        v("m_TransTargetRoot", m_TransTargetRoot);
        v("m_BtnContinueGame", m_BtnContinueGame);
        v("m_BtnGiveUp", m_BtnGiveUp);
        v("m_TargetPrefab", m_TargetPrefab);
        v("m_Title", m_Title);
        v("m_Sure", m_Sure);
        v("m_Cancel", m_Cancel);
        v("m_GizmosText", m_GizmosText);
    }

protected:
    void OnWake() override;
    void OnPanelOpen(Tovin::Args args) override;
    void OnClose() override;

private:
    void OnContinueCallBack();
    void OnGiveUpCallBack();

    Tovin::Ref<Tovin::SceneObject> m_TransTargetRoot;
    Tovin::Ref<Engine::Button> m_BtnContinueGame;
    Tovin::Ref<Engine::Button> m_BtnGiveUp;
    Tovin::Ref<Tovin::SceneObject> m_TargetPrefab;
    Tovin::Ref<Engine::Image> m_Title;
    Tovin::Ref<Engine::Image> m_Sure; // the words on the buttons
    Tovin::Ref<Engine::Image> m_Cancel;
    Tovin::Ref<Engine::Text> m_GizmosText;

    std::vector<PausePanel_Target> m_GameStartTargetItems;
};

} // namespace Corvanta::Game
