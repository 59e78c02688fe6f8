#include "framework/resources/audio_mgr.h"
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
