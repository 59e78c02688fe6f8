#pragma once

#include <array>
#include <vector>

#include "engine/assets/asset_request.h"
#include "engine/audio/audio_source.h"
#include "framework/core/actors/singleton.h"
#include "framework/core/args.h"
#include "match3/board/i_match3_mgr.h"
#include "match3/destruction/match3_audio_enum.h"
#include "match3/types.h"

namespace Match3Engine {

enum class ElementSubType;

// The sounds of the board and of the level's screens, and the level's music. Lives for the whole run.
class Match3AudioMgr final : public Engine::Object,
                             public Tovin::TSingleton<Match3AudioMgr>,
                             public IMatch3Mgr {
public:
    void Init() override;
    // Loads all clips.
    void LoadObjects();
    // Once, however often it is asked.
    void AddToLoad(Match3AudioEnum sound);
    void OnUpdate() override;
    void Destroy() override;

    // Over whatever else plays. Silent when the player wants no sounds, and in a level that plays itself at
    // once.
    void PlaySound(Match3AudioEnum sound, float volume = 1, bool isLoop = false);
    // After so many seconds of game time.
    void PlaySoundWithDelay(Match3AudioEnum sound, float delay);
    void PlayMatch3BGSound(Match3AudioEnum sound, float volume = 1, bool isLoop = true);

    // The sound of a new bonus piece; other kinds have none.
    void PlayBonusCombineSound(ElementSubType subType);
    // These may be asked for many times at once, and sound at most every 0.3 s of real time.
    void PlayItemFallSound();
    void PlayGatherUmbrellaPowerSoundWithInterval();
    void PlayFlyToTargetSoundWithInterval();
    void PlayChoiceSkillSoundWithInterval();
    // The next of five rising sounds, for matches that come about by themselves.
    void PlayItemAutoMatch3CycleSound();

private:
    struct Sound {
        Engine::AssetRequest request; // until it is loaded
        Ref<Engine::AudioClip> clip;
        Ref<Engine::AudioClip> Clip();
        // Real times. What starts together shares the loudness of one and a bit.
        double startedAt = 0;
        float share = 1;      // what was left then for the next one
        double busyUntil = 0; // for those with an interval
    };
    struct SoundData {
        Match3AudioEnum sound;
        float delay;
    };

    static float Crowding(Sound& sound);
    void PlayWithInterval(Match3AudioEnum sound);
    void OnStartLevelMethod(int key, Tovin::Args args);
    void OnEndtLevelMethod(int key, Tovin::Args args);
    void OnMusiceEnableValueChangedMethod(int key, Tovin::Args args);
    void SwitchMusic(bool isOn); // only in a level

    Ref<Engine::AudioSource> m_AudioSource, m_AudioSourceBG;
    std::array<Sound, static_cast<size_t>(Match3AudioEnum::Sound_ChangeCloth) + 1> m_Sounds;
    std::vector<SoundData> m_WaitToPlaySoundDataList;
    int m_ItemAutoMatch3SoundIndex = 1;
    bool m_WasMusicEnabled = true;
};

} // namespace Match3Engine
