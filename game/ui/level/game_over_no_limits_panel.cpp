/*
 * Gives the player of a lost level the choice between buying moves, watching a video for them, and
 * giving up. Opening the window fills its texts and builds the row of targets; closing it destroys
 * that row. The coin path and the video path meet in GoOnPlaying, which revives the level, and
 * then hide the window. Giving up reports the level's end and goes on to the game over window. The
 * button handlers and the video's callback first ask IsLeaving, so once the window is on its way
 * out a second click or a late callback changes nothing.
 */
#include "game/ui/level/game_over_no_limits_panel.h"

#include "framework/core/events/event_system.h"
#include "framework/core/platform/custom_extensions_services.h"
#include "framework/core/platform/services_above.h"
#include "framework/tables/sheets/td_language_table.h"
#include "framework/ui/ui_mgr.h"
#include "game/data/game_data_mgr.h"
#include "game/play/gameplay_mgr.h"
#include "game/play/level_mgr_extend.h"
#include "game/ui/ui_mgr_extend.h"
#include "match3/board/match3_event_id.h"
#include "match3/destruction/match3_audio_mgr.h"
#include "match3/play/event_id.h"
#include "match3/play/match3_level_mgr.h"

namespace Corvanta::Game {

using Match3Engine::Match3AudioEnum;
using Match3Engine::Match3AudioMgr;
using Tovin::Bind;
using Tovin::TDLanguageTable;
using Tovin::UIID;
using Tovin::UIMgr;
using Tovin::UIMgrExtend;

static const Engine::RegisterComponent<GameOverNoLimitsPanel> registeredGameOverNoLimitsPanel;

static constexpr int kCoinPrice = 500;
// The two move counts serve both the labels in OnPanelOpen and the grants, so what the window
// promises and what it gives change together.
static constexpr int kMovesForCoins = 5;
static constexpr int kMovesForAd = 10;

static std::string CurrentLevel() { return std::to_string(LevelMgrExtend::S->GetLevelId()); }

void GameOverNoLimitsPanel::OnWake() {
    PopupPanel::OnWake();
    m_BtnCoinAdd->onClick.Add(Bind<&GameOverNoLimitsPanel::OnCoinBuyBtnClickCallBack>(this));
    m_BtnAdAdd->onClick.Add(Bind<&GameOverNoLimitsPanel::OnAdBuyBtnClickCallBack>(this));
    m_BtnGiveUp->onClick.Add(Bind<&GameOverNoLimitsPanel::OnGiveUpBtCallBack>(this));
}

void GameOverNoLimitsPanel::OnPanelOpen(Tovin::Args args) {
    Match3AudioMgr::S->PlaySound(Match3AudioEnum::Sound_Fail);
    UIMgrExtend::ShowLanguageSprite(m_TitleBG, "GameOverNoLimitsPanel_Title");
    m_GizmosText->SetText(TDLanguageTable::Get("PausePanel_1"));
    m_CoinAddMoveCountText->SetText(TDLanguageTable::GetFormat("PausePanel_2", kMovesForCoins));
    m_AdAddMoveCountText->SetText(TDLanguageTable::GetFormat("PausePanel_2", kMovesForAd));
    m_TxtBtnValue->SetText(std::to_string(kCoinPrice));
    PopupPanel::OnPanelOpen(args);
    SendEvent(EventID::OnOpenGameNoLimitPanel);
    UIMgr::S->OpenTopPanel(UIID::TopPartPanel);
    // A row left from an earlier opening goes first, because the assignment below would otherwise
    // drop the handles to its entries.
    PausePanel_Target::DestroyRow(m_GameStartTargetItems);
    m_GameStartTargetItems = PausePanel_Target::CreateRow(m_TargetPrefab, m_TransTargetRoot);
}

void GameOverNoLimitsPanel::OnClose() {
    PopupPanel::OnClose();
    // At home, where the player may be by now, it stays.
    if (LevelMgrExtend::S->IsPlayingMatch3()) UIMgr::S->ClosePanelAsUIID(UIID::TopPartPanel);
    // The row goes in either case; the check above decides only about the top panel.
    PausePanel_Target::DestroyRow(m_GameStartTargetItems);
}

// --- more moves ---

void GameOverNoLimitsPanel::OnCoinBuyBtnClickCallBack() {
    if (IsLeaving()) return;
    PlayerInfoData& player = GameDataMgr::S->GetPlayerInfoData();
    // Exactly 500 coins are enough, while 499 bring only the message, and the window stays open
    // for another choice.
    if (player.GetCoinNum() >= kCoinPrice) {
        Match3AudioMgr::S->PlaySound(Match3AudioEnum::Sound_BuyMoveCountSuccess);
        player.AddCoinNum(-kCoinPrice);
        GoOnPlaying(kMovesForCoins);
        HideWithBackdrop();
    } else {
        UIMgrExtend::ShowMessage("FloatMessage_1");
    }
    Tovin::ServicesAbove::Analysis().CustomEventDic("BuyHeart", {{"LevelID", CurrentLevel()}});
}

void GameOverNoLimitsPanel::OnAdBuyBtnClickCallBack() {
    if (IsLeaving()) return;
    // The video is asked for when this call returns true. On false the player gets a message, and
    // the window stays open.
    if (!GameplayMgr::S->IsPlayAdMaxCountOneDay()) return UIMgrExtend::ShowMessage("PlayAd_3");
    Tovin::CustomExtensions::PlayAd("PlayAdAddMove", Bind<&GameOverNoLimitsPanel::PlayAdCallBack>(this),
                                    "Reward0", "MainReward");
}

void GameOverNoLimitsPanel::PlayAdCallBack(bool) {
    // The player has decided otherwise meanwhile, and the level may be over.
    if (IsLeaving()) return;
    // Moves are granted and the video is counted only here, so one whose callback finds the window
    // leaving does neither.
    GoOnPlaying(kMovesForAd);
    UIMgrExtend::ShowMessage("PlayAd_4");
    GameDataMgr::S->GetPlayerInfoData().AddPlayAdCount(1);
    HideWithBackdrop();
}

void GameOverNoLimitsPanel::GoOnPlaying(int moves) {
    // The level is put back into play and given its moves before the event goes out, so whoever
    // redraws on the event finds both already changed.
    LevelMgrExtend::S->GetLevelmanager()->SetGameState(Match3Engine::LevelStateID::Playing);
    LevelMgrExtend::S->AddMoveCountFromBuy(moves);
    // Targets that changed since the level was lost have hidden their numbers.
    Tovin::EventSystem::S->Send(Match3Engine::Match3EventID::OnTargetCountChanged);
}

// --- the end ---

void GameOverNoLimitsPanel::OnGiveUpBtCallBack() {
    if (IsLeaving()) return;
    // The end is reported here with its reason, before the window goes and the next one opens.
    LevelMgrExtend::S->ReportLevelEnd("out_of_move");
    HideWithBackdrop();
    UIMgrExtend::S->OpenGameOverPanel();
}

} // namespace Corvanta::Game
