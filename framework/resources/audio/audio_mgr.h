#pragma once

#include <map>
#include <string>

#include "framework/core/actors/mono_singleton.h"
#include "framework/resources/audio/audio_unit.h"

namespace Tovin {

// Plays the game's music and sounds by resource name. What plays is known by an id, which callers may use to
// pause, change or stop it. The player's two switches, for sound and for music, are remembered.
class AudioMgr : public TMonoSingleton<AudioMgr> {
public:
    static constexpr TMonoSingletonAttribute kPlace{"[Tools]/AudioMgr"};
    static constexpr const char* SOUND_STATE_RECORD_KEY = "sound_state_key_1087";
    static constexpr const char* MUSIC_STATE_RECORD_KEY = "music_state_key_1088";

    // One music at a time. Playing on goes the one that already plays, only its listener is replaced.
    int PlayBg(const std::string& name, bool loop = true, Run<int> onFinish = {}, int customEventID = -1);
    // -1 when it can't be played. The listener hears the id when the sound has ended by itself.
    int PlaySound(const std::string& name, bool loop = false, Run<int> onFinish = {}, int customEventID = -1);
    // For short sounds in quick succession: further ones of a name play over the first.
    int PlaySoundShoot(const std::string& name);
    // One of a name at a time: a second one isn't played and gives -1, or with `replace` ends the first.
    int PlaySoundSingleton(const std::string& name, bool replace = false);

    // All of these are false for an id that no sound has any more.
    bool Pause(int id);
    bool Resume(int id);
    bool Stop(int id);
    bool SetVolume(int id, float volume);
    bool SetPitch(int id, float pitch);
    bool SetOnFinishListener(int id, Run<int> listener);

    // -1 while there is no music.
    int GetBGID() const { return m_MainUnit->id(); }

    bool isSoundEnable() const { return m_IsSoundEnable; }
    void SetSoundEnable(bool isEnable);
    bool isMusicEnable() const { return m_IsMusicEnable; }
    void SetMusicEnable(bool isEnable);

    // How many sounds may play at once; -1 for any number.
    int maxPlaySoundCount() const { return m_MaxPlaySoundCount; }
    void SetMaxPlaySoundCount(int count);

    // Reads the switches. May be called again.
    void OnSingletonInit() override;

protected:
    void OnGone() override;

private:
    int PlaySingle(const std::string& name);
    void OnSingleAudioFinish(int id);

    int m_MaxCacheSoundCount = 5;
    int m_MaxPlaySoundCount = -1;
    Ref<AudioUnit> m_MainUnit;
    std::map<std::string, Ref<AudioUnit>, std::less<>> m_SingletonSoundMap;
    bool m_IsSoundEnable = true;
    bool m_IsMusicEnable = true;
};

} // namespace Tovin
