/*
 * Rolls the music, sound and quit controls out of the settings button and back into it, and passes
 * the two toggles on to the audio. Whether it is folded out is kept in m_IsBtnClick:
 * OnClickSetting sets it, FoldIn clears it, and both then call PlaySettingAnim, which sends each
 * control on its way through MoveSettingButton. The end points are read from the layout in
 * OnUIInit. OnParamUpdate returns to the folded state without an animation. A decided level and
 * the quit button go through FoldIn as well.
 */
#include "game/ui/playing/settings_fold_out.h"

#include <utility>

#include "engine/flow/tweens.h"
#include "engine/scene/scene_object.h"
#include "framework/resources/audio/audio_mgr.h"
#include "framework/ui/ui_mgr.h"
#include "game/play/level_mgr_extend.h"
#include "match3/board/match3_engine_mgr.h"
#include "match3/board/match3_event_id.h"
#include "match3/play/event_id.h"
#include "match3/play/match3_level_mgr.h"
#include "match3/play/targets/match3_target_mgr.h"

namespace Corvanta::Game {

using Engine::Tweens;
using Match3Engine::Match3EngineMgr;
using Match3Engine::Match3EventID;
using Tovin::AudioMgr;
using Tovin::Bind;

static const Engine::RegisterComponent<SettingsFoldOut> registeredSettingsFoldOut;

// --- opening and closing ---

void SettingsFoldOut::OnUIInit() {
    m_ToggleMusicBg->onValueChanged.Add(Bind<&SettingsFoldOut::OnMusicChanged>(this));
    m_ToggleSoundBg->onValueChanged.Add(Bind<&SettingsFoldOut::OnSoundChanged>(this));
    m_BtnSetting->onClick.Add(Bind<&SettingsFoldOut::OnClickSetting>(this));
    m_BtnSettingBack->onClick.Add(Bind<&SettingsFoldOut::FoldIn>(this));
    m_BtnQuit->onClick.Add(Bind<&SettingsFoldOut::OnClickQuit>(this));
    // The layout shows the controls unfolded, so these are the open places. They have to be read
    // before the first fold, which leaves the controls at m_StartPosition.
    m_MusicToPosition = m_ToggleMusicBg->Node().LocalPosition();
    m_SoundToPosition = m_ToggleSoundBg->Node().LocalPosition();
    m_BackBtnToPosition = m_BtnQuit->Node().LocalPosition();
    m_StartPosition = m_BtnSetting->Node().LocalPosition();
}

void SettingsFoldOut::OnOpen() {
    RegisterEvent(Match3EventID::OnFirstMove, Bind<&SettingsFoldOut::OnFirstMove>(this));
    for (const auto decided : {Match3EventID::OnLevelPrewin, Match3EventID::OnLevelFailed})
        RegisterEvent(decided, Bind<&SettingsFoldOut::OnLevelDecided>(this));
}

void SettingsFoldOut::OnParamUpdate() {
    m_ToggleMusicBg->SetIsOn(AudioMgr::S->isMusicEnable());
    m_ToggleSoundBg->SetIsOn(AudioMgr::S->isSoundEnable());
    // Called directly, so that the pictures match the stored setting whether or not SetIsOn
    // reported a change.
    OnMusicChanged(m_ToggleMusicBg->IsOn());
    OnSoundChanged(m_ToggleSoundBg->IsOn());
    for (const Object& button : {Object(&m_ToggleMusicBg->Node()), Object(&m_ToggleSoundBg->Node()),
                                 Object(&m_BtnSettingBack->Node()), Object(&m_BtnQuit->Node())}) {
        // A roll still under way would go on moving the control after this reset.
        Tweens::KillAll(button);
        button->SetActive(false);
    }
    Engine::Destroy(m_BlurBG);
    m_IsBtnClick = false;
}

void SettingsFoldOut::OnMusicChanged(bool isOn) {
    m_ImgMusicOn->Node().SetActive(isOn);
    m_ImgMusicOff->Node().SetActive(!isOn);
    AudioMgr::S->SetMusicEnable(isOn);
}

void SettingsFoldOut::OnSoundChanged(bool isOn) {
    m_ImgSoundOn->Node().SetActive(isOn);
    m_ImgSoundOff->Node().SetActive(!isOn);
    AudioMgr::S->SetSoundEnable(isOn);
}

// --- folding ---

void SettingsFoldOut::OnClickSetting() {
    // Comes before the checks below, so that a second tap folds it in whatever has become of the
    // level.
    if (m_IsBtnClick) return FoldIn();
    const auto level = LevelMgrExtend::S->GetLevelmanager();
    // With all targets reached it stays shut, even if the level still counts as playing.
    if (!level || Match3EngineMgr::S->Match3TargetMgr()->IsAllTargetFinished()) return;
    // No window leads out of a level that the bot has lost.
    const bool isLostByBot = level->IsLevelFailed() && level->IsAutoMode();
    if (!level->IsLevelPlaying() && !isLostByBot) return;
    m_IsBtnClick = true;
    SendEvent(EventID::OnOpenPlayingPanelSetting);
    PlaySettingAnim(true);
}

void SettingsFoldOut::FoldIn() {
    // Reads and clears the flag in one step, so a call while it is folded does nothing.
    // OnClickQuit and OnLevelDecided rely on that: otherwise the hidden controls would appear at
    // their open places and roll in.
    if (!std::exchange(m_IsBtnClick, false)) return;
    PlaySettingAnim(false);
}

void SettingsFoldOut::OnLevelDecided(int, Tovin::Args) { FoldIn(); }

void SettingsFoldOut::PlaySettingAnim(bool isOpen) {
    m_BtnSettingBack->Node().SetActive(isOpen);
    // The old copy goes first in both directions, so there is at most one; folding in makes no new
    // one.
    Engine::Destroy(m_BlurBG);
    if (isOpen) m_BlurBG = Engine::Instantiate(m_BlurTemplate, m_BlurParent);
    // All three start together, but arrive one after the other: quit after 0.3 seconds, sound
    // after 0.4, music after 0.5.
    MoveSettingButton(&m_ToggleMusicBg->Node(), m_MusicToPosition, 0.5f, isOpen);
    MoveSettingButton(&m_ToggleSoundBg->Node(), m_SoundToPosition, 0.4f, isOpen);
    MoveSettingButton(&m_BtnQuit->Node(), m_BackBtnToPosition, 0.3f, isOpen);
}

// It rolls out of the settings button, or back into it, and can be used once it lies still.
void SettingsFoldOut::MoveSettingButton(const Object& button, Engine::Vec3 openPosition, float seconds,
                                        bool isOpen) {
    const Tovin::Ref<Engine::Control> control = button->Get<Engine::Control>();
    control->SetInteractable(false);
    // A tap may turn the movement round halfway. The old tweens would then pull against the new
    // ones, and an old fold-in could still hide a control that is opening.
    Tweens::KillAll(button);
    button->SetActive(true);
    button->SetLocalEuler({0, 0, 0});
    button->SetLocalPosition(isOpen ? m_StartPosition : openPosition);
    Tweens::LocalMove(button, isOpen ? openPosition : m_StartPosition, seconds);
    // One full turn on the way. Folding in, the turn ends 0.1 seconds before the move, and its end
    // hides the control: quit moves for 0.3 seconds but is gone after 0.2. The lambda holds copies
    // of both references, so they outlast this call.
    Tweens::Rotate(button, {0, 0, 360}, isOpen ? seconds : seconds - 0.1f).OnComplete([=] {
        if (isOpen) control->SetInteractable(true);
        else button->SetActive(false);
    });
}

// --- leaving ---

void SettingsFoldOut::OnFirstMove(int, Tovin::Args) { m_IsFirstMove = true; }

void SettingsFoldOut::OnClickQuit() {
    FoldIn();
    // Once a move has been made, the pause panel opens and the level isn't given up here. Before
    // that it is given up at once.
    if (m_IsFirstMove) return Tovin::UIMgr::S->OpenTopPanel(Tovin::UIID::PausePanel);
    // This closes the panel. Its animation has to be left out: at its end it would close the next level's.
    LevelMgrExtend::S->GiveUp();
}

// The next opening starts again as a level without a move.
void SettingsFoldOut::OnClose() { m_IsFirstMove = false; }

} // namespace Corvanta::Game
