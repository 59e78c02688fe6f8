/*
 * Runs the window in which the player starts the current level or turns back. Its buttons are
 * locked when it opens and released when it has fully appeared. In between, the shared preview,
 * the title in digits and the events for props that make their debut at this level are set going.
 */
#include "game/ui/level/level_start_panel.h"

#include "framework/tables/sheets/td_levels_table.h"
#include "game/play/level_mgr_extend.h"
#include "game/ui/ui_mgr_extend.h"
#include "match3/play/event_id.h"
#include "match3/play/skills/booster_debut.h"

namespace Corvanta::Game {

using Tovin::Bind;
using Tovin::UIMgrExtend;

static const Engine::RegisterComponent<LevelStartPanel> registeredLevelStartPanel;

void LevelStartPanel::OnWake() {
    LevelPreviewPanel::OnWake();
    m_BtnStart->onClick.Add(Bind<&LevelStartPanel::StartLevel>(this));
    m_BtnClose->onClick.Add(Bind<&LevelStartPanel::OnCloseCallBack>(this));
}

void LevelStartPanel::OnPanelOpen(Tovin::Args args) {
    // Clicks during the appearance would otherwise start the level or leave too early;
    // OnPanelShowComplete takes this back.
    SetInteractable(false);
    UIMgrExtend::ShowLanguageSprite(m_HintBG, "LevelStartPanel_Hint");
    UIMgrExtend::ShowLanguageSprite(m_StartBtNameBG, "LevelStartPanel_StartBtName");
    LevelPreviewPanel::OnPanelOpen(args);
    // Lives for this one statement, so the digit pictures are collected anew on each opening.
    LevelStartPanel_LevelTitleNum(m_LevelTitleNumObj, this)
        .Refresh(Tovin::TDLevelsTable::NameOf(LevelMgrExtend::S->GetLevelId()));
    ShowGuide();
}

void LevelStartPanel::OnPanelShowComplete() {
    LevelPreviewPanel::OnPanelShowComplete();
    SendEvent(EventID::OnShowStartLevelPanelCompleted);
    SetInteractable(true);
}

void LevelStartPanel::SetInteractable(bool isInteractable) {
    m_BtnStart->SetInteractable(isInteractable);
    m_BtnClose->SetInteractable(isInteractable);
}

void LevelStartPanel::ShowGuide() {
    using enum Match3Engine::BoosterDebut::Moment;
    // Sends one event for each debut at this level and moment, and none where there is no debut.
    // It runs after the preview has made its slots.
    for (const auto& debut : Match3Engine::DebutsAt(LevelMgrExtend::S->GetLevelId(), StartPanelOpens))
        SendEvent(debut.event);
}

} // namespace Corvanta::Game
