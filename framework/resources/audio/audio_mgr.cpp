/*
 * Starts music and sounds and passes later changes on to the AudioUnit that has the given id.
 * Music has one lasting unit, while each sound takes one from the pool. Sounds that are kept
 * single by name are also listed in a map, which a unit's stop listener clears again. The two
 * switches are stored in the settings, and all audio sources sit on this object's node.
 */
#include "framework/resources/audio/audio_mgr.h"

#include <algorithm>

#include "engine/scene/scene_object.h"
#include "engine/storage/settings.h"

namespace Tovin {

using Engine::AudioSource;
using Engine::Settings;

void AudioMgr::OnSingletonInit() {
    // With nothing stored yet, the default of 1 means switched on.
    m_IsSoundEnable = Settings::GetInt(SOUND_STATE_RECORD_KEY, 1) > 0;
    m_IsMusicEnable = Settings::GetInt(MUSIC_STATE_RECORD_KEY, 1) > 0;
    ObjectPool<AudioUnit>::S->Init(m_MaxCacheSoundCount, 1);
    if (m_MainUnit) return;
    m_MainUnit = AudioUnit::Allocate();
    // Kept out of the pool, so that Release leaves the unit here for the next music.
    m_MainUnit->SetUsedCache(false);
}

void AudioMgr::OnGone() {
    // This takes the main unit as well while it has music. The next line is for when it has none.
    AudioUnit::DeleteAll();
    delete m_MainUnit.Get();
}

int AudioMgr::PlayBg(const std::string& name, bool loop, Run<int> onFinish, int) {
    m_MainUnit->SetAudio(Node(), name, loop, m_IsMusicEnable);
    // Only after SetAudio, which clears the listeners when it changes the sound.
    m_MainUnit->SetOnFinishListener(std::move(onFinish));
    return m_MainUnit->id();
}

int AudioMgr::PlaySound(const std::string& name, bool loop, Run<int> onFinish, int) {
    const Ref<AudioUnit> unit = name.empty() ? nullptr : AudioUnit::Allocate();
    if (!unit) return -1;
    unit->SetAudio(Node(), name, loop, m_IsSoundEnable);
    // SetAudio may already have released the unit, which leaves its id at -1 or the unit gone.
    if (!unit || unit->id() < 0) return -1; // there is no such sound
    unit->SetOnFinishListener(std::move(onFinish));
    return unit->id();
}

int AudioMgr::PlaySingle(const std::string& name) {
    const int id = PlaySound(name);
    if (const Ref<AudioUnit> unit = AudioUnit::GetAudioUnitByID(id)) {
        unit->SetOnStopListener(Bind<&AudioMgr::OnSingleAudioFinish>(this));
        m_SingletonSoundMap[name] = unit;
    }
    return id;
}

int AudioMgr::PlaySoundShoot(const std::string& name) {
    const auto found = m_SingletonSoundMap.find(name);
    if (found == m_SingletonSoundMap.end()) return PlaySingle(name);
    // While the clip is still loading this adds nothing, and the first sound simply starts when it
    // is ready.
    found->second->PlayShoot();
    return found->second->id();
}

int AudioMgr::PlaySoundSingleton(const std::string& name, bool replace) {
    if (const auto found = m_SingletonSoundMap.find(name); found != m_SingletonSoundMap.end()) {
        if (!replace) return -1;
        // A copy, because Release calls the stop listener, which erases the entry that `found`
        // points to.
        const Ref<AudioUnit> unit = found->second;
        unit->Release();
    }
    return PlaySingle(name);
}

void AudioMgr::OnSingleAudioFinish(int id) {
    // This works only because the unit calls its stop listener before it gives up its id and name.
    if (const Ref<AudioUnit> unit = AudioUnit::GetAudioUnitByID(id))
        m_SingletonSoundMap.erase(unit->audioName());
}

namespace {

template <class Change> bool ChangeUnit(int id, Change change) {
    const Ref<AudioUnit> unit = AudioUnit::GetAudioUnitByID(id);
    if (!unit) return false;
    change(*unit); // it may be gone then
    return true;
}

} // namespace

bool AudioMgr::Pause(int id) {
    return ChangeUnit(id, [](AudioUnit& unit) { unit.Pause(); });
}
bool AudioMgr::Resume(int id) {
    return ChangeUnit(id, [](AudioUnit& unit) { unit.Resume(); });
}
bool AudioMgr::Stop(int id) {
    return ChangeUnit(id, [](AudioUnit& unit) { unit.Stop(); });
}
bool AudioMgr::SetVolume(int id, float volume) {
    return ChangeUnit(id, [=](AudioUnit& unit) { unit.SetVolume(volume); });
}
bool AudioMgr::SetPitch(int id, float pitch) {
    return ChangeUnit(id, [=](AudioUnit& unit) { unit.SetPitch(pitch); });
}
bool AudioMgr::SetOnFinishListener(int id, Run<int> listener) {
    return ChangeUnit(id, [&](AudioUnit& unit) { unit.SetOnFinishListener(listener); });
}

void AudioMgr::SetSoundEnable(bool isEnable) {
    if (m_IsSoundEnable == isEnable) return;
    m_IsSoundEnable = isEnable;
    Settings::SetInt(SOUND_STATE_RECORD_KEY, isEnable);
    Settings::Save();
    for (const Ref<AudioSource>& source : Node().GetAll<AudioSource>()) {
        // Units keep their source between sounds, so idle ones are switched too. The music's
        // source follows its own switch.
        if (source != m_MainUnit->audioSource()) source->SetEnabled(isEnable);
    }
}

void AudioMgr::SetMusicEnable(bool isEnable) {
    if (m_IsMusicEnable == isEnable) return;
    m_IsMusicEnable = isEnable;
    Settings::SetInt(MUSIC_STATE_RECORD_KEY, isEnable);
    Settings::Save();
    m_MainUnit->SetEnable(isEnable);
}

void AudioMgr::SetMaxPlaySoundCount(int count) {
    if (m_MaxPlaySoundCount == count) return;
    m_MaxPlaySoundCount = count;
    // The cache only grows: from 5, a count of 8 makes it 8, and a later 3 leaves it at 8. With -1
    // it stays as it is.
    m_MaxCacheSoundCount = std::max(m_MaxCacheSoundCount, count);
    // What doesn't come back to the pool would still count as created.
    ObjectPool<AudioUnit>::S->SetMaxCacheCount(m_MaxCacheSoundCount);
    ObjectPool<AudioUnit>::S->SetMaxCreateCount(std::max(count, 0)); // there, 0 stands for any number
}

} // namespace Tovin
