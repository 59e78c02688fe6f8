/*
 * Works out how far a sound is from the clock instead of asking the mixer, whose voices only make
 * it heard. A sound with a voice is at `from` plus the time since `since` times the pitch; without
 * one, or while paused, it stands at `from`. Start asks for a voice if any of the sound is left,
 * and Halt gives it up but keeps the position. A change of pitch or looping needs FixPositions
 * before it and ChangeVoices after.
 */
#include "engine/audio/audio_source.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "engine/base/clock.h"
#include "engine/scene/component_class.h"

namespace Engine {

static const RegisterComponent<AudioSource> registeredAudioSource;

void AudioSource::SetClip(Ref<AudioClip> clip) {
    // Must come before the new clip is set, as the position of a looping sound wraps at the length
    // of the old one.
    Halt(m_Main);
    m_Main.clip = clip;
    m_IsMainStarted = m_WasStopped = false;
}

void AudioSource::SetLooping(bool looping) {
    // A looping clip of 10 s that has run for 25 s is stored as 5 here. Were the flag cleared
    // first, it would stand at 25 and count as ended.
    FixPositions();
    m_IsLooping = looping;
    ChangeVoices();
}

void AudioSource::SetVolume(float volume) {
    m_Volume = volume;
    ChangeVoices();
}

void AudioSource::SetPitch(float pitch) {
    FixPositions();
    m_Pitch = std::max(pitch, 0.01f);
    ChangeVoices();
}

void AudioSource::Play() {
    m_WasStopped = m_IsPaused = false;
    if (!m_IsOn || !m_Main.clip) return;
    Halt(m_Main);
    m_IsMainStarted = true;
    Start(m_Main, 0);
}

void AudioSource::PlayOneShot(Ref<AudioClip> clip, float volume) {
    if (!m_IsOn || !clip) return;
    std::erase_if(m_OneShots, [this](const Sound& sound) { return !IsRunning(sound); });
    m_OneShots.push_back({clip, volume});
    // A paused source begins it when it resumes.
    if (!m_IsPaused) Start(m_OneShots.back(), 0);
}

void AudioSource::Pause() {
    if (m_IsPaused) return;
    // Before m_IsPaused is set, because from then on Position returns the stored `from`, and the
    // time played since would be lost.
    Halt(m_Main);
    for (Sound& sound : m_OneShots) Halt(sound);
    m_IsPaused = true;
}

void AudioSource::Resume() {
    if (!std::exchange(m_IsPaused, false) || !m_IsOn) return;
    if (m_IsMainStarted && m_Main.clip) Start(m_Main, m_Main.clip->PhraseBefore(m_Main.from));
    for (Sound& sound : m_OneShots) Start(sound, sound.from);
}

void AudioSource::Stop() {
    Halt(m_Main);
    for (Sound& sound : m_OneShots) Halt(sound);
    m_OneShots.clear();
    m_IsMainStarted = m_IsPaused = false;
    m_WasStopped = true;
}

bool AudioSource::IsPlaying() const {
    if (m_IsPaused || !m_IsOn) return false;
    if (m_IsMainStarted && IsRunning(m_Main)) return true;
    return std::any_of(m_OneShots.begin(), m_OneShots.end(), [this](const Sound& s) { return IsRunning(s); });
}

void AudioSource::OnEnabled() {
    m_IsOn = true;
    if (m_IsLooping && !m_WasStopped && !m_IsPaused) Play();
}

void AudioSource::OnDisabled() {
    Halt(m_Main);
    for (Sound& sound : m_OneShots) Halt(sound);
    m_IsOn = false;
    // What was paused can still be resumed.
    if (m_IsPaused) return;
    m_OneShots.clear();
    m_IsMainStarted = false;
}

bool AudioSource::IsRunning(const Sound& sound) const {
    if (!sound.clip) return false;
    return (&sound == &m_Main && m_IsLooping) || Position(sound) < sound.clip->Length();
}

double AudioSource::Position(const Sound& sound) const {
    if (m_IsPaused || sound.voice == 0) return sound.from;
    // From 3 s at pitch 2, it is at 11 s after 4 s; a looping clip of 8 s is then at 3.
    const double position = sound.from + (Clock::UnscaledTime() - sound.since) * m_Pitch;
    const bool isLooping = &sound == &m_Main && m_IsLooping && sound.clip;
    return isLooping ? std::fmod(position, sound.clip->Length()) : position;
}

void AudioSource::Start(Sound& sound, double from) {
    sound.from = from;
    sound.since = Clock::UnscaledTime();
    // A one-shot that ended before the pause stands past its length, so Resume gives it no voice.
    if (IsRunning(sound)) sound.voice = sound.clip->Play(SettingsOf(sound), from);
}

void AudioSource::Halt(Sound& sound) {
    sound.from = Position(sound);
    Mixer::Stop(std::exchange(sound.voice, 0));
}

void AudioSource::FixPositions() {
    const auto fix = [this](Sound& sound) {
        sound.from = Position(sound);
        sound.since = Clock::UnscaledTime();
    };
    fix(m_Main);
    for (Sound& sound : m_OneShots) fix(sound);
}

void AudioSource::ChangeVoices() {
    Mixer::Change(m_Main.voice, SettingsOf(m_Main));
    for (const Sound& sound : m_OneShots) Mixer::Change(sound.voice, SettingsOf(sound));
}

Mixer::Settings AudioSource::SettingsOf(const Sound& sound) const {
    return {m_Volume * sound.volume, m_Pitch, &sound == &m_Main && m_IsLooping};
}

} // namespace Engine
