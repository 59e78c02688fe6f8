/*
 * Clicks buttons built from different JSON fields and checks which sound is asked for and when.
 * The button's listener writes "click" into the same log in which the sound shows up, so the
 * string that Click returns tells order and choice together. The default sound and the enable
 * switch are static and reach from one Click to the next.
 */
#include "framework/resources/audio/sound_button.h"
#include "engine/scene/scene_object.h"

#include "framework/resources/res_mgr.h"
#include "tests/support/framework_test.h"

using namespace Tovin;

namespace {

// Which sounds the manager was asked for shows in the log, as there are none.
class SoundButtonTest : public FrameworkTest {
protected:
    std::string Click(const char* fields) {
        log.clear();
        const Ref<SceneObject> node = SceneObject::Create("button");
        const Ref<SoundButton> button = node->Add<SoundButton>();
        const Engine::JsonDocument data = Engine::JsonDocument::Parse(fields, "test");
        Engine::FieldReader reader(data.Root());
        button->Fields(reader);
        button->onClick.Add([this] { log.push_back("click"); });
        button->OnPointerClick({});
        std::string heard;
        // Keeps what follows the last colon. Without a colon rfind gives npos, and npos + 1 is 0,
        // so "click" stays whole.
        for (const std::string& text : log) heard += text.substr(text.rfind(':') + 1) + " ";
        return heard;
    }
};

TEST_F(SoundButtonTest, ClicksFirstThenPlaysItsOwnSoundOrTheUsualOne) {
    ResMgr::S->GetRes("x", true); // the factory's first line
    SoundButton::SetDefaultClickSound("usual");
    EXPECT_EQ(Click("{}"), "click usual ");
    EXPECT_EQ(Click(R"({"m_ClickSound": "own"})"), "click own ");
    EXPECT_EQ(Click(R"({"m_UseDefaultSound": false})"), "click ");
    EXPECT_EQ(Click(R"({"m_IsSoundEnable": false})"), "click ");
    SoundButton::SetEnableSoundButton(false);
    EXPECT_EQ(Click(R"({"m_ClickSound": "own"})"), "click ");
    // Static as well, so it is put back for the tests that follow.
    SoundButton::SetEnableSoundButton(true);
}

} // namespace
