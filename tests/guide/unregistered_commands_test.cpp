/*
 * Each case starts a guide of two steps whose first step is the command to be tested and whose
 * second step just runs. From the state of the two it can be told whether nothing ended, the step
 * ended or the whole guide was skipped. Stored settings are deleted and the last guide is killed
 * between cases, so that a guide done in one case can start again in the next.
 */
#include "guide/commands/unregistered_commands.h"

#include "engine/input/input.h"
#include "engine/render/camera.h"
#include "engine/ui/button.h"
#include "guide/panels/unregistered_panels.h"
#include "tests/framework/guide/guide_test.h"

using Engine::Touch;
using Tovin::EngineEventID;
using Tovin::EventSystem;
using Tovin::UIID;
using Tovin::UIMgr;

static const Engine::RegisterComponent<TestPanel> skipTestPanelRegistered;

namespace {

// As the sheets would use them if they were registered. Guide 1 has two steps.
class UnregisteredCommands : public GuideTest {
protected:
    // Step 102 names 101 as the one before it, so "next" can only run once the command has ended.
    // The frames at the end give the command time to begin and open its panel.
    static void Run(const std::string& command) {
        Tovin::GuideMgr::S->RegisterGuideCommand<SkipGuideCommand>();
        Tovin::GuideMgr::S->RegisterGuideCommand<EventCommand>();
        Tovin::GuideMgr::S->RegisterGuideCommand<Corvanta::Game::ScreenTouchCommand>();
        Guides("1\tEmptyTrigger\t\t0\t\n");
        Steps("101\t1\tEmptyTrigger\t" + command + "\t\t0\t0\n102\t1\tEmptyTrigger\tDo:next\t\t101\t0\n");
        Start();
        Step(2);
    }
    // "guide", "step" or nothing.
    static std::string Ended() { return IsDone(1) ? "guide" : Do::s_Running.contains("next") ? "step" : ""; }
};

} // namespace

// A touch on the button skips the guide, while one on its ribbon, or on the background where that
// is wanted, ends only the step.
TEST_F(UnregisteredCommands, SkipAStepOrTheWholeGuide) {
    // The button with a picture over it, a ribbon that hangs out of it, and what lies around.
    files["assets/resources/SkipGuidePanel.json"] = R"({"rect": {"anchor": "stretch"}, "components": {
        "SkipGuidePanel": {"m_SkipButton": "SkipButton", "m_Text0": "SkipButton/Words"}, "Canvas": {}, "Raycaster": {}},
        "children": {
            "BgButton": {"rect": {"size": [600, 600]}, "components": {"Image": {}, "Button": {}}},
            "SkipButton": {"rect": {"size": [100, 100]}, "components": {"Image": {}, "Button": {}}, "children": {
                "Words": {"rect": {}, "components": {"Text": {}}},
                "Arrow": {"rect": {"size": [80, 80]}, "components": {"Image": {}}},
                "Ribbon": {"rect": {"pos": [100, 0], "size": [80, 80]}, "components": {"Image": {}}}}}}})";
    Install();
    // The ribbon is a child of the button but lies beside it: the button reaches 50 from its
    // middle, and the ribbon starts at 60. Arrow and ribbon therefore tell a touch inside the
    // button from one that merely belongs to it. In the last row the finger goes down on the
    // background and comes up on the button, which is no click on either.
    const struct {
        const char *needsBackground, *pressed, *released, *ended;
    } cases[]{{"0", "SkipButton/Arrow", "SkipButton/Arrow", "guide"},
              {"1", "SkipButton/Arrow", "SkipButton/Arrow", "guide"},
              {"0", "SkipButton/Ribbon", "SkipButton/Ribbon", "step"},
              {"0", "BgButton", "BgButton", ""},
              {"1", "BgButton", "BgButton", "step"},
              {"0", "BgButton", "SkipButton", ""}};
    for (const auto& [needsBackground, pressed, released, ended] : cases) {
        SCOPED_TRACE(std::string(needsBackground) + " " + pressed + " " + released);
        Engine::Settings::DeleteAll();
        Kill();
        Register(int(UIID::SkipGuidePanel), "SkipGuidePanel");
        Register(int(UIID::TopMaskPanel), "Map");
        Run(std::string("SkipGuideCommand:") + needsBackground);
        const auto panel = Find(int(UIID::SkipGuidePanel));
        ASSERT_TRUE(panel);
        int clicks = 0;
        panel->Node().Find("SkipButton")->Get<Engine::Button>()->onClick.Add([&] { ++clicks; });
        // Touches go through Input and the raycast, so what lies on top at that place decides who
        // gets them. The background reaches 300 from its middle, so 250 is still on it and clear
        // of the button and the ribbon.
        const auto feed = [&](Touch::Phase phase, const char* name) {
            // The background is touched near its corner.
            const Engine::Vec2 aside =
                std::string(name) == "BgButton" ? Engine::Vec2(-250, -250) : Engine::Vec2(0);
            const auto node = panel->Node().Find(name);
            Engine::Input::Feed(phase, ToScreen(*node->Rect(), aside, Root()->uiCamera()));
            Step();
        };
        feed(Touch::Phase::Began, pressed);
        feed(Touch::Phase::Ended, released);
        EXPECT_EQ(Ended(), ended);
        // The button's own onClick runs whenever something ends, also when it was the background
        // that was touched.
        EXPECT_EQ(clicks, *ended ? 1 : 0);
        // An empty string starts with its closing zero, so this says that the mask is given back
        // exactly when something ended.
        EXPECT_EQ(UIMgr::S->topPanelHideMask() == Tovin::PanelHideMask::None, *ended != 0);
    }
}

TEST_F(UnregisteredCommands, WaitForAnyOfSeveralEventsOrAnyTouch) {
    const std::string kDay = "Tovin.EngineEventID,OnDateUpdate", kLost = "Tovin.EngineEventID,Nonsense",
                      kFocus = "Tovin.EngineEventID,OnApplicationFocusChange";
    // Events are given as pairs of type and name. The first command has two pairs and ends with
    // either event. The second names an event that doesn't exist, which must not spoil the pair
    // after it. The last has three words, so one type lacks its name, and the command doesn't end
    // even with the valid event.
    const struct {
        std::string command;
        bool isEnded;
    } cases[]{{"EventCommand:" + kFocus + "," + kDay, true},
              {"EventCommand:" + kLost + "," + kDay, true},
              {"EventCommand:" + kDay + ",Tovin.EngineEventID", false}};
    Install();
    for (const auto& [command, isEnded] : cases) {
        Engine::Settings::DeleteAll();
        Kill();
        Run(command);
        // Still waiting: the command must not end by itself.
        EXPECT_EQ(Ended(), "") << command;
        EventSystem::S->Send(EngineEventID::OnDateUpdate);
        EXPECT_EQ(Ended(), isEnded ? "step" : "") << command;
    }
    EXPECT_TRUE(Logged("=========event command params erro========="));

    Engine::Settings::DeleteAll();
    Kill();
    Run("ScreenTouchCommand");
    EXPECT_EQ(Ended(), "");
    // The beginning of a touch is enough, wherever it is, and no release is needed.
    Engine::Input::Feed(Touch::Phase::Began, {3, 3});
    Step();
    EXPECT_EQ(Ended(), "step");
}
