/*
 * Plays short tones through AudioMgr and judges the outcome in two ways: by mixing a moment of
 * output and looking for samples that aren't zero, and by the ids that end callbacks put into
 * "finished". Time moves only when a test steps it, so the order of calls matters: play, Load to
 * let the clip arrive, then StepSeconds to reach a point before or after the expected end. An end
 * is reported a little later than the bare length of the clip, which is why the checks leave a
 * margin on both sides.
 */
#include "framework/resources/audio/audio_mgr.h"
#include "engine/scene/scene_object.h"

#include "engine/storage/settings.h"
#include "framework/resources/res_mgr.h"
#include "tests/support/framework_test.h"
#include "tests/support/test_package.h"

using namespace Tovin;
using Engine::AudioSource;

namespace {

// A steady tone that is heard from the first moment to the last.
std::string Wav(double seconds) {
    // One channel of two-byte samples: Wav(0.5) has 22050 samples and so 44100 bytes.
    const auto size = static_cast<uint32_t>(44100 * seconds) * 2;
    // Writes the lowest byte first, as WAV wants it: number(16, 4) gives the bytes 16, 0, 0, 0.
    const auto number = [](uint32_t value, int bytes) {
        std::string text;
        for (int i = 0; i < bytes; ++i) text += static_cast<char>(value >> (8 * i));
        return text;
    };
    // The first size leaves out the eight bytes before its end, hence 36 for the rest of the
    // 44-byte header. 88200 is 44100 samples of two bytes. With every data byte 0x10 each sample
    // is 0x1010, so silence in the mix can't come from the tone itself.
    return "RIFF" + number(36 + size, 4) + "WAVEfmt " + number(16, 4) + number(1, 2) + number(1, 2) +
           number(44100, 4) + number(88200, 4) + number(2, 2) + number(16, 2) + "data" + number(size, 4) +
           std::string(size, '\x10');
}

class AudioMgrTest : public FrameworkTest {
protected:
    // The switch belongs to the mixer and outlives the test, so the destructor turns it back.
    AudioMgrTest() { Engine::Mixer::SetHeard(true); }
    ~AudioMgrTest() override { Engine::Mixer::SetHeard(false); }

    static bool IsHeard() {
        // Two values for each frame, a fiftieth of a second in all, of which the later half is
        // judged.
        Engine::Samples moment(2 * Engine::Mixer::kRate / 50);
        Engine::Mixer::Mix(moment);
        // The first part may hold the fade of what was just stopped.
        return std::any_of(moment.begin() + moment.size() / 2, moment.end(),
                           [](int16_t s) { return s != 0; });
    }
    // What was stopped may still be fading, music for 0.4 s.
    static bool IsHeardAfterFading() {
        // kRate values are half a second in two channels, longer than the 0.4 s that music takes
        // to fade.
        Engine::Samples half(Engine::Mixer::kRate);
        Engine::Mixer::Mix(half);
        return IsHeard();
    }
    // The callback appends to the fixture's list, so "finished" shows how often and in which order
    // sounds ended.
    Tovin::Run<int> Note() {
        return [this](int id) { finished.push_back(id); };
    }
    // Until everything asked for has loaded.
    static void Load() { Step(3); }

    const TestPackage package{{{"assets/resources/second.wav", Wav(1)},
                               {"assets/resources/half.wav", Wav(0.5)},
                               {"assets/resources/text.txt", "no sound"}}};
    const std::string second = "Resources/second", half = "Resources/half";
    std::vector<int> finished;
};

TEST_F(AudioMgrTest, TellsTheEndOfASoundAndForgetsIt) {
    const int id = AudioMgr::S->PlaySound(second, false, Note());
    EXPECT_GT(id, 0);
    Load();
    EXPECT_TRUE(IsHeard());
    // The clip lasts 1 s. After 1.1 s its end is still untold, after 1.3 s it has been told once.
    StepSeconds(1.1);
    EXPECT_TRUE(finished.empty());
    StepSeconds(0.2);
    EXPECT_EQ(finished, std::vector{id});
    // Once ended, the id is unknown to Stop, and playing the same clip again gives a different
    // one.
    EXPECT_FALSE(AudioMgr::S->Stop(id));
    EXPECT_NE(AudioMgr::S->PlaySound(second), id);
}

TEST_F(AudioMgrTest, ALoopTellsEachRoundUntilStopped) {
    const int id = AudioMgr::S->PlaySound(half, true, Note());
    Load();
    // Long enough for two rounds of 0.5 s to be told, too short for the third.
    StepSeconds(1.5);
    EXPECT_EQ(finished, (std::vector{id, id}));
    EXPECT_TRUE(IsHeard());
    EXPECT_TRUE(AudioMgr::S->Stop(id));
    // Another round would have ended in this second, had Stop left the loop's timer running.
    StepSeconds(1);
    EXPECT_EQ(finished.size(), 2u);
    EXPECT_FALSE(IsHeardAfterFading());
}

TEST_F(AudioMgrTest, PausedSoundsKeepTheTimeTheyHaveLeft) {
    const int id = AudioMgr::S->PlaySound(second, false, Note());
    Load();
    StepSeconds(0.5);
    EXPECT_TRUE(AudioMgr::S->Pause(id));
    EXPECT_FALSE(IsHeard());
    // Ten seconds of pause don't count. The clip has played 0.5 s before and 0.6 s after, 1.1 s in
    // all, so it isn't over until the next 0.15 s.
    StepSeconds(10);
    EXPECT_TRUE(AudioMgr::S->Resume(id));
    EXPECT_TRUE(IsHeard());
    StepSeconds(0.6);
    EXPECT_TRUE(finished.empty());
    StepSeconds(0.15);
    EXPECT_EQ(finished, std::vector{id});

    // Paused before it has even loaded, it begins with Resume.
    const int early = AudioMgr::S->PlaySound(second, false, Note());
    AudioMgr::S->Pause(early);
    Load();
    EXPECT_FALSE(IsHeard());
    StepSeconds(2);
    AudioMgr::S->Resume(early);
    EXPECT_TRUE(IsHeard());
    StepSeconds(1.3);
    EXPECT_EQ(finished, (std::vector{id, early}));
}

TEST_F(AudioMgrTest, PlaysOneMusicAtATime) {
    const int first = AudioMgr::S->PlayBg(second);
    Load();
    StepSeconds(0.5);
    // Asking for the music that is already playing keeps it and its id. A different clip takes its
    // place, and the old id is then unknown to Stop.
    EXPECT_EQ(AudioMgr::S->PlayBg(second), first);
    const int next = AudioMgr::S->PlayBg(half);
    EXPECT_NE(next, first);
    EXPECT_EQ(AudioMgr::S->GetBGID(), next);
    Load();
    EXPECT_TRUE(IsHeard());
    EXPECT_FALSE(AudioMgr::S->Stop(first));
    AudioMgr::S->OnSingletonInit();
    EXPECT_EQ(AudioMgr::S->GetBGID(), next) << "asked to begin again, it keeps what plays";
}

TEST_F(AudioMgrTest, TheSoundSwitchSilencesButTimeGoesOn) {
    const int before = AudioMgr::S->PlaySound(second, false, Note());
    Load();
    AudioMgr::S->SetSoundEnable(false);
    EXPECT_FALSE(IsHeard());
    const int muted = AudioMgr::S->PlaySound(half, false, Note());
    StepSeconds(1.3);
    // The muted clip of 0.5 s ends before the older one of 1 s. Both ends are told although
    // neither could be heard.
    EXPECT_EQ(finished, (std::vector{muted, before}));
    AudioMgr::S->SetSoundEnable(true);
    EXPECT_FALSE(IsHeard()) << "what is over isn't played again";

    AudioMgr::S->SetSoundEnable(false);
    // With 1 as the default, a 0 can come only from the stored value. OnSingletonInit then has to
    // read it back.
    EXPECT_EQ(Engine::Settings::GetInt(AudioMgr::SOUND_STATE_RECORD_KEY, 1), 0);
    AudioMgr::S->OnSingletonInit();
    EXPECT_FALSE(AudioMgr::S->isSoundEnable());
}

TEST_F(AudioMgrTest, TheMusicSwitchStartsItAnewUnlessItIsPaused) {
    // Music asked for while the switch is off is remembered in silence and heard as soon as it is
    // turned on.
    AudioMgr::S->SetMusicEnable(false);
    AudioMgr::S->PlayBg(second);
    Load();
    EXPECT_FALSE(IsHeard());
    AudioMgr::S->SetMusicEnable(true);
    EXPECT_TRUE(IsHeard());

    AudioMgr::S->SetMusicEnable(false);
    // Paused while switched off: turning music on must not override the pause, only Resume ends
    // it.
    AudioMgr::S->Pause(AudioMgr::S->GetBGID());
    AudioMgr::S->SetMusicEnable(true);
    EXPECT_FALSE(IsHeardAfterFading());
    AudioMgr::S->Resume(AudioMgr::S->GetBGID());
    EXPECT_TRUE(IsHeard());
}

TEST_F(AudioMgrTest, SinglesShareOrReplaceTheirSound) {
    const int id = AudioMgr::S->PlaySoundShoot(second);
    Load();
    StepSeconds(0.9);
    // The shared id now covers two overlapping plays. The first ends at 1.0 s and the second at
    // 1.9 s, so at 1.8 s only the second can be heard.
    EXPECT_EQ(AudioMgr::S->PlaySoundShoot(second), id);
    StepSeconds(0.9);
    EXPECT_TRUE(IsHeard()) << "the second one plays over the first to its end";
    // While the clip plays, a singleton is refused with -1. With true it replaces the playing one
    // under a new id, and once that is stopped the plain call works again.
    EXPECT_EQ(AudioMgr::S->PlaySoundSingleton(second), -1);
    const int replacing = AudioMgr::S->PlaySoundSingleton(second, true);
    EXPECT_GT(replacing, id);
    EXPECT_FALSE(AudioMgr::S->Stop(id));
    AudioMgr::S->Stop(replacing);
    EXPECT_GT(AudioMgr::S->PlaySoundSingleton(second), 0);
}

TEST_F(AudioMgrTest, ASoundAddedToAPausedOneLeavesLaterSoundsAlone) {
    const int paused = AudioMgr::S->PlaySoundShoot(second);
    Load();
    StepSeconds(0.9);
    AudioMgr::S->Pause(paused);
    // Added while the first has 0.1 s left. After Resume and 0.9 s the first is over, and what is
    // heard must be the added one.
    AudioMgr::S->PlaySoundShoot(second);
    AudioMgr::S->Resume(paused);
    StepSeconds(0.9);
    EXPECT_TRUE(IsHeard()) << "it begins when the other goes on, and is played to its end";
    AudioMgr::S->Stop(paused);

    // A fresh sound must run its own full second, untouched by the times of the stopped pair.
    const int next = AudioMgr::S->PlaySound(second, false, Note());
    Load();
    StepSeconds(1);
    EXPECT_TRUE(finished.empty());
    StepSeconds(0.3);
    EXPECT_EQ(finished, std::vector{next});
}

TEST_F(AudioMgrTest, AsManySoundsAsAllowedPlayAtOnceEachTime) {
    AudioMgr::S->SetMaxPlaySoundCount(8);
    // The second round gets its eight places only if the ended sounds of the first have given
    // theirs back; 0.9 s is ample for clips of 0.5 s.
    for (int round = 0; round < 2; ++round) {
        for (int i = 0; i < 8; ++i) EXPECT_GT(AudioMgr::S->PlaySound(half), 0) << round << ", " << i;
        Load();
        StepSeconds(0.9);
    }
}

TEST_F(AudioMgrTest, WhatCannotPlayIsGivenUp) {
    EXPECT_EQ(AudioMgr::S->PlaySound(""), -1);
    EXPECT_EQ(AudioMgr::S->PlaySound("nonsense", false, Note()), -1);
    // These two fail while loading, not in the call. Their ids are then forgotten, and the
    // listener isn't told, since nothing came to an end.
    const int missing = AudioMgr::S->PlaySound("Resources/none", false, Note());
    const int text = AudioMgr::S->PlaySound("Resources/text", false, Note());
    Load();
    EXPECT_TRUE(Logged("Asset Is Invalid AudioClip:Resources/text"));
    EXPECT_FALSE(AudioMgr::S->Stop(missing));
    EXPECT_FALSE(AudioMgr::S->Stop(text));
    StepSeconds(1);
    EXPECT_TRUE(finished.empty());

    // Found to be no sound at once, as it is loaded already.
    const Ref<ResLoader> loader = ResLoader::Allocate("Test");
    loader->LoadSync("Resources/text");
    EXPECT_EQ(AudioMgr::S->PlaySound("Resources/text"), -1);
    EXPECT_EQ(AudioMgr::S->PlayBg("Resources/text"), -1);
    // Gives up the test's own hold on the resource, so a count above zero after the step would
    // mean that a refused call had kept one.
    loader->Recycle2Cache();
    Step();
    EXPECT_EQ(ResMgr::S->totalResCount(), 0);
}

TEST_F(AudioMgrTest, ListenersMayStopOrStartSounds) {
    int following = 0;
    // Stops the very sound that is being reported and starts another from inside the callback, so
    // the manager must bear changes to its sounds while it tells of an end.
    const int id = AudioMgr::S->PlaySound(half, false, [&](int ended) {
        AudioMgr::S->Stop(ended);
        following = AudioMgr::S->PlaySound(half, false, Note());
    });
    Load();
    StepSeconds(0.75);
    EXPECT_GT(following, id);
    StepSeconds(0.8);
    EXPECT_EQ(finished, std::vector{following});

    // Twelve at once need more sources than are kept. The 13 ends are these twelve and
    // "following".
    for (int i = 0; i < 12; ++i) AudioMgr::S->PlaySound(half, false, Note());
    StepSeconds(0.9);
    EXPECT_EQ(finished.size(), 13u);
    EXPECT_EQ(AudioMgr::S->Node().GetAll<AudioSource>().size(), 5u) << "no more than are kept for reuse";
}

} // namespace
