/*
 * Offers the missing lives for coins or for a video. OnPanelOpen works out the number of lives and
 * the price once, and both buttons use those values, so the player gets what the panel shows. Both
 * ways end in OnBackCallBack, which hides the panel.
 */
#include "game/ui/home/fill_up_life_panel.h"

#include "framework/core/platform/custom_extensions_services.h"
#include "framework/tables/sheets/td_language_table.h"
#include "game/data/game_data_mgr.h"
#include "game/helpers/string_helper.h"
#include "game/play/gameplay_mgr.h"
#include "game/ui/ui_mgr_extend.h"
#include "match3/play/event_id.h"

namespace Corvanta::Game {

using Tovin::Bind;
using Tovin::TDLanguageTable;
using Tovin::UIMgrExtend;

static const Engine::RegisterComponent<FillUpLifePanel> registeredFillUpLifePanel;

static constexpr int kPriceOfALife = 100;

void FillUpLifePanel::OnWake() {
    PopupPanel::OnWake();
    m_Back->onClick.Add(Bind<&FillUpLifePanel::OnBackCallBack>(this));
    m_FillUp->onClick.Add(Bind<&FillUpLifePanel::OnFillUpCallBack>(this));
    m_BtnAdAdd->onClick.Add(Bind<&FillUpLifePanel::OnAdBuyBtnClickCallBack>(this));
}

void FillUpLifePanel::OnOpen() {
    PopupPanel::OnOpen();
    // TimeUpdateMgr sends this every second, which keeps the countdown moving.
    RegisterEvent(EventID::OnTimeRefresh, Bind<&FillUpLifePanel::OnTimeRefresh>(this));
}

void FillUpLifePanel::OnPanelOpen(Tovin::Args args) {
    PopupPanel::OnPanelOpen(args);
    UIMgrExtend::ShowLanguageSprite(m_Title, "FillUpLifePanel_Title");
    m_Hint1->SetText(TDLanguageTable::Get("FillUpLifePanel_1"));
    m_Hint2->SetText(TDLanguageTable::Get("FillUpLifePanel_2"));

    const LifeInfoData& lives = GameDataMgr::S->GetLifeInfoData();
    // With a maximum of 5 and 2 left, 3 are missing and the price is 300 coins.
    m_DeltaLife = lives.MaxLife() - lives.GetLifeCount();
    m_SpeedSum = m_DeltaLife * kPriceOfALife;
    m_CoinSpeedText->SetText(std::to_string(m_SpeedSum));
    // Coins and video give the same number of lives, hence the same text.
    for (const auto& gain : {m_CoinFillLifeNum, m_AdSpeedText})
        gain->SetText(TDLanguageTable::GetFormat("FillUpLifePanel_3", m_DeltaLife));
    m_PlayAdText->SetText(TDLanguageTable::Get("PlayAd_1"));
    UpdatePlayAdCountUI();
    // Fills in the time at once instead of at the next tick. The arguments aren't used.
    OnTimeRefresh(0, {});
}

void FillUpLifePanel::UpdatePlayAdCountUI() {
    const int watched = GameDataMgr::S->GetPlayerInfoData().GetPlayAdCount();
    m_PlayAdCountText->SetText(TDLanguageTable::GetFormat("PlayAd_2", watched, GameplayMgr::kAdsADay));
}

void FillUpLifePanel::OnTimeRefresh(int, Tovin::Args) {
    const LifeInfoData& lives = GameDataMgr::S->GetLifeInfoData();
    // Without a life on its way there is no time to show, and the text is left alone.
    if (lives.isNeedRecover)
        m_Time->SetText(StringHelper::FormatTime(static_cast<int>(lives.recoverLifeTime)));
}

void FillUpLifePanel::OnFillUpCallBack() {
    // A second tap while the panel hides would charge the player again.
    if (IsLeaving()) return;
    PlayerInfoData& player = GameDataMgr::S->GetPlayerInfoData();
    // Checked before the coins, because a price of 0 would pass that check.
    if (m_DeltaLife == 0) return UIMgrExtend::ShowMessage("FloatMessage_6");
    if (player.GetCoinNum() < m_SpeedSum) return UIMgrExtend::ShowMessage("FloatMessage_1");
    UIMgrExtend::ShowMessage("FloatMessage_7");
    player.AddCoinNum(-m_SpeedSum);
    GameDataMgr::S->GetLifeInfoData().AddLife(m_DeltaLife);
    OnBackCallBack();
}

void FillUpLifePanel::OnAdBuyBtnClickCallBack() {
    if (IsLeaving()) return;
    // Despite its name, true here means that another video may be played.
    if (!GameplayMgr::S->IsPlayAdMaxCountOneDay()) return UIMgrExtend::ShowMessage("PlayAd_3");
    // Holds the number of lives by value and nothing of the panel, so it doesn't depend on the
    // panel still being there. Lives and the day's count are changed together and then saved.
    const auto pay = [lives = m_DeltaLife] {
        GameDataMgr::S->GetLifeInfoData().AddLife(lives);
        GameDataMgr::S->GetPlayerInfoData().AddPlayAdCount(1);
        GameDataMgr::S->Save();
    };
    Tovin::CustomExtensions::PlayAd("PlayAdAddLife", Bind<&FillUpLifePanel::PlayAdCallBack>(this), "Reward0",
                                    "MainReward", pay);
}

// Pays nothing, as that is left to the function handed to PlayAd; it only updates the display and
// closes, whatever the argument.
void FillUpLifePanel::PlayAdCallBack(bool) {
    UIMgrExtend::ShowMessage("PlayAd_4");
    UpdatePlayAdCountUI();
    OnBackCallBack();
}

void FillUpLifePanel::OnBackCallBack() {
    // Hiding starts once, even if several callbacks end up here.
    if (!IsLeaving()) HideWithBackdrop();
}

} // namespace Corvanta::Game
