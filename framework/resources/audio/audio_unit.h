#pragma once

#include <string>

#include "engine/audio/audio_source.h"
#include "framework/core/pools/object_pool.h"
#include "framework/resources/res_loader.h"

namespace Tovin {

// One sound of the AudioMgr: loads its clip, plays it and gives itself back at the end. Each new sound gets a
// new id. Its end comes on time, whether it can be heard or not.
class AudioUnit final : public Object, public ICacheAble, public ICacheType {
public:
    // Nothing where no more sounds may play at once.
    static Ref<AudioUnit> Allocate() { return ObjectPool<AudioUnit>::S->Allocate(); }
    // Nothing for a sound that is over.
    static Ref<AudioUnit> GetAudioUnitByID(int id);
    ~AudioUnit() override;
    // Those that still play, at the end of the game.
    static void DeleteAll();

    // Ends what it played and starts the sound as soon as it has loaded. The source is made on the owner,
    // silent unless enabled. Nothing happens for the name it already has.
    void SetAudio(SceneObject& owner, const std::string& name, bool loop, bool isEnable);
    // Once more, over what plays.
    void PlayShoot();
    void Pause();
    void Resume();
    // Ends it. The finish listener doesn't hear, the stop listener does.
    void Stop() { Release(); }
    void Release();

    void SetVolume(float volume);
    void SetPitch(float pitch);
    // Switching it on starts the clip from its beginning, unless it is paused.
    void SetEnable(bool isEnable);
    // Hears the id at the end of the clip, with a looping one each time.
    void SetOnFinishListener(Run<int> listener) { m_OnFinishListener = std::move(listener); }
    // Hears the id when the unit lets go of the sound, for whatever reason.
    void SetOnStopListener(Run<int> listener) { m_OnStopListener = std::move(listener); }

    int id() const { return m_ID; } // -1 while it has no sound
    const std::string& audioName() const { return m_Name; }
    Ref<Engine::AudioSource> audioSource() const { return m_Source; }
    int playCount() const { return m_PlayCount; }
    // Whether it goes back to the pool when released.
    bool usedCache() const { return m_UsedCache; }
    void SetUsedCache(bool usedCache) { m_UsedCache = usedCache; }

    void Recycle2Cache() override;
    void OnCacheReset() override { CleanResources(); }

private:
    void OnResLoadFinish(bool result, const Ref<IRes>& res);
    void PlayAudioClip();
    void PostFinishTimer();
    void CancelTimer();
    void OnSoundPlayFinish(int count);
    void OnResumeTimeTick(int count);
    void CleanResources();

    int m_ID = -1;
    Ref<ResLoader> m_Loader;
    Ref<Engine::AudioSource> m_Source;
    std::string m_Name;
    bool m_IsLoop = false;
    Ref<Engine::AudioClip> m_AudioClip;
    int m_TimeItemID = -1;
    bool m_UsedCache = true;
    Run<int> m_OnFinishListener;
    Run<int> m_OnStopListener;
    bool m_IsPause = false;
    float m_LeftDelayTime = -1; // of a paused sound, in seconds
    int m_PlayCount = 0;
};

} // namespace Tovin
