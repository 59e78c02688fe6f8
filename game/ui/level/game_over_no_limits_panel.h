/*
 * Declares the out-of-moves window, whose scene references are named in Fields and whose handlers
 * are private, as they are reached through callbacks bound inside the class. The target row is the
 * one member that is built at run time and not named there.
 */
#pragma once

#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/ui/level/pause_panel_target.h"
#include "game/ui/popup_panel.h"

namespace Corvanta::Game {

// The last move is made and something is still to collect: more moves for coins or for a video, or the end.
class GameOverNoLimitsPanel final : public PopupPanel {
public:
    // Hands the visitor each reference together with its name, those of AbstractPanel first. The
    // names are plain strings, so renaming a member does not rename its string.
    template <class V> void Fields(V& v) {
        AbstractPanel::Fields(v);
        v("m_TransTargetRoot", m_TransTargetRoot);
        v("m_TargetPrefab", m_TargetPrefab);
        v("m_BtnCoinAdd", m_BtnCoinAdd);
        v("m_BtnAdAdd", m_BtnAdAdd);
        v("m_BtnGiveUp", m_BtnGiveUp);
        v("m_TxtBtnValue", m_TxtBtnValue);
        v("m_GizmosText", m_GizmosText);
        v("m_CoinAddMoveCountText", m_CoinAddMoveCountText);
        v("m_AdAddMoveCountText", m_AdAddMoveCountText);
        v("m_TitleBG", m_TitleBG);
    }

protected:
    void OnWake() override;
    void OnPanelOpen(Tovin::Args args) override;
    void OnClose() override;

private:
    void OnCoinBuyBtnClickCallBack();
    void OnAdBuyBtnClickCallBack();
    void OnGiveUpBtCallBack();
    // May run when the window is already leaving, and then grants nothing.
    void PlayAdCallBack(bool clicked);
    // Shared by both ways to get moves; hiding the window is left to the caller.
    void GoOnPlaying(int moves);

    Tovin::Ref<Tovin::SceneObject> m_TransTargetRoot;
    Tovin::Ref<Tovin::SceneObject> m_TargetPrefab;
    Tovin::Ref<Engine::Button> m_BtnCoinAdd;
    Tovin::Ref<Engine::Button> m_BtnAdAdd;
    Tovin::Ref<Engine::Button> m_BtnGiveUp;
    Tovin::Ref<Engine::Text> m_TxtBtnValue;
    Tovin::Ref<Engine::Text> m_GizmosText;
    Tovin::Ref<Engine::Text> m_CoinAddMoveCountText;
    Tovin::Ref<Engine::Text> m_AdAddMoveCountText;
    Tovin::Ref<Engine::Image> m_TitleBG;

    // Made on opening and destroyed on closing.
    std::vector<PausePanel_Target> m_GameStartTargetItems;
};

} // namespace Corvanta::Game
