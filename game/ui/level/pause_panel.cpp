#include "game/ui/level/pause_panel.h"

#include "framework/tables/sheets/td_language_table.h"
#include "game/data/game_data_mgr.h"
#include "game/play/level_mgr_extend.h"
#include "game/ui/ui_mgr_extend.h"
#include "match3/destruction/match3_audio_mgr.h"
#include "match3/play/event_id.h"

namespace Corvanta::Game {

using Tovin::Bind;
using Tovin::UIMgrExtend;

static const Engine::RegisterComponent<PausePanel> registeredPausePanel;

void PausePanel::OnWake() {
    PopupPanel::OnWake();
    m_BtnContinueGame->onClick.Add(Bind<&PausePanel::OnContinueCallBack>(this));
    m_BtnGiveUp->onClick.Add(Bind<&PausePanel::OnGiveUpCallBack>(this));
}

void PausePanel::OnPanelOpen(Tovin::Args args) {
    PopupPanel::OnPanelOpen(args);
    Match3Engine::Match3AudioMgr::S->PlaySound(Match3Engine::Match3AudioEnum::Sound_AutoExit);
    UIMgrExtend::ShowLanguageSprite(m_Title, "PausePanel_Title");
    UIMgrExtend::ShowLanguageSprite(m_Sure, "PausePanel_ResumeName");
    UIMgrExtend::ShowLanguageSprite(m_Cancel, "PausePanel_GiveUpName");
    m_GizmosText->SetText(Tovin::TDLanguageTable::Get("PausePanel_1"));
    SendEvent(EventID::OnOpenPausePanel);
    PausePanel_Target::DestroyRow(m_GameStartTargetItems);
    m_GameStartTargetItems = PausePanel_Target::CreateRow(m_TargetPrefab, m_TransTargetRoot);
}

void PausePanel::OnClose() {
    PopupPanel::OnClose();
    PausePanel_Target::DestroyRow(m_GameStartTargetItems);
}

void PausePanel::OnContinueCallBack() {
    if (!IsLeaving()) HideWithBackdrop();
}

void PausePanel::OnGiveUpCallBack() {
    if (IsLeaving()) return;
    const bool isLost = LevelMgrExtend::S->GiveUp();
    HideWithBackdrop();
    if (isLost) GameDataMgr::S->GetLifeInfoData().AddLife(-1);
}

} // namespace Corvanta::Game
