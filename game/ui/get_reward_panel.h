#pragma once

#include "engine/ui/button.h"
#include "engine/ui/image.h"
#include "game/ui/level/game_success_panel_reward_item.h"
#include "game/ui/popup_panel.h"

namespace Corvanta::Game {

// Not used by the game yet.
// Shows what the player has been given. Opened with a Run<> to call once it has closed, and the rewards as
// text, see RewardMgr.
class GetRewardPanel final : public PopupPanel {
public:
    template <class V> void Fields(V& v) {
        AbstractPanel::Fields(v);
        v("m_BtnConfirm", m_BtnConfirm);
        v("m_BtnHint1", m_BtnHint1);
        v("m_RewardParent", m_RewardParent);
        v("m_RewardPrefab", m_RewardPrefab);
        v("m_Title", m_Title);
        v("m_RewardHint", m_RewardHint);
        v("m_BackHint", m_BackHint);
    }

protected:
    void OnWake() override;
    void OnPanelOpen(Tovin::Args args) override;
    void OnClose() override;

private:
    void ConfirmCallBack();
    void ClearRewards();

    Tovin::Ref<Engine::Button> m_BtnConfirm;
    Tovin::Ref<Engine::Button> m_BtnHint1;
    Tovin::Ref<Tovin::SceneObject> m_RewardParent;
    Tovin::Ref<Tovin::SceneObject> m_RewardPrefab;
    Tovin::Ref<Engine::Image> m_Title;
    Tovin::Ref<Engine::Image> m_RewardHint;
    Tovin::Ref<Engine::Image> m_BackHint;

    std::vector<GameSuccessPanel_RewardItem> m_GameSuccessRewardItemList;
    Tovin::Run<> m_CallBack;
};

} // namespace Corvanta::Game
