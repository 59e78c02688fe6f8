/*
 * Checks sources, clips and the mixer by their samples instead of by a device: the test calls Mix
 * itself and looks at what it writes. StepSeconds moves a source on in time, and
 * Mixer::SetHeard(true) has to come before any sound is expected and is undone at the end, as the
 * mixer is shared by the tests. Buffers hold left and right in turn, so a second takes 2 * kRate
 * samples.
 */
#include "engine/audio/audio_source.h"

#include <numbers>

#include "engine/scene/scene_object.h"

#include "tests/support/engine_test.h"

using namespace Engine;

class AudioSourceTest : public EngineTest {
protected:
    AudioSourceTest() { Mixer::SetHeard(true); }
    ~AudioSourceTest() override { Mixer::SetHeard(false); }

    // Whether anything comes out of the loudspeakers in the next 20 ms.
    static bool IsHeard() {
        Samples moment(2 * Mixer::kRate / 50);
        Mixer::Mix(moment);
        // The first part may hold the fade of what was just stopped.
        return std::any_of(moment.begin() + moment.size() / 2, moment.end(),
                           [](int16_t s) { return s != 0; });
    }

    // What was stopped may still be fading, music for 0.4 s.
    static bool IsHeardAfterFading() {
        Samples half(Mixer::kRate);
        Mixer::Mix(half);
        return IsHeard();
    }

    // One second of a constant level; the other clip lasts half as long. No sample is 0, so
    // silence can't come from the clip.
    AudioClip second{Samples(2 * Mixer::kRate, 1000)};
    AudioClip half{Samples(Mixer::kRate, 1000)};
    Ref<AudioSource> source = SceneObject::Create("speaker")->Add<AudioSource>();
};

TEST_F(AudioSourceTest, EndsWhenTheClipDoes) {
    source->SetClip(&second);
    EXPECT_FALSE(source->IsPlaying());
    source->Play();
    EXPECT_TRUE(IsHeard());
    StepSeconds(0.9);
    EXPECT_TRUE(source->IsPlaying());
    StepSeconds(0.2);
    EXPECT_FALSE(source->IsPlaying());

    // At double pitch the clip's second lasts 0.5 s: still playing after 0.4, over after 0.6.
    source->SetPitch(2);
    source->Play();
    StepSeconds(0.4);
    EXPECT_TRUE(source->IsPlaying());
    StepSeconds(0.2);
    EXPECT_FALSE(source->IsPlaying());
}

TEST_F(AudioSourceTest, GoesOnWhereItWasPaused) {
    Clock::SetTimeScale(0); // a game standing still doesn't hold the music
    source->SetClip(&second);
    source->Play();
    StepSeconds(0.6);
    source->Pause();
    EXPECT_FALSE(IsHeard());
    StepSeconds(5);
    EXPECT_FALSE(source->IsPlaying());
    source->Resume();
    EXPECT_TRUE(IsHeard());
    // The pause of 5 s doesn't count: 0.6 and 0.3 make 0.9 of the clip's second, and another 0.2
    // passes its end.
    StepSeconds(0.3);
    EXPECT_TRUE(source->IsPlaying());
    StepSeconds(0.2);
    EXPECT_FALSE(source->IsPlaying());
}

TEST_F(AudioSourceTest, PlaysOneShotsOverEachOther) {
    source->PlayOneShot(&second);
    StepSeconds(0.8);
    source->PlayOneShot(&half);
    // The shorter clip runs from 0.8 to 1.3 s: at 1.2 s it still sounds though the longer one
    // ended at 1.0, and at 1.4 s both are over.
    StepSeconds(0.4);
    EXPECT_TRUE(source->IsPlaying());
    StepSeconds(0.2);
    EXPECT_FALSE(source->IsPlaying());
}

TEST_F(AudioSourceTest, IsSilentWhileDisabledAndTakesItsMusicUpAgain) {
    source->SetEnabled(false);
    source->SetClip(&half);
    source->SetLooping(true);
    source->Play();
    EXPECT_FALSE(source->IsPlaying() || IsHeard());
    source->SetEnabled(true);
    StepSeconds(3);
    EXPECT_TRUE(source->IsPlaying() && IsHeard());

    source->Stop();
    source->SetEnabled(false);
    source->SetEnabled(true);
    EXPECT_FALSE(source->IsPlaying() || IsHeardAfterFading());
}

TEST_F(AudioSourceTest, FallsSilentWithItsClipOrObject) {
    auto clip = std::make_unique<AudioClip>(Samples(Mixer::kRate, 1000));
    source->SetLooping(true);
    source->SetClip(clip.get());
    source->Play();
    clip.reset();
    EXPECT_FALSE(source->IsPlaying() || IsHeardAfterFading());

    source->SetClip(&second);
    source->Play();
    EXPECT_TRUE(IsHeard());
    // Looping is still on, so silence can't come from the clip having ended.
    Destroy(Ref<SceneObject>(&source->Node()));
    Step();
    EXPECT_FALSE(IsHeardAfterFading());
}

TEST(AudioClip, KnowsItsLengthWithoutADevice) {
    // A quarter of a second, mono, at half the mixer's rate.
    std::string file(
        "RIFF\x9a\x2b\0\0WAVEfmt \x10\0\0\0\1\0\1\0\x22\x56\0\0\x44\xac\0\0\2\0\x10\0data\x88\x2b\0\0", 44);
    // 11144 bytes are 5572 samples of 16 bits, which at 22050 a second make 0.2527 s.
    file.append(11144, '\7');
    EXPECT_NEAR(AudioClip::Decode(file)->Length(), 0.2527f, 0.002f);
    EXPECT_THROW(AudioClip::Decode("no sound"), std::runtime_error);
}

TEST(Mixer, FadesMusicBeforeTheNextTuneBegins) {
    constexpr int16_t kFirst = 1000, kSecond = 3000;
    const auto first = std::make_shared<Samples>(2000, kFirst);
    const auto second = std::make_shared<Samples>(2000, kSecond);
    Mixer::SetHeard(true);
    const int voice = Mixer::Play(first, {.isLooping = true});
    const auto after = [](double seconds) {
        Samples output(2 * static_cast<size_t>(seconds * Mixer::kRate));
        for (size_t i = 0; i < output.size(); i += 882) // 10 ms, as a device asks for them
            Mixer::Mix(std::span(output).subspan(i, std::min<size_t>(882, output.size() - i)));
        return output.back();
    };
    EXPECT_EQ(after(0.1), kFirst);
    Mixer::Stop(voice);
    Mixer::Play(second, {.isLooping = true});
    // Halfway through the fade of 0.4 s the first tune is at half its level, at 0.39 s it is
    // nearly gone, and at 0.44 s the second is heard alone at full level.
    EXPECT_NEAR(after(0.2), kFirst / 2, 20);
    EXPECT_NEAR(after(0.19), 0, 50);
    EXPECT_EQ(after(0.05), kSecond);
    Mixer::SetHeard(false);
}

TEST(Mixer, BendsWhatIsTooLoud) {
    const auto loud = std::make_shared<Samples>(2000, 20000);
    Mixer::SetHeard(true);
    Samples output(200);
    Mixer::Play(loud, {});
    Mixer::Mix(output);
    EXPECT_EQ(output[100], 20000) << "fits as it is";
    // Eleven voices now add up to 220000, far beyond 16 bits; the result must stay loud without
    // wrapping round to negative.
    for (int i = 0; i < 10; ++i) Mixer::Play(loud, {});
    Mixer::Mix(output);
    EXPECT_GT(output[100], 27000);
    Mixer::SetHeard(false);
}

// The loudest point of the curve that a loudspeaker draws through the left samples.
static double PeakBetween(const Samples& samples) {
    constexpr int kReach = 16, kSteps = 8;
    const int count = static_cast<int>(samples.size() / 2);
    double peak = 0;
    // Keeps kReach samples away from both ends, so the sum below stays inside the array: the first
    // point, 128, uses samples 1 to 32.
    for (int at = kReach * kSteps; at < (count - kReach) * kSteps; ++at) {
        double sum = 0;
        for (int i = at / kSteps - kReach + 1; i <= at / kSteps + kReach; ++i) {
            const double x = std::numbers::pi * (i - static_cast<double>(at) / kSteps);
            // Lets the sine curve die away towards the edge of its reach instead of breaking off.
            const double fade = (1 + std::cos(x / (kReach + 1))) / 2;
            sum += samples[static_cast<size_t>(2 * i)] * (x == 0 ? 1 : std::sin(x) / x * fade);
        }
        peak = std::max(peak, std::abs(sum));
    }
    return peak;
}

TEST(Mixer, FitsBetweenSamplesToo) {
    Mixer::SetHeard(true);
    // Five tones of 16000 can reach 80000 together. i | 1 gives both samples of a stereo pair the
    // same value: 4 and 5 both count as 5.
    for (const int pitch : {440, 880, 1760, 3520, 5000}) {
        Samples tone(6000);
        for (size_t i = 0; i < tone.size(); ++i)
            tone[i] =
                static_cast<int16_t>(16000 * std::sin(std::numbers::pi * pitch * (i | 1) / Mixer::kRate));
        Mixer::Play(std::make_shared<Samples>(std::move(tone)), {});
    }
    Samples output(6000);
    Mixer::Mix(output);
    EXPECT_LE(PeakBetween(output), 32767);
    Mixer::SetHeard(false);
}
