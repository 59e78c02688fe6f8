#pragma once

#include <vector>

#include "engine/audio/audio_clip.h"
#include "engine/scene/component.h"

namespace Engine {

// Plays a clip, and any number of others over it. How far it is follows from the clock, so that a sound ends
// in the same frame whether it is heard or not. While it is disabled it is silent; enabling it starts a
// looping clip anew, unless that was stopped or paused.
class AudioSource : public Component {
public:
    Ref<AudioClip> Clip() const { return m_Main.clip; }
    // Stops what plays.
    void SetClip(Ref<AudioClip> clip);
    bool IsLooping() const { return m_IsLooping; }
    void SetLooping(bool looping);
    float Volume() const { return m_Volume; }
    void SetVolume(float volume);
    float Pitch() const { return m_Pitch; }
    void SetPitch(float pitch);

    // From the beginning.
    void Play();
    // Once, beside everything else that this source plays.
    void PlayOneShot(Ref<AudioClip> clip, float volume = 1);
    void Pause();
    // Music goes on with the phrase in which it was paused.
    void Resume();
    void Stop();
    bool IsPlaying() const;

    template <class V> void Fields(V& v) {
        v("m_Clip", m_Main.clip);
        v("m_IsLooping", m_IsLooping);
        v("m_Volume", m_Volume);
        v("m_Pitch", m_Pitch);
    }

protected:
    void OnEnabled() override;
    void OnDisabled() override;

private:
    struct Sound {
        Ref<AudioClip> clip;
        float volume = 1;
        double from = 0;  // seconds into the clip
        double since = 0; // when it was there; it stands still while paused
        int voice = 0;
    };

    bool IsRunning(const Sound& sound) const;
    double Position(const Sound& sound) const;
    void Start(Sound& sound, double from);
    void Halt(Sound& sound);
    // Before something changes that the positions depend on.
    void FixPositions();
    void ChangeVoices();
    Mixer::Settings SettingsOf(const Sound& sound) const;

    Sound m_Main;
    std::vector<Sound> m_OneShots;
    bool m_IsMainStarted = false;
    bool m_IsPaused = false;
    bool m_WasStopped = false;
    float m_Volume = 1;
    float m_Pitch = 1;
    bool m_IsLooping = false;
    bool m_IsOn = false; // enabled and active
};

} // namespace Engine
