#include "framework/core/events/event_system.h"
#include "framework/core/input/key_code_tracker.h"
#include "framework/core/input/keyboard_inputter.h"
#include "tests/support/framework_test.h"

using namespace Tovin;
using Engine::Application;
using Engine::Input;
using Engine::Key;

namespace {

class BackKey : public FrameworkTest {
protected:
    BackKey() {
        tracker.SetDefaultProcessListener([this] { ++hints; });
    }
    void Press() {
        Input::FeedKey(Key::Escape, true);
        Input::FeedKey(Key::Escape, false);
        for (int i = 0; i < 3; ++i) {
            Step();
            tracker.LateUpdate();
        }
    }
    KeyCodeTracker tracker;
    int hints = 0;
};

class Keyboard : public FrameworkTest {
protected:
    std::string Poll() {
        heard.clear();
        Step();
        inputter.LateUpdate();
        return heard;
    }
    Tovin::Run<> Note(char what) {
        return [this, what] { heard += what; };
    }
    std::string heard;
    KeyboardInputter inputter;
};

} // namespace

TEST_F(BackKey, QuitsWhenPressedTwiceWithinTwoSeconds) {
    Press();
    EXPECT_EQ(hints, 1);
    StepSeconds(1.5);
    EXPECT_FALSE(Application::WantsToQuit());
    Press();
    EXPECT_TRUE(Application::WantsToQuit());
    EXPECT_EQ(hints, 1);
}

TEST_F(BackKey, StartsOverAfterALateSecondPress) {
    Press();
    StepSeconds(2.5);
    Press();
    EXPECT_EQ(hints, 1);
    Press();
    EXPECT_EQ(hints, 2);
    EXPECT_FALSE(Application::WantsToQuit());
}

TEST_F(BackKey, LeavesAHandledPressAlone) {
    const OnEvent handle = [](int, Args args) { args.Get<KeyCodeEventInfo*>(0)->Process(); };
    Press();
    EventSystem::S->Register(EngineEventID::BackKeyDown, handle);
    Press();
    Press();
    EXPECT_FALSE(Application::WantsToQuit());
    EXPECT_EQ(hints, 1);
    EventSystem::S->UnRegister(EngineEventID::BackKeyDown, handle);
    Press();
    EXPECT_TRUE(Application::WantsToQuit()) << "the first press was still pending";
}

TEST_F(Keyboard, TellsWhenKeysGoDownStayDownAndGoUp) {
    Input::AllowAllKeys(true);
    inputter.RegisterKeyCodeMonitor(Key::F1, Note('b'), Note('e'), Note('p'));
    inputter.RegisterKeyCodeMonitor(Key::F1, nullptr, Note('E'), nullptr);
    EXPECT_EQ(Poll(), "");
    Input::FeedKey(Key::F1, true);
    EXPECT_EQ(Poll(), "b");
    EXPECT_EQ(Poll(), "p");
    Input::FeedKey(Key::F1, false);
    EXPECT_EQ(Poll(), "Ee");
    EXPECT_EQ(Poll(), "");

    Input::FeedKey(Key::F1, true);
    inputter.SetIsEnabled(false);
    EXPECT_EQ(Poll(), "");
    inputter.SetIsEnabled(true);
    EXPECT_EQ(Poll(), "b");
    inputter.Release();
    EXPECT_EQ(Poll(), "");
}
