/*
 * Shows a list of rewards in a row and calls back once the panel has closed. Opening builds the
 * items from the arguments, either button closes the panel, and OnClose runs the callback.
 */
#include "game/ui/get_reward_panel.h"

#include "game/play/gameplay_mgr.h"
#include "game/rewards/reward_mgr.h"
#include "game/ui/row_of_children.h"
#include "game/ui/ui_mgr_extend.h"
#include "match3/destruction/match3_audio_mgr.h"

namespace Corvanta::Game {

using Tovin::UIMgrExtend;

static const Engine::RegisterComponent<GetRewardPanel> registeredGetRewardPanel;

void GetRewardPanel::OnWake() {
    PopupPanel::OnWake();
    for (const auto& button : {m_BtnConfirm, m_BtnHint1})
        button->onClick.Add(Tovin::Bind<&GetRewardPanel::ConfirmCallBack>(this));
}

void GetRewardPanel::OnPanelOpen(Tovin::Args args) {
    Match3Engine::Match3AudioMgr::S->PlaySound(Match3Engine::Match3AudioEnum::Sound_GetBonus);
    PopupPanel::OnPanelOpen(args);
    // Items stay after closing, so those of the last opening go here.
    ClearRewards();
    // Both arguments are needed; with fewer the row stays empty and no callback is set.
    if (args.Count() > 1) {
        m_CallBack = args.Get<Tovin::Run<>>(0);
        for (const RewardMgr::Reward& reward : RewardMgr::ReadList(args.Get<std::string>(1)))
            m_GameSuccessRewardItemList.emplace_back(m_RewardPrefab, m_RewardParent, *reward);
        // Laid out once all the items are there.
        PlaceInRow(m_RewardParent, 16);
    }
    UIMgrExtend::ShowLanguageSprite(m_Title, "GetRewardPanel_Title");
    UIMgrExtend::ShowLanguageSprite(m_RewardHint, "GameSuccessPanel_Hint2");
    UIMgrExtend::ShowLanguageSprite(m_BackHint, "GameSuccessPanel_Hint1");
}

void GetRewardPanel::ConfirmCallBack() {
    // A tap while the panel isn't open must not report the end of the guide step again.
    if (!hasOpen()) return;
    CloseSelfPanel();
    GameplayMgr::S->CheckGuideGetRewardEnd();
}

void GetRewardPanel::OnClose() {
    PopupPanel::OnClose();
    // Once, even if it opens this panel again.
    const Tovin::Run<> callback = std::exchange(m_CallBack, {});
    if (callback) callback();
}

void GetRewardPanel::ClearRewards() {
    // Destroyed first, as the list is the panel's only hold on them.
    for (GameSuccessPanel_RewardItem& reward : m_GameSuccessRewardItemList) reward.Destroy();
    m_GameSuccessRewardItemList.clear();
}

} // namespace Corvanta::Game
