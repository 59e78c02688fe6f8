/*
 * Plays the board's sounds through the mixer and judges them by the samples that come out. The
 * fixture puts a camera with an audio source into the scene, sets up the manager and gives it a
 * frame for loading. A test then plays something, lets frames go by with Pass and takes a slice of
 * the output with Listen, which also cuts off what still plays, so that one measurement does not
 * leak into the next. The tests call for the mixing themselves, apart from the frames that move
 * the game clock.
 */
#include "match3/destruction/match3_audio_mgr.h"
#include "engine/scene/scene_object.h"

#include "engine/assets/assets.h"
#include "engine/audio/mixer.h"
#include "engine/render/camera.h"
#include "framework/core/events/event_system.h"
#include "framework/resources/audio/audio_mgr.h"
#include "match3/board/elements/element_type.h"
#include "match3/board/enum_util.h"
#include "match3/play/event_id.h"
#include "tests/support/framework_test.h"

using namespace Match3Engine;
using Corvanta::Game::EventID;
using Engine::Mixer;
using Tovin::EventSystem;

namespace {

// Hears what the player hears.
class BoardSounds : public FrameworkTest {
protected:
    BoardSounds() {
        const auto camera = SceneObject::Create("Main Camera");
        camera->Add<Engine::Camera>();
        player = camera->Add<Engine::AudioSource>();
        Mixer::SetHeard(true);
        audio.Init();
        audio.LoadObjects();
        Step(); // in which they are read
    }
    ~BoardSounds() override { Mixer::SetHeard(false); }

    // The next moment of sound. Silences what still plays.
    static std::vector<int16_t> Listen() {
        // The buffer holds both channels, so kRate / 5 samples are a tenth of a second.
        std::vector<int16_t> moment(Mixer::kRate / 5);
        Mixer::Mix(moment);
        // Going unheard for a moment is what drops the running sounds; without it the next call
        // would hear their tails.
        Mixer::SetHeard(false);
        Mixer::SetHeard(true);
        return moment;
    }
    static int Loudest() {
        int loudest = 0;
        for (const int16_t sample : Listen()) loudest = std::max(loudest, std::abs(int{sample}));
        return loudest;
    }
    // What comes out when these start so many seconds apart: the power of its loudest half second.
    double Power(const std::vector<Match3AudioEnum>& sounds, double apart) {
        // Two seconds in both channels, which the sounds must fit into: nine of them 0.1 s apart
        // fill 0.9 s, and the rest is mixed after the loop.
        std::vector<int16_t> heard(static_cast<size_t>(2 * Mixer::kRate * 2));
        size_t at = 0;
        const auto listen = [&](size_t samples) {
            Mixer::Mix(std::span(heard).subspan(at, samples));
            at += samples;
        };
        // Time for the manager to get over what an earlier call played, or two results could not
        // be compared.
        Pass(5);
        for (const Match3AudioEnum sound : sounds) {
            audio.PlaySound(sound);
            Pass(apart);
            // Mixes as much as the frames above took, so that clock and sound keep step. With 0
            // neither moves.
            listen(2 * static_cast<size_t>(apart * Mixer::kRate));
        }
        listen(heard.size() - at);
        Listen();
        double sum = 0, loudest = 0;
        // A running sum over the last kRate samples: each step adds the newest square and takes
        // off the one that leaves the window, so a single pass finds the loudest stretch.
        for (size_t i = 0; i < heard.size(); ++i) {
            sum += heard[i] * heard[i];
            if (i >= Mixer::kRate) sum -= heard[i - Mixer::kRate] * heard[i - Mixer::kRate];
            loudest = std::max(loudest, sum);
        }
        return loudest;
    }
    // Compares sample by sample: takes what sounds now, then plays the named clip alone and takes
    // as much of that. Call it right after the sound has started, for both have to be heard from
    // their beginning.
    bool Hears(const std::string& clip) {
        const std::vector<int16_t> heard = Listen();
        player->PlayOneShot(Engine::Assets::Load<Engine::AudioClip>("Audio/" + clip));
        return heard == Listen();
    }
    // Frames as GameplayMgr updates them.
    void Pass(double seconds) {
        // Rounded to whole frames at 60 a second: 0.25 s gives 15 of them, 0.05 s gives 3.
        for (int i = 0; i < static_cast<int>(seconds * 60 + 0.5); ++i) {
            Step();
            audio.OnUpdate();
        }
    }

    Match3AudioMgr& audio = *Match3AudioMgr::S;
    Ref<Engine::AudioSource> player;
};

} // namespace

TEST_F(BoardSounds, AreAllThere) {
    const auto sounds = EnumUtil::GetValues<Match3AudioEnum>();
    EXPECT_EQ(sounds.size(), 57u);
    for (const Match3AudioEnum sound : sounds)
        EXPECT_TRUE(Engine::Assets::Load<Engine::AudioClip>("Audio/" + Engine::EnumName(sound)));
}

TEST_F(BoardSounds, ClimbALadderInACascade) {
    // After the fifth rung it begins again at the first.
    for (const int rung : {1, 2, 3, 4, 5, 1}) {
        audio.PlayItemAutoMatch3CycleSound();
        EXPECT_TRUE(Hears("Sound_ItemAutoMatch3_" + std::to_string(rung))) << rung;
        Step(10);
    }
}

TEST_F(BoardSounds, TellWhichBonusPieceWasMade) {
    audio.PlayBonusCombineSound(ElementSubType::Item_VerticalStriped);
    EXPECT_TRUE(Hears("Sound_MergeHorizontalVerticalBomb"));
    audio.PlayBonusCombineSound(ElementSubType::Item_BigBomb);
    EXPECT_TRUE(Hears("Sound_MergeBigBomb"));
    audio.PlayBonusCombineSound(ElementSubType::Item_Umbrella);
    // An umbrella has to stay silent here rather than borrow another piece's sound.
    EXPECT_EQ(Loudest(), 0);
}

TEST_F(BoardSounds, DontPileUp) {
    audio.PlaySound(Match3AudioEnum::Sound_IceDestroy);
    const int one = Loudest();
    ASSERT_GT(one, 0);
    Pass(0.1);
    for (int i = 0; i < 9; ++i) audio.PlaySound(Match3AudioEnum::Sound_IceDestroy);
    // Nine at the same moment may at most double the peak of one; the 2 leaves room for rounding.
    EXPECT_LE(Loudest(), 2 * one + 2);

    // Those that come in streams have a pause of 0.3 s.
    const double times[] = {0, 0.1, 0.4};
    // 0.1 s after the first still falls into the pause, 0.4 s lies beyond it.
    const bool isHeard[] = {true, false, true};
    for (int i = 0; i < 3; ++i) {
        if (i) Pass(times[i] - times[i - 1]);
        audio.PlayFlyToTargetSoundWithInterval();
        EXPECT_EQ(Loudest() > 0, isHeard[i]) << times[i];
    }
}

TEST_F(BoardSounds, TakeAVolleyForACrowdAndRecoverBitByBit) {
    const auto hit = Match3AudioEnum::Sound_MonkeyMissileDestroyTarget;
    const double one = Power({hit}, 0.1);
    EXPECT_LT(Power(std::vector(9, hit), 0.1), 2 * one);

    // Shots at an even pace sound evenly, and soon one is as loud as ever.
    Pass(2);
    std::vector<int> shots;
    for (int i = 0; i < 20; ++i) {
        audio.PlaySound(hit);
        shots.push_back(Loudest());
        Pass(0.05);
    }
    // No shot may drop to half of the one before, and the last two have to be within 5 percent of
    // each other. Two quiet seconds then bring back the first loudness to within 1 percent.
    for (size_t i = 1; i < shots.size(); ++i) EXPECT_GT(shots[i], shots[i - 1] * 0.5) << i;
    EXPECT_NEAR(shots[19], shots[18], shots[18] * 0.05);
    Pass(2);
    audio.PlaySound(hit);
    EXPECT_NEAR(Loudest(), shots[0], shots[0] * 0.01);
}

TEST_F(BoardSounds, AreLouderTheMoreGoesOff) {
    using enum Match3AudioEnum;
    // The bar starts at the louder of two lesser sounds and rises with each explosion, so the list
    // has to stay in order of strength.
    double last = std::max(Power({Sound_IceDestroy}, 0), Power({Sound_MergeBigBomb}, 0));
    for (const auto sound : {Sound_ExplosionSmall, Sound_ExplosionBig, Sound_ExplosionIntermidate,
                             Sound_ExplosionSuper, Sound_ExplosionLegendary, Sound_ExplosionClearAll}) {
        const double power = Power({sound}, 0);
        EXPECT_GT(power, last) << Engine::EnumName(sound);
        last = power;
    }
}

TEST_F(BoardSounds, WaitWhileTheGameStandsStill) {
    audio.PlaySoundWithDelay(Match3AudioEnum::Sound_ExplosionBig, 0.3f);
    Pass(0.25);
    // Time stops with 0.25 s of the delay used up. The 60 frames that follow must not count; six
    // more after it runs again make 0.35 s.
    Engine::Clock::SetTimeScale(0);
    Pass(1);
    EXPECT_EQ(Loudest(), 0);
    Engine::Clock::SetTimeScale(1);
    Pass(0.1);
    EXPECT_GT(Loudest(), 0);
}

TEST_F(BoardSounds, FollowThePlayersSwitches) {
    Tovin::AudioMgr::S->SetSoundEnable(false);
    audio.PlaySound(Match3AudioEnum::Sound_Match3);
    EXPECT_EQ(Loudest(), 0);

    EventSystem::S->Send(EventID::OnStartLevelWhenLoadingFinished);
    Pass(0.1);
    // The sound switch is still off, so this is the music, which has a switch of its own.
    EXPECT_GT(Loudest(), 0);
    const auto music = player->Node().GetAll<Engine::AudioSource>().back();
    EXPECT_TRUE(music->IsLooping() && music->IsPlaying());
    // In the middle of a level, by the switch on its pause panel.
    Tovin::AudioMgr::S->SetMusicEnable(false);
    Pass(0.1);
    EXPECT_FALSE(music->IsEnabled());
    Tovin::AudioMgr::S->SetMusicEnable(true);
    Pass(0.1);
    EXPECT_TRUE(music->IsPlaying());
    EventSystem::S->Send(EventID::OnMusiceEnableValueChanged, false);
    EXPECT_FALSE(music->IsEnabled());
    EventSystem::S->Send(EventID::OnMusiceEnableValueChanged, true);
    EXPECT_TRUE(music->IsEnabled());
    EventSystem::S->Send(EventID::OnEndLevel);
    EXPECT_FALSE(music->IsEnabled());
}
