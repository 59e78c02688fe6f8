/*
 * Lets the player switch music and sound, and shows version and privacy link. AudioMgr holds the
 * current state, from which toggles and pictures are set. A changed toggle goes the other way:
 * first to its pictures, then to AudioMgr, then to the stored settings.
 */
#include "game/ui/home/setting_panel.h"

#include "engine/backend/machine.h"
#include "engine/base/application.h"
#include "engine/scene/scene_object.h"
#include "engine/storage/settings.h"
#include "framework/resources/audio/audio_mgr.h"
#include "framework/tables/sheets/td_language_table.h"
#include "game/play/level_mgr_extend.h"
#include "game/ui/ui_mgr_extend.h"
#include "match3/play/event_id.h"

namespace Corvanta::Game {

using Tovin::AudioMgr;
using Tovin::Bind;
using Tovin::TDLanguageTable;

static const Engine::RegisterComponent<SettingPanel> registeredSettingPanel;

void SettingPanel::OnWake() {
    PopupPanel::OnWake();
    // Else the first tap on a switch that is off would turn it off.
    m_ToggleMusic->SetIsOn(AudioMgr::S->isMusicEnable());
    m_ToggleSound->SetIsOn(AudioMgr::S->isSoundEnable());
    // Listeners come after the first SetIsOn calls; the other way round, merely creating the panel
    // could run them and write the settings.
    m_ToggleMusic->onValueChanged.Add(Bind<&SettingPanel::OnMusicToggleCallBack>(this));
    m_ToggleSound->onValueChanged.Add(Bind<&SettingPanel::OnSoundToggleCallBack>(this));
    m_BtnClose->onClick.Add(Bind<&SettingPanel::OnCloseBtCallBack>(this));
    m_BtnPrivacy->onClick.Add(Bind<&SettingPanel::OnPrivacyBtCallBack>(this));
}

void SettingPanel::OnPanelOpen(Tovin::Args args) {
    SendEvent(EventID::OnSettingPanelOpen);
    PopupPanel::OnPanelOpen(args);
    SetLanguageText();
    // OnWake set the toggles before anything listened, so the on and off pictures still have to be
    // brought in line here.
    RefreshMusicToggle(AudioMgr::S->isMusicEnable());
    RefreshSoundToggle(AudioMgr::S->isSoundEnable());
}

void SettingPanel::SetLanguageText() {
    Tovin::UIMgrExtend::ShowLanguageSprite(m_ImgTitle, "SettingPanel_Title");
    m_TxtSound->SetText(TDLanguageTable::Get("SettingPanel_1"));
    m_TxtMusic->SetText(TDLanguageTable::Get("SettingPanel_2"));
    for (const auto& text : {m_TxtSound_Open, m_TxtMusic_Open})
        text->SetText(TDLanguageTable::Get("SettingPanel_3"));
    for (const auto& text : {m_TxtSound_Close, m_TxtMusic_Close})
        text->SetText(TDLanguageTable::Get("SettingPanel_4"));
    m_TxtPrivacy->SetText(TDLanguageTable::Get("SettingPanel_5"));
    m_TxtVersion->SetText(TDLanguageTable::Get("SettingPanel_6") + ":" + Engine::Application::Version());
}

// --- the switches ---

void SettingPanel::RefreshMusicToggle(bool isOn) {
    // One of the two pictures is active at a time, never both.
    m_ImgOnMusic->Node().SetActive(isOn);
    m_ImgOffMusic->Node().SetActive(!isOn);
}

void SettingPanel::RefreshSoundToggle(bool isOn) {
    m_ImgOnSound->Node().SetActive(isOn);
    m_ImgOffSound->Node().SetActive(!isOn);
}

// Also where other parts of the game look.
static void Remember(const char* key, bool isOn) {
    // Off is stored as -80, not 0. Whoever reads the key must not take every value other than 0
    // for on.
    constexpr int kOff = -80;
    Engine::Settings::SetInt(key, isOn ? 1 : kOff);
    // Saved with each change, not when the panel closes.
    Engine::Settings::Save();
}

void SettingPanel::OnMusicToggleCallBack(bool isOn) {
    RefreshMusicToggle(isOn);
    // During a level this only changes the switch: the home music stays paused, and MainGamePanel
    // resumes it at OnEndLevel.
    AudioMgr::S->SetMusicEnable(isOn);
    // It rests since the last level if it was off at the end of that.
    if (isOn && !LevelMgrExtend::S->IsPlayingMatch3()) AudioMgr::S->Resume(AudioMgr::S->GetBGID());
    Remember("Music", isOn);
}

void SettingPanel::OnSoundToggleCallBack(bool isOn) {
    RefreshSoundToggle(isOn);
    AudioMgr::S->SetSoundEnable(isOn);
    Remember("Sound", isOn);
}

// --- the rest ---

void SettingPanel::OnPrivacyBtCallBack() { Engine::Machine::OpenLink(m_URL); }

void SettingPanel::OnCloseBtCallBack() {
    // A second tap while the panel is already on its way out does nothing.
    if (!IsLeaving()) HideWithBackdrop();
}

} // namespace Corvanta::Game
