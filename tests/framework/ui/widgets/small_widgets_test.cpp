/*
 * Checks small widgets one at a time: time labels, toggles, a progress bar, self-disabling
 * objects, translated texts, button sounds and loaded pictures. The tests set a widget's values,
 * let time pass where it matters, and read the engine component the widget drives. For pictures,
 * fake resources let a test end a load when and how it wants, so the order of requests and answers
 * can be chosen, and reference counts show what is still held.
 */
#include "engine/render/texture.h"
#include "engine/ui/button.h"
#include "engine/ui/raw_image.h"
#include "engine/ui/text.h"
#include "engine/ui/toggle.h"
#include "framework/core/actors/singleton.h"
#include "framework/resources/audio/audio_mgr.h"
#include "framework/resources/audio/sound_button.h"
#include "framework/resources/res_mgr.h"
#include "framework/ui/widgets/auto_disable_behaviour.h"
#include "framework/ui/widgets/auto_translation.h"
#include "framework/ui/widgets/button_sound_compo.h"
#include "framework/ui/widgets/motion/toggle_extend.h"
#include "framework/ui/widgets/multi_step_progress_bar.h"
#include "framework/ui/widgets/net_image_view.h"
#include "framework/ui/widgets/time_label.h"
#include "tests/framework/resources/fake_res.h"
#include "tests/framework/ui/widgets/author.h"
#include "tests/support/ui_test.h"

using namespace Tovin;
using Engine::Text;

namespace {

class SmallWidgetsTest : public UiTest {
protected:
    // Runs before UiTest's own destructor, so the frame loop is shut down and the singletons are
    // reset while the base fixture still exists.
    ~SmallWidgetsTest() override {
        Engine::FrameLoop::ShutDown();
        Singletons::Reset();
    }
    Ref<Text> MakeLabel() { return MakeNode("Label", {0, 0}, {100, 100})->Add<Text>(); }
};

TEST_F(SmallWidgetsTest, ACountdownTellsOnceThatItsTimeIsUp) {
    for (const bool protects : {false, true}) {
        const auto text = MakeLabel();
        const auto label = text->Node().Add<TimeLabel>();
        int calls = 0;
        label->OnTimeReach = [&] { ++calls; };
        label->SetZeroPretect(protects);
        label->CustomFormater = [](int64_t seconds) { return std::to_string(seconds); };
        label->SetTime(2);
        std::string shown = text->GetText();
        for (int i = 0; i < 3; ++i) {
            EXPECT_EQ(calls, i > 1);
            if (i == 1) text->Node().SetActive(false); // goes on unseen
            StepSeconds(1);
            shown += " " + text->GetText();
        }
        // The label shows one second less than is left, so 2 begins as 1, and it goes below zero
        // unless protected.
        EXPECT_EQ(shown, protects ? "1 0 0 0" : "1 0 -1 -2");
        label->SetTime(label->time());
        StepSeconds(1);
        EXPECT_EQ(calls, 1) << "the same time is no new one";
        label->SetRunning(false);
        label->SetTime(5);
        label->CustomFormater = {};
        label->SetRunning(true);
        label->SetTimeMode(TimeLabel::TimeMode::Normal);
        label->SetTime(64);
        // In this mode one second is added: 64 becomes 65, 1 minute and 5 seconds.
        EXPECT_EQ(text->GetText(), "01:05");
    }
}

TEST_F(SmallWidgetsTest, ATimeLabelDoesNotDriftFromTheClock) {
    const auto label = MakeLabel()->Node().Add<TimeLabel>();
    label->SetTime(601);
    // 8572 frames of 0.07 are 600.04 seconds, which leaves 0.96 of 601. A label that waited whole
    // frames for a second, 15 of them or 1.05 seconds, would be about 30 behind.
    Step(8572, 0.07);
    EXPECT_NEAR(label->time(), 0, 1);
}

TEST_F(SmallWidgetsTest, AToggleShowsItsState) {
    const auto node = MakeImage("Toggle", {0, 0}, {100, 100});
    const auto toggle = node->Add<Engine::Toggle>();
    const auto on = MakeNode("On", {0, 0}, {1, 1}, node), off = MakeNode("Off", {0, 0}, {1, 1}, node);
    AddAuthored<ToggleExtend>(node, R"({"m_EnableStateRoot": "On", "m_DisableStateRoot": "Off"})");
    // The extension shows the toggle's state at once, not just after a change.
    EXPECT_TRUE(!on->IsActive() && off->IsActive());
    toggle->SetIsOn(true);
    EXPECT_TRUE(on->IsActive() && !off->IsActive());
}

TEST_F(SmallWidgetsTest, ABarFillsItsPartsOneAfterTheOther) {
    const auto bar = MakeNode("Bar", {0, 0}, {100, 10})->Add<MultiStepProgressBar>();
    const auto first = MakeImage("First", {0, 0}, {30, 10})->Get<Engine::Image>();
    const auto second = MakeImage("Second", {0, 0}, {70, 10})->Get<Engine::Image>();
    bar->SetTargetImages({first, second});
    bar->SetPrecents({0.3f, 0.7f});
    // The first part is full at 0.3; the 0.2 left over are measured against the second part's 0.7.
    bar->SetProgress(0.5f);
    EXPECT_EQ(first->FillAmount(), 1);
    EXPECT_NEAR(second->FillAmount(), 0.2f / 0.7f, 1e-5f);
    bar->SetProgress(7);
    EXPECT_EQ(bar->progress(), 1);
    EXPECT_EQ(second->FillAmount(), 1);
}

TEST_F(SmallWidgetsTest, AnObjectSwitchesItselfOffInGameTime) {
    const auto node = MakeNode("Tip", {0, 0}, {1, 1});
    // Inactive until the delay is set, as the time runs from the moment the node is switched on.
    node->SetActive(false);
    node->Add<AutoDisableBehaviour>()->SetDelayTime(1);
    node->SetActive(true);
    StepSeconds(0.5);
    node->SetActive(false);
    node->SetActive(true);
    // 1.4 seconds after the first start, but 0.9 after the second.
    StepSeconds(0.9);
    EXPECT_TRUE(node->IsActive()) << "the time begins anew";
    StepSeconds(0.2);
    EXPECT_FALSE(node->IsActive());
}

TEST_F(SmallWidgetsTest, TranslationsShapeTheirLetters) {
    const auto text = MakeLabel();
    const auto translation = text->Node().Add<AutoTranslation>();
    // Capital1st raises the first letter of the whole text, accents included, while Capital1stAny
    // leaves é alone and raises a. ToUpper keeps ß as it is.
    const struct {
        const char *type, *key, *shown;
    } cases[] = {
        {"None", "éa Éa", "éa Éa"},       {"ToUpper", "éa жß", "ÉA Жß"}, {"ToLower", "ÉA ЖZ", "éa жz"},
        {"Capital1st", "éa éa", "Éa éa"}, {"Capital1stAny", "éa", "éa"}, {"Capital1stAny", "ab", "Ab"},
        {"Capital1st", "", ""},
    };
    for (const auto& c : cases) {
        // The type comes first because SetKey writes the text with it.
        Author(translation, R"({"m_Type": ")" + std::string(c.type) + "\"}");
        translation->SetKey(c.key); // a key without a text shows itself
        EXPECT_EQ(text->GetText(), c.shown) << c.type;
    }
    Author(translation, R"({"m_Type": "None"})");
    translation->SetKeyValue("{0} of {1}", 3, "ten");
    EXPECT_EQ(text->GetText(), "3 of ten");
    // Numbered places are filled if they have an argument, so {7} stays, and % has no meaning
    // here.
    translation->SetKeyValue("%s%n {7}", 3);
    EXPECT_EQ(text->GetText(), "%s%n {7}");

    // Overwritten behind the component's back; translating again restores it from the stored key.
    text->SetText("old");
    AutoTranslation::ReTranslationAll();
    EXPECT_EQ(text->GetText(), "%s%n {7}");
    MakeNode("Bare", {0, 0}, {1, 1})->Add<AutoTranslation>();
    EXPECT_TRUE(Logged("Not Find Text Componment On:Bare"));
}

TEST_F(SmallWidgetsTest, AButtonSoundsWhileItsComponentIsOn) {
    ResMgr::S->GetRes("x", true); // the factory's first line
    const auto button = MakeImage("Button", {0, 0}, {100, 100})->Add<Engine::Button>();
    const auto sound = button->Node().Add<ButtonSoundCompo>();
    sound->soundName = "own";
    // The log is cleared first, so a line naming the sound must come from this click.
    const auto click = [&] {
        log.clear();
        button->onClick();
        return Logged("own");
    };
    EXPECT_TRUE(click());
    sound->SetEnabled(false);
    EXPECT_FALSE(click());
}

class NetImageViewTest : public SmallWidgetsTest {
protected:
    NetImageViewTest() {
        FakeRes::Register();
        const auto node = MakeNode("Photo", {0, 0}, {100, 100});
        image = node->Add<Engine::RawImage>();
        view = node->Add<NetImageView>();
        view->SetPrefixKey("Fake:");
        view->RegisterShowCallback([this] { ++shown; });
    }
    // A name without a resource counts as 0, so 0 means let go, whether or not the resource is
    // still there.
    static int Refs(const std::string& name) {
        const auto res = ResMgr::S->GetRes("Fake:" + name);
        return res ? res->refCount() : 0;
    }
    Ref<Engine::RawImage> image;
    Ref<NetImageView> view;
    int shown = 0;
};

TEST_F(NetImageViewTest, HoldsOnlyTheLastPictureAskedFor) {
    EXPECT_FALSE(image->IsEnabled());
    view->SetImageUrl("a");
    view->SetImageUrl("b");
    // Asking for b drops a at once, so a's late answer must not show it.
    EXPECT_EQ(Refs("a"), 0);
    EXPECT_EQ(Refs("b"), 1);
    FakeRes::Get("a").End(true);
    EXPECT_FALSE(image->IsEnabled());
    FakeRes::Get("b").End(true);
    EXPECT_TRUE(image->IsEnabled());
    EXPECT_EQ(shown, 1);
    view->SetImageUrl("c");
    EXPECT_FALSE(image->IsEnabled());
    FakeRes::Get("c").End(false);
    EXPECT_FALSE(image->IsEnabled());
    Engine::Destroy(Ref<SceneObject>(&view->Node()));
    // Lets the destruction take effect; the picture that failed has to be released, too.
    Step();
    EXPECT_EQ(Refs("c"), 0);
}

TEST_F(NetImageViewTest, MayKeepThePictureBeforeUntilTheNewOneIsThere) {
    Author(view, R"({"m_HideWhenLoading": false})");
    view->SetImageUrl("a");
    FakeRes::Get("a").End(true);
    view->SetImageUrl("b");
    view->SetImageUrl("c");
    EXPECT_TRUE(image->IsEnabled());
    EXPECT_EQ(Refs("a"), 1) << "still on the screen";
    // b was asked for but not shown, so c replaces it at once, while a is held until c arrives.
    EXPECT_EQ(Refs("b"), 0);
    FakeRes::Get("c").End(true);
    EXPECT_EQ(Refs("a"), 0);
    view->SetImageUrl("d");
    // A failed load ends the waiting as well: c is taken off the screen and released.
    FakeRes::Get("d").End(false);
    EXPECT_FALSE(image->IsEnabled());
    EXPECT_EQ(Refs("c"), 0);
}

} // namespace
