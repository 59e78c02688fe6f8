/*
 * Carries one sound from its name to its end. SetAudio gives it a new id and loads the clip, and
 * the loader's callback then plays it and sets a timer for its length. That timer, not the audio
 * source, decides when the sound is over. A unit is listed in a shared map as long as it has a
 * sound, so looking up an id tells whether that sound still exists. Every end goes through
 * CleanResources, and callbacks may cause one, so code after a callback checks the id first.
 */
#include "framework/resources/audio/audio_unit.h"

#include <algorithm>
#include <map>
#include <utility>

#include "engine/scene/scene_object.h"
#include "framework/core/log/log.h"
#include "framework/core/time/timer.h"

namespace Tovin {

using Engine::AudioClip;
using Engine::AudioSource;

namespace {

std::map<int, Ref<AudioUnit>> s_AudioUnitMap;
// Counted up before use, so the first id is 1 and -1 can stand for no sound.
int s_NextID = 0;

// Lets the sound fade away before its end counts.
constexpr float kFinishDelay = 0.2f;

} // namespace

Ref<AudioUnit> AudioUnit::GetAudioUnitByID(int id) {
    const auto found = s_AudioUnitMap.find(id);
    return found == s_AudioUnitMap.end() ? nullptr : found->second;
}

void AudioUnit::DeleteAll() {
    while (!s_AudioUnitMap.empty()) delete s_AudioUnitMap.begin()->second.Get();
}

AudioUnit::~AudioUnit() {
    // DeleteAll relies on this, as its loop ends only when the map is empty.
    s_AudioUnitMap.erase(m_ID);
    Engine::Destroy(m_Source);
}

void AudioUnit::SetAudio(SceneObject& owner, const std::string& name, bool loop, bool isEnable) {
    if (name.empty() || name == m_Name) return;
    if (!m_Source) {
        m_Source = owner.Add<AudioSource>();
        m_Source->SetEnabled(isEnable);
    }
    // Taken out first, so that CleanResources doesn't recycle it yet.
    const Ref<ResLoader> former = std::exchange(m_Loader, {});
    CleanResources();

    // After CleanResources, which would otherwise wipe the new id and name.
    const int id = m_ID = ++s_NextID;
    s_AudioUnitMap[id] = this;
    m_Name = name;
    m_IsLoop = loop;
    m_Loader = ResLoader::Allocate("AudioUnit");
    // Held locally, since the callback may run inside Add2Load and clear m_Loader.
    const Ref<ResLoader> loader = m_Loader;
    const bool isKnown = loader->Add2Load(name, Bind<&AudioUnit::OnResLoadFinish>(this));
    // Only now, so that a clip that both need stays loaded.
    if (former) former->Recycle2Cache();
    // The clip may have been there, been found no clip, and this unit have gone with it.
    if (!GetAudioUnitByID(id)) return;
    isKnown ? loader->LoadAsync() : Release();
}

void AudioUnit::OnResLoadFinish(bool result, const Ref<IRes>& res) {
    if (!result) return Release();
    m_AudioClip = res->asset().As<AudioClip>();
    if (!m_AudioClip) {
        Log::e("Asset Is Invalid AudioClip:" + m_Name);
        return Release();
    }
    PlayAudioClip();
}

void AudioUnit::PlayAudioClip() {
    if (!m_Source) return Release();
    m_Source->SetClip(m_AudioClip);
    m_Source->SetLooping(m_IsLoop);
    PostFinishTimer();
    // If it was paused while loading, Resume starts it later.
    if (!m_IsPause) m_Source->Play();
}

void AudioUnit::PostFinishTimer() {
    CancelTimer();
    // A clip of 1.5 seconds counts as over after 1.7.
    const float delay = m_AudioClip->Length() + kFinishDelay;
    if (m_IsPause) m_LeftDelayTime = delay; // it only plays once it goes on
    else
        m_TimeItemID =
            Timer::S->Post2Really(Bind<&AudioUnit::OnSoundPlayFinish>(this), delay, m_IsLoop ? -1 : 1);
}

void AudioUnit::CancelTimer() {
    if (m_TimeItemID > 0 && Timer::S) Timer::S->Cancel(m_TimeItemID);
    m_TimeItemID = -1;
}

void AudioUnit::OnSoundPlayFinish(int) {
    ++m_PlayCount;
    // Id and listener are copied, because the listener may stop this sound and so clear both
    // members while it runs.
    const int id = m_ID;
    const Run<int> listener = m_OnFinishListener;
    listener(id);
    // The listener may have stopped it or given it another sound.
    if (GetAudioUnitByID(id) && !m_IsLoop) Release();
}

void AudioUnit::PlayShoot() {
    if (!m_AudioClip) return;
    // The end is counted afresh from the latest shot: a clip of 1 second, shot again after 0.5,
    // ends at 1.7 instead of 1.2.
    PostFinishTimer();
    m_Source->PlayOneShot(m_AudioClip);
}

void AudioUnit::Pause() {
    if (m_IsPause) return;
    m_IsPause = true;
    // Stays at -1 when no timer runs, as during loading, and Resume then posts none.
    m_LeftDelayTime = -1;
    if (const TimeItem* timer = TimeItem::GetTimeItemByID(m_TimeItemID)) {
        // Due at 12.0 and paused at 10.5 leaves 1.5 seconds. An overdue timer gives 0, not a
        // negative number that would read as no timer.
        m_LeftDelayTime =
            static_cast<float>(std::max(0.0, timer->sortScore() - Timer::S->currentUnScaleTime()));
        CancelTimer();
    }
    if (m_Source) m_Source->Pause();
}

void AudioUnit::Resume() {
    if (!m_IsPause) return;
    m_IsPause = false;
    if (m_LeftDelayTime >= 0) {
        m_TimeItemID = Timer::S->Post2Really(Bind<&AudioUnit::OnResumeTimeTick>(this), m_LeftDelayTime);
    }
    if (!m_Source) return;
    m_Source->Resume();
    // It may have been paused before it began.
    if (!m_Source->IsPlaying()) m_Source->Play();
}

void AudioUnit::OnResumeTimeTick(int count) {
    const int id = m_ID;
    OnSoundPlayFinish(count);
    // The timer for the rest runs just once, so a looping sound needs its regular one again. A
    // sound that has ended, or was replaced by the listener, no longer has this id and is left
    // alone.
    if (GetAudioUnitByID(id)) PostFinishTimer();
}

void AudioUnit::SetVolume(float volume) {
    if (m_Source) m_Source->SetVolume(volume);
}

void AudioUnit::SetPitch(float pitch) {
    if (m_Source) m_Source->SetPitch(pitch);
}

void AudioUnit::SetEnable(bool isEnable) {
    if (!m_Source) return;
    m_Source->SetEnabled(isEnable);
    if (isEnable && !m_IsPause) m_Source->Play();
}

void AudioUnit::CleanResources() {
    // Taken out before the call, so it is heard once even if the listener releases the unit again.
    // The id and name must still be valid here, as AudioMgr looks the unit up by them.
    const Run<int> listener = std::exchange(m_OnStopListener, {});
    listener(m_ID);
    s_AudioUnitMap.erase(m_ID);
    m_ID = -1;
    m_LeftDelayTime = -1;
    m_PlayCount = 0;
    m_Name.clear();
    m_OnFinishListener = {};
    m_IsPause = false;
    CancelTimer();
    if (m_Source) {
        // Always without a clip, or switching sounds on would play it again.
        m_Source->Stop();
        m_Source->SetClip({});
        // The source is used again, so the next sound must not inherit volume or pitch.
        m_Source->SetVolume(1);
        m_Source->SetPitch(1);
    }
    m_AudioClip.Reset();
    if (const Ref<ResLoader> loader = std::exchange(m_Loader, {})) loader->Recycle2Cache();
}

void AudioUnit::Release() {
    CleanResources();
    // Last, as the unit belongs to the pool from here on.
    if (m_UsedCache) Recycle2Cache();
}

void AudioUnit::Recycle2Cache() { ObjectPool<AudioUnit>::S->Recycle(this); }

} // namespace Tovin
