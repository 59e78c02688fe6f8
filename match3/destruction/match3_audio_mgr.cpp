/*
 * Plays the board's sounds through one audio source and the level's music through another, both on
 * the main camera's node. Clips are loaded asynchronously into one slot per sound, and a sound
 * whose clip isn't there yet is simply not played. The same slot remembers how recently and how
 * densely the sound was started, which limits its loudness and its repeats. Init must come before
 * any playing, and OnUpdate has to run each frame for delayed sounds and for changes of the music
 * setting to take effect.
 */
#include "match3/destruction/match3_audio_mgr.h"

#include <algorithm>

#include "engine/assets/assets.h"
#include "engine/base/clock.h"
#include "engine/render/camera.h"
#include "engine/scene/scene_object.h"
#include "framework/core/events/event_system.h"
#include "framework/resources/audio/audio_mgr.h"
#include "match3/board/elements/element_type.h"
#include "match3/board/enum_util.h"
#include "match3/play/autoplay/play_mode.h"
#include "match3/play/event_id.h"
#include "match3/play/game_shell.h"

using Corvanta::Game::EventID;
using Engine::AudioSource;
using Engine::Clock;
using Tovin::AudioMgr;
using Tovin::EventSystem;

namespace Match3Engine {

void Match3AudioMgr::Init() {
    SceneObject& ears = Engine::Camera::Main()->Node();
    m_AudioSource = ears.Add<AudioSource>();
    m_AudioSourceBG = ears.Add<AudioSource>();
    m_ItemAutoMatch3SoundIndex = 0;
    EventSystem::S->Register(EventID::OnStartLevelWhenLoadingFinished,
                             Bind<&Match3AudioMgr::OnStartLevelMethod>(this));
    EventSystem::S->Register(EventID::OnEndLevel, Bind<&Match3AudioMgr::OnEndtLevelMethod>(this));
    EventSystem::S->Register(EventID::OnMusiceEnableValueChanged,
                             Bind<&Match3AudioMgr::OnMusiceEnableValueChangedMethod>(this));
}

void Match3AudioMgr::Destroy() {
    // Takes back the three registrations made in Init, with the same event and method pairs.
    EventSystem::S->UnRegister(EventID::OnStartLevelWhenLoadingFinished,
                               Bind<&Match3AudioMgr::OnStartLevelMethod>(this));
    EventSystem::S->UnRegister(EventID::OnEndLevel, Bind<&Match3AudioMgr::OnEndtLevelMethod>(this));
    EventSystem::S->UnRegister(EventID::OnMusiceEnableValueChanged,
                               Bind<&Match3AudioMgr::OnMusiceEnableValueChangedMethod>(this));
}

void Match3AudioMgr::LoadObjects() {
    for (const Match3AudioEnum sound : EnumUtil::GetValues<Match3AudioEnum>()) AddToLoad(sound);
}

void Match3AudioMgr::AddToLoad(Match3AudioEnum sound) {
    // The enum value is the index into m_Sounds, so the array must reach up to the last sound. A
    // slot that has a clip or a running request is left alone.
    Sound& loaded = m_Sounds[static_cast<size_t>(sound)];
    if (!loaded.clip && !loaded.request)
        loaded.request = Engine::Assets::LoadAsync("Audio/" + Engine::EnumName(sound));
}

Ref<Engine::AudioClip> Match3AudioMgr::Sound::Clip() {
    // The finished request is moved out of the slot, so its result is taken over once. Until then
    // the clip returned is empty.
    if (request && request.IsDone()) clip = std::exchange(request, {}).Result().As<Engine::AudioClip>();
    return clip;
}

// --- playing ---

void Match3AudioMgr::PlaySound(Match3AudioEnum sound, float volume, bool isLoop) {
    // These checks come before Crowding, so a sound that isn't heard doesn't lower the loudness of
    // the next one.
    if (IsPlayingInstantly() || !AudioMgr::S->isSoundEnable()) return;
    Sound& played = m_Sounds[static_cast<size_t>(sound)];
    const Ref<Engine::AudioClip> clip = played.Clip();
    if (!clip || !m_AudioSource) return;
    // Looping is a setting of the shared source and not of the clip, so each call sets it anew.
    m_AudioSource->SetLooping(isLoop);
    m_AudioSource->PlayOneShot(clip, volume * Crowding(played));
}

// A row of ice that breaks at once is one loud crack, not nine on top of each other, and a volley is hardly
// louder than a shot. Each start takes half of the loudness that is left; what is missing comes back bit by
// bit.
float Match3AudioMgr::Crowding(Sound& sound) {
    constexpr double kRecovery = 0.6; // seconds from nothing to all
    const double now = Clock::UnscaledTime();
    // Time since the last start of this sound, as a share of the full recovery. The exchange
    // records the new start in the same step.
    const double rest = (now - std::exchange(sound.startedAt, now)) / kRecovery;
    // Three starts at the same moment get 1, 0.5 and 0.25 and leave 0.125. A start 0.15 s later
    // regains 0.25 and plays at 0.375. The cap keeps a long silence from going above full
    // loudness.
    const float share = std::min(sound.share + static_cast<float>(rest), 1.0f);
    sound.share = share / 2;
    return share;
}

void Match3AudioMgr::PlayMatch3BGSound(Match3AudioEnum sound, float volume, bool isLoop) {
    if (!m_AudioSourceBG) return;
    // Remembers the setting applied here, so that OnUpdate reacts only to later changes.
    m_WasMusicEnabled = AudioMgr::S->isMusicEnable();
    m_AudioSourceBG->SetEnabled(m_WasMusicEnabled);
    const Ref<Engine::AudioClip> clip = m_Sounds[static_cast<size_t>(sound)].Clip();
    if (!clip) return;
    m_AudioSourceBG->SetLooping(isLoop);
    m_AudioSourceBG->SetVolume(volume);
    m_AudioSourceBG->SetClip(clip);
    m_AudioSourceBG->Play();
}

void Match3AudioMgr::PlaySoundWithDelay(Match3AudioEnum sound, float delay) {
    // Only queued here. OnUpdate counts the delay down and plays the sound at its default volume.
    m_WaitToPlaySoundDataList.push_back({sound, delay});
}

void Match3AudioMgr::OnUpdate() {
    // Runs backwards so that erasing an entry doesn't shift those still to be visited. Sounds due
    // in the same frame therefore start with the one queued last.
    for (size_t i = m_WaitToPlaySoundDataList.size(); i-- > 0;) {
        SoundData& waiting = m_WaitToPlaySoundDataList[i];
        // With frames of 0.02 s, a delay of 0.05 goes to 0.03, 0.01 and -0.01, so the sound plays
        // in the third frame.
        waiting.delay -= Clock::FrameTime();
        if (waiting.delay > 0) continue;
        // Copied first, because the erase makes the reference to the entry invalid.
        const Match3AudioEnum sound = waiting.sound;
        m_WaitToPlaySoundDataList.erase(m_WaitToPlaySoundDataList.begin() + static_cast<std::ptrdiff_t>(i));
        PlaySound(sound);
    }
    // The switches on the game's panels change the setting without telling anybody.
    const bool isMusicEnabled = AudioMgr::S->isMusicEnable();
    // Stores the new setting and compares it with the old one, so the source is touched only when
    // the setting has changed.
    if (std::exchange(m_WasMusicEnabled, isMusicEnabled) != isMusicEnabled) SwitchMusic(isMusicEnabled);
}

// --- sounds for something ---

void Match3AudioMgr::PlayBonusCombineSound(ElementSubType subType) {
    switch (subType) {
        case ElementSubType::Item_HorizontalStriped:
        case ElementSubType::Item_VerticalStriped:
            return PlaySound(Match3AudioEnum::Sound_MergeHorizontalVerticalBomb);
        case ElementSubType::Item_SmallBomb:
            return PlaySound(Match3AudioEnum::Sound_MergeSmallBomb);
        case ElementSubType::Item_BigBomb:
            return PlaySound(Match3AudioEnum::Sound_MergeBigBomb);
        default:
            return;
    }
}

void Match3AudioMgr::PlayWithInterval(Match3AudioEnum sound) {
    constexpr double kInterval = 0.3;
    // Each sound has its own time, so a falling piece doesn't silence a line that flies to its
    // target. After a start at 10.0 s, a request at 10.2 s is dropped and one at 10.35 s plays.
    // The time is in real seconds, so a change of game speed doesn't alter the interval.
    double& busyUntil = m_Sounds[static_cast<size_t>(sound)].busyUntil;
    if (Clock::UnscaledTime() < busyUntil) return;
    busyUntil = Clock::UnscaledTime() + kInterval;
    PlaySound(sound);
}

void Match3AudioMgr::PlayItemFallSound() { PlayWithInterval(Match3AudioEnum::Sound_ItemFall); }
void Match3AudioMgr::PlayGatherUmbrellaPowerSoundWithInterval() {
    PlayWithInterval(Match3AudioEnum::Sound_GatherUmbrellaPower);
}
void Match3AudioMgr::PlayFlyToTargetSoundWithInterval() {
    PlayWithInterval(Match3AudioEnum::Sound_FlyToTarget);
}
void Match3AudioMgr::PlayChoiceSkillSoundWithInterval() {
    PlayWithInterval(Match3AudioEnum::Sound_SkillChoice);
}

void Match3AudioMgr::PlayItemAutoMatch3CycleSound() {
    constexpr int kRungs = 5;
    const int first = static_cast<int>(Match3AudioEnum::Sound_ItemAutoMatch3_1);
    // Needs the five sounds to follow one another in the enum, starting with
    // Sound_ItemAutoMatch3_1. The index runs from 0 to 4 and then starts over.
    PlaySound(static_cast<Match3AudioEnum>(first + m_ItemAutoMatch3SoundIndex));
    m_ItemAutoMatch3SoundIndex = (m_ItemAutoMatch3SoundIndex + 1) % kRungs;
}

// --- the level's music ---

void Match3AudioMgr::OnStartLevelMethod(int, Tovin::Args) {
    PlayMatch3BGSound(Match3AudioEnum::Sound_Match3Bg);
}

void Match3AudioMgr::OnEndtLevelMethod(int, Tovin::Args) {
    // Switches the source off but leaves its clip and volume. PlayMatch3BGSound sets the source up
    // again for the next level.
    if (m_AudioSourceBG) m_AudioSourceBG->SetEnabled(false);
}

void Match3AudioMgr::OnMusiceEnableValueChangedMethod(int, Tovin::Args args) {
    // The event must carry the new setting as a bool in its first argument.
    SwitchMusic(args.Get<bool>(0));
}

void Match3AudioMgr::SwitchMusic(bool isOn) {
    // Outside a level the change is ignored here, since PlayMatch3BGSound reads the setting when
    // the next one starts.
    if (GameShell::S->IsPlayingMatch3() && m_AudioSourceBG) m_AudioSourceBG->SetEnabled(isOn);
}

} // namespace Match3Engine
