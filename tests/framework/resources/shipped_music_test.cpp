/*
 * Plays the game's background music and checks what the mixer gives out. Two tests start it by
 * name through AudioMgr and find the playing unit by the id that PlayBg returns; the third puts
 * the clip on a source of its own and mixes past its end. Mixing moves the music on, so the number
 * of Mix calls matters as much as their results. SetHeard is static: the tests that mix switch it
 * on first and off at the end.
 */
#include "engine/assets/assets.h"
#include "engine/audio/audio_source.h"
#include "engine/scene/scene_object.h"
#include "framework/resources/audio/audio_mgr.h"
#include "framework/resources/res_mgr.h"
#include "tests/support/framework_test.h"

using namespace Tovin;

// With the game's own content.
using ShippedMusic = FrameworkTest;

TEST_F(ShippedMusic, PlaysAtHome) {
    ResMgr::S->InitResMgr();
    const int id = AudioMgr::S->PlayBg("Sound_MainGameBg");
    Step(10);
    ASSERT_TRUE(AudioUnit::GetAudioUnitByID(id));
    EXPECT_TRUE(AudioUnit::GetAudioUnitByID(id)->audioSource()->IsPlaying());
}

TEST_F(ShippedMusic, GoesOnWithTheBeginningOfAPhrase) {
    ResMgr::S->InitResMgr();
    Engine::Mixer::SetHeard(true);
    const auto listen = [] {
        Engine::Samples moment(Engine::Mixer::kRate);
        Engine::Mixer::Mix(moment);
        return moment;
    };
    const int id = AudioMgr::S->PlayBg("Sound_MainGameBg");
    Step(10);
    const Engine::Samples beginning = listen();
    StepSeconds(4);
    AudioMgr::S->Pause(id);
    listen(), listen(); // until it has faded
    AudioMgr::S->Resume(id);
    // Less than one phrase (10.9 s) was played before the pause, so the phrase to go back to is
    // the first one, and the very same samples come again.
    EXPECT_EQ(listen(), beginning);

    constexpr double kPhrase = 16 * 60 / 88.0; // four bars
    const auto music = AudioUnit::GetAudioUnitByID(id)->audioSource()->Clip();
    // Two phrases last 21.82 s. A point 0.1 s before that lies in the second phrase, which begins
    // at 10.91 s.
    EXPECT_NEAR(music->PhraseBefore(kPhrase * 2 - 0.1), kPhrase, 0.001);
    Engine::Mixer::SetHeard(false);
}

// It is unpacked while it plays, and goes round without a gap.
TEST_F(ShippedMusic, GoesRoundWithoutAGap) {
    const auto music = Engine::Assets::Load<Engine::AudioClip>("Audio/Sound_Match3Bg");
    ASSERT_TRUE(music);
    ASSERT_GT(music->Length(), 30);
    Engine::Mixer::SetHeard(true);
    const auto source = Engine::SceneObject::Create("speaker")->Add<Engine::AudioSource>();
    source->SetClip(music);
    source->SetLooping(true);
    source->Play();
    // In pieces of 10 ms, until some seconds after the end.
    const auto pieces = static_cast<size_t>((music->Length() + 3) * 100);
    std::vector<int> loudest;
    Engine::Samples piece(2 * Engine::Mixer::kRate / 100);
    while (loudest.size() < pieces) {
        Engine::Mixer::Mix(piece);
        loudest.push_back(*std::ranges::max_element(piece));
    }
    Engine::Mixer::SetHeard(false);
    const auto end = static_cast<ptrdiff_t>(music->Length() * 100);
    // Takes five pieces before the seam and five after it; even the quietest of these ten must
    // have a peak above 3.
    EXPECT_GT(*std::min_element(loudest.begin() + end - 5, loudest.begin() + end + 5), 3) << "a gap";
    // Compares seconds 1 to 3 of both rounds. `end` is rounded down to a whole piece, so the
    // rounds may be up to 10 ms apart and their peaks match only roughly. The 3 s mixed beyond the
    // end keep i + end, at most end + 299, inside the list.
    for (ptrdiff_t i = 100; i < 300; ++i)
        ASSERT_NEAR(loudest[size_t(i)], loudest[size_t(i + end)], 1500) << "another sound than at first";
}
