/*
 * Runs the music, sound and quit buttons that roll out of the settings button, and lets two cash
 * buttons take turns. InitSettings has to come first, since it hooks up the handlers and notes the
 * places the animations move between. ResetSettings brings back the folded state without an
 * animation, while clicks go through PlaySettingAnim. m_IsBtnClick says whether the menu is out
 * and has to keep step with what is shown.
 */
#include "engine/flow/tweens.h"
#include "engine/scene/scene_object.h"
#include "framework/core/time/timer.h"
#include "framework/resources/audio_mgr.h"
#include "framework/ui/ui_mgr.h"
#include "game/game_services.h"
#include "game/play/level_mgr_extend.h"
#include "game/ui/playing/playing_panel.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/play/event_id.h"
#include "match3/play/match3_level_mgr.h"
#include "match3/play/match3_target_mgr.h"

// The buttons that fold out of the level's screen: music, sound and the way out. And those for cash.
namespace Corvanta::Game {

using Engine::Tweens;
using Match3Engine::Match3EngineMgr;
using Tovin::AudioMgr;
using Tovin::Bind;

void PlayingPanel::InitSettings() {
    onValueChangedToggleMusicBg.Add(Bind<&PlayingPanel::OnMusicChanged>(this));
    onValueChangedToggleSoundBg.Add(Bind<&PlayingPanel::OnSoundChanged>(this));
    onClickBtnSetting.Add(Bind<&PlayingPanel::OnClickSetting>(this));
    onClickBtnQuit.Add(Bind<&PlayingPanel::OnClickQuit>(this));
    onClickBtnSettingBack.Add(Bind<&PlayingPanel::OnClickSettingBack>(this));
    // The buttons still lie in their open places here. Read again after the menu has folded, these
    // would be places close to the settings button, and nothing would roll out any more.
    m_MusicToPosition = m_ToggleMusicBg->Node().LocalPosition();
    m_SoundToPosition = m_ToggleSoundBg->Node().LocalPosition();
    m_BackBtnToPosition = m_BtnQuit->Node().LocalPosition();
    m_StartPosition = m_BtnSetting->Node().LocalPosition();
}

void PlayingPanel::ResetSettings() {
    m_ToggleMusicBg->SetIsOn(AudioMgr::S->isMusicEnable());
    m_ToggleSoundBg->SetIsOn(AudioMgr::S->isSoundEnable());
    // The handlers are called by hand as well, so that the on and off pictures agree with the
    // toggles even if SetIsOn reports no change. They write back the value just read.
    OnMusicChanged(m_ToggleMusicBg->IsOn());
    OnSoundChanged(m_ToggleSoundBg->IsOn());
    for (const Object& button : {Object(&m_ToggleMusicBg->Node()), Object(&m_ToggleSoundBg->Node()),
                                 Object(&m_BtnSettingBack->Node()), Object(&m_BtnQuit->Node())}) {
        Tweens::KillAll(button);
        button->SetActive(false);
    }
    Engine::Destroy(m_BlurBG);
    m_IsBtnClick = false;
}

void PlayingPanel::OnMusicChanged(bool isOn) {
    m_ImgMusicOn->Node().SetActive(isOn);
    m_ImgMusicOff->Node().SetActive(!isOn);
    AudioMgr::S->SetMusicEnable(isOn);
}

void PlayingPanel::OnSoundChanged(bool isOn) {
    m_ImgSoundOn->Node().SetActive(isOn);
    m_ImgSoundOff->Node().SetActive(!isOn);
    AudioMgr::S->SetSoundEnable(isOn);
}

void PlayingPanel::OnClickSetting() {
    const auto level = LevelMgrExtend::S->GetLevelmanager();
    // Once every target is finished, the menu can be neither opened nor closed this way.
    // OnClickSettingBack has no such check and still folds it.
    if (!level || !level->IsLevelPlaying() || Match3EngineMgr::S->Match3TargetMgr()->IsAllTargetFinished())
        return;
    m_IsBtnClick = !m_IsBtnClick;
    if (m_IsBtnClick) SendEvent(EventID::OnOpenPlayingPanelSetting);
    m_BtnSettingBack->Node().SetActive(m_IsBtnClick);
    PlaySettingAnim(m_IsBtnClick);
}

void PlayingPanel::OnClickSettingBack() {
    m_BtnSettingBack->Node().SetActive(false);
    m_IsBtnClick = false;
    PlaySettingAnim(false);
}

void PlayingPanel::PlaySettingAnim(bool isOpen) {
    Engine::Destroy(m_BlurBG);
    if (isOpen) m_BlurBG = Engine::Instantiate(m_BlurTemplate, m_BlurParent);
    MoveSettingButton(&m_ToggleMusicBg->Node(), m_MusicToPosition, 0.5f, isOpen);
    MoveSettingButton(&m_ToggleSoundBg->Node(), m_SoundToPosition, 0.4f, isOpen);
    MoveSettingButton(&m_BtnQuit->Node(), m_BackBtnToPosition, 0.3f, isOpen);
}

// It rolls out of the settings button, or back into it, and can be used once it lies still.
void PlayingPanel::MoveSettingButton(const Object& button, Engine::Vec3 openPosition, float seconds,
                                     bool isOpen) {
    const Tovin::Ref<Engine::Control> control = button->Get<Engine::Control>();
    control->SetInteractable(false);
    // Has to come before the new start is set: a closing roll that was overtaken would hide the
    // button at its end although the menu is open again.
    Tweens::KillAll(button);
    button->SetActive(true);
    button->SetLocalEuler({0, 0, 0});
    button->SetLocalPosition(isOpen ? m_StartPosition : openPosition);
    Tweens::LocalMove(button, isOpen ? openPosition : m_StartPosition, seconds);
    // The turn and not the move decides the end. On closing, the music button moves for 0.5 s but
    // turns for 0.4 s, so it is hidden 0.1 s before it would arrive.
    Tweens::Rotate(button, {0, 0, 360}, isOpen ? seconds : seconds - 0.1f).OnComplete([=] {
        if (isOpen) control->SetInteractable(true);
        else button->SetActive(false);
    });
}

// --- leaving ---

void PlayingPanel::OnClickQuit() {
    OnClickSetting();
    if (m_IsFirstMove) return Tovin::UIMgr::S->OpenTopPanel(Tovin::UIID::PausePanel);
    // This closes the panel. Its animation has to be left out: at its end it would close the next level's.
    LevelMgrExtend::S->GiveUp();
}

// --- cash ---

void PlayingPanel::OnIsControlChanged(int, Tovin::Args) {
    constexpr float kSeconds = 3;
    // Without this, each change of control would add another timer, and two of them would flip the
    // buttons twice in 3 seconds.
    Tovin::Timer::S->Cancel(m_CashTimer);
    m_CashTimer = 0;
    const bool isCashOutActive = GameServices::IsCashOutActive();
    if (isCashOutActive && GameServices::IsDiamondPaymentActive())
        m_CashTimer =
            Tovin::Timer::S->Post2Really(Bind<&PlayingPanel::SwitchCashButtons>(this), kSeconds, -1);
    else m_CashoutBtn->SetActive(isCashOutActive);
}

void PlayingPanel::SwitchCashButtons(int) {
    // The flag says whose turn it is: true shows cash out now and leaves the diamond button for
    // the next call.
    m_CashoutBtn->SetActive(m_Changeflag);
    m_DiamondBtn->SetActive(!m_Changeflag);
    m_Changeflag = !m_Changeflag;
}

} // namespace Corvanta::Game
