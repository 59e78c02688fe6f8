#pragma once

#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/ui/popup_panel.h"

namespace Corvanta::Game {

// Not used by the game yet.
// Fills up the lives, for coins or for a video.
class FillUpLifePanel final : public PopupPanel {
public:
    template <class V> void Fields(V& v) {
        AbstractPanel::Fields(v);
        v("m_Back", m_Back);
        v("m_FillUp", m_FillUp);
        v("m_BtnAdAdd", m_BtnAdAdd);
        v("m_Title", m_Title);
        v("m_Hint1", m_Hint1);
        v("m_Hint2", m_Hint2);
        v("m_CoinFillLifeNum", m_CoinFillLifeNum);
        v("m_CoinSpeedText", m_CoinSpeedText);
        v("m_AdSpeedText", m_AdSpeedText);
        v("m_PlayAdText", m_PlayAdText);
        v("m_Time", m_Time);
        v("m_PlayAdCountText", m_PlayAdCountText);
    }

protected:
    void OnWake() override;
    void OnOpen() override;
    void OnPanelOpen(Tovin::Args args) override;

private:
    void OnBackCallBack();
    void OnFillUpCallBack();
    void OnAdBuyBtnClickCallBack();
    void PlayAdCallBack(bool clicked);
    void OnTimeRefresh(int key, Tovin::Args args);
    void UpdatePlayAdCountUI();

    Tovin::Ref<Engine::Button> m_Back;
    Tovin::Ref<Engine::Button> m_FillUp;
    Tovin::Ref<Engine::Button> m_BtnAdAdd;
    Tovin::Ref<Engine::Image> m_Title;
    Tovin::Ref<Engine::Text> m_Hint1;
    Tovin::Ref<Engine::Text> m_Hint2;
    Tovin::Ref<Engine::Text> m_CoinFillLifeNum;
    Tovin::Ref<Engine::Text> m_CoinSpeedText; // the price
    Tovin::Ref<Engine::Text> m_AdSpeedText;   // the lives for a video
    Tovin::Ref<Engine::Text> m_PlayAdText;
    Tovin::Ref<Engine::Text> m_Time; // until the next life comes by itself
    Tovin::Ref<Engine::Text> m_PlayAdCountText;

    // As they were when it opened.
    int m_DeltaLife = 0;
    int m_SpeedSum = 0;
};

} // namespace Corvanta::Game
