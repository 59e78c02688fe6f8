/*
 * Wires the home screen's buttons and keeps its level label and music in step with the level
 * events. A tap on the level button goes out through the onClickBtnMainLevel signal, which the
 * panel itself answers while it is open, so other code can listen to the same tap. A won level
 * refreshes label, map and button picture; a started level pauses the music.
 */
#include "game/ui/home/main_game_panel.h"

#include "engine/scene/scene_object.h"
#include "framework/core/platform/services_above.h"
#include "framework/resources/audio/audio_mgr.h"
#include "framework/tables/sheets/td_levels_table.h"
#include "framework/ui/ui_mgr.h"
#include "game/play/gameplay_mgr.h"
#include "game/play/level_mgr_extend.h"
#include "game/ui/ui_mgr_extend.h"
#include "match3/play/event_id.h"

namespace Corvanta::Game {

using Tovin::AudioMgr;
using Tovin::Bind;
using Tovin::UIMgrExtend;

static const Engine::RegisterComponent<MainGamePanel> registeredMainGamePanel;

void MainGamePanel::OnWake() {
    AbstractPanel::OnWake();
    m_BtnMainLevel->onClick.Add(Bind<&MainGamePanel::OnClickBtnMainLevel>(this));
    m_BtnSetting->onClick.Add(Bind<&MainGamePanel::OnClickBtnSetting>(this));
}

void MainGamePanel::OnOpen() {
    // Added at each opening, not on wake, so OnClose has to take it off again.
    onClickBtnMainLevel.Add(Bind<&MainGamePanel::OnClickBtnMainLevelReal>(this));
    RegisterEvent(EventID::OnLevelSuccessed, Bind<&MainGamePanel::OnLevelSuccessedCallBack>(this));
    RegisterEvent(EventID::OnStartLevel, Bind<&MainGamePanel::HandleEvent>(this));
    RegisterEvent(EventID::OnEndLevel, Bind<&MainGamePanel::HandleEvent>(this));
    // Called by hand, so that label, map and picture are right before the first win.
    OnLevelSuccessedCallBack(0, {});
    AudioMgr::S->PlayBg(kMusic);
}

void MainGamePanel::OnClose() {
    // Works with a newly made Bind because it names the same method and object as the one added.
    onClickBtnMainLevel.Remove(Bind<&MainGamePanel::OnClickBtnMainLevelReal>(this));
}

void MainGamePanel::OnClickBtnMainLevel() { onClickBtnMainLevel(); }

void MainGamePanel::OnClickBtnMainLevelReal() {
    UIMgrExtend::S->OpenlevelStartPanel();
    Tovin::ServicesAbove::Analysis().CustomEventDic(
        "EnterLevel", {{"LevelID", std::to_string(LevelMgrExtend::S->GetLevelId())}});
}

void MainGamePanel::OnClickBtnSetting() { Tovin::UIMgr::S->OpenTopPanel(Tovin::UIID::SettingPanel); }

void MainGamePanel::OnLevelSuccessedCallBack(int, Tovin::Args) {
    m_TxtLevelNow->SetText("LEVEL " + Tovin::TDLevelsTable::NameOf(LevelMgrExtend::S->GetLevelId()));
    GameplayMgr::S->UpdateMapID();
    SetLanguage();
}

void MainGamePanel::SetLanguage() {
    UIMgrExtend::ShowLanguageSprite(m_BtnMainLevelBG, "MainGamePanel_Level");
}

void MainGamePanel::HandleEvent(int key, Tovin::Args) {
    const int music = AudioMgr::S->GetBGID();
    // Any key but OnStartLevel resumes; here that is OnEndLevel.
    if (key == static_cast<int>(EventID::OnStartLevel)) AudioMgr::S->Pause(music);
    else AudioMgr::S->Resume(music); // unheard while music is switched off, but there when it comes back
}

} // namespace Corvanta::Game
