/*
 * Runs guide steps, written as sheet rows, against a small shop and simulates touches to see what
 * each command lets through. Commands block or watch touches, highlight a button, point a hand at
 * it, wait for time or sound, or open panels. Two records tell the outcome: Heard collects clicks
 * and the progress of the test command Do, and IsDone tells whether the guide is finished. Each
 * scenario needs Begin for a clean player and an open shop, then Run to start its guide.
 */
#include "engine/input/input.h"
#include "engine/render/renderer.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/button.h"
#include "engine/ui/raycaster.h"
#include "framework/guide/guide_names.h"
#include "framework/guide/panels/guide_hand_panel.h"
#include "framework/guide/panels/guide_highlight_mask.h"
#include "framework/guide/panels/highlight_mask_panel.h"
#include "tests/framework/guide/guide_test.h"

using namespace Tovin;
using Engine::Button;
using Engine::Touch;
using Engine::Vec2;
using Engine::Vec3;

namespace {

// A shop with the buttons Buy, 300 units left of the middle, and Leave, as many to the right. Guide 1 has one
// step.
class GuideCommandsTest : public GuideTest {
protected:
    // Panels are loaded from these JSON texts, so they must be in place before Install and Begin.
    // Each button has an Icon child, which lets a test hit the button through a child, and Dark
    // fills the whole mask panel so that it catches touches meant for the shop.
    GuideCommandsTest() {
        const auto button = [](const char* x) {
            return std::string(R"({"rect": {"pos": [)") + x +
                   R"(, 0], "size": [100, 100]}, "components": {"Image": {}, "Button": {}}, "children": {
                      "Icon": {"rect": {"size": [40, 40]}, "components": {"Image": {}}}}})";
        };
        files["assets/resources/Shop.json"] =
            PanelJson(1, "", R"("Buy": )" + button("-300") + R"(, "Leave": )" + button("300") + ",");
        files["assets/resources/Mask.json"] = R"({"rect": {"anchor": "stretch"}, "components":
            {"HighlightMaskPanel": {}, "Canvas": {}, "Raycaster": {}}, "children": {
            "Dark": {"rect": {"anchor": "stretch"}, "components": {"Image": {}}}}})";
        files["assets/resources/Hand.json"] = R"({"rect": {"anchor": "stretch"}, "components":
            {"GuideHandPanel": {"m_HandImage": "Hand", "m_Button": "Button"}, "Canvas": {}, "Raycaster": {}},
            "children": {"Button": {"rect": {}, "components": {"Image": {}, "Button": {}}}, "Hand": {"rect": {}}}})";
        Install();
        Begin();
    }

    // Also for another player.
    static void Begin() {
        // Stored progress has to go, or a guide finished in an earlier round would not start
        // again.
        Engine::Settings::DeleteAll();
        Kill();
        Register(Shop, "Shop");
        Register(Bag, "Bag");
        Register(int(UIID::TopMaskPanel), "Map");
        Register(int(EngineUI::HighlightMaskPanel), "Mask");
        Register(int(EngineUI::GuideHandPanel), "Hand");
        UIMgr::S->OpenPanel(Shop);
        Step(2);
        // The listeners are added to the freshly opened shop, and a click is noted as "!" and the
        // button's name. Take then discards what opening the shop has noted.
        for (const char* name : {"Buy", "Leave"})
            Named(name)->Get<Button>()->onClick.Add([name] { Heard::Note(std::string("!") + name); });
        Heard::Take();
    }
    static std::string Clicked() { return Heard::Take("!"); }

    static Ref<SceneObject> Named(const std::string& path) { return Find(Shop)->Node().Find(path); }
    // Builds guide 1 with the single step 101, whose finder looks for Buy in the shop; "#0" in a
    // command or trigger refers to that finder.
    static void Run(const std::string& command, const std::string& trigger = "EmptyTrigger") {
        Guides("1\tEmptyTrigger\t\t0\t\n");
        Steps("101\t1\t" + trigger + "\t" + command + "\tUINodeFinder:Shop,Buy\t0\t0\n");
        Start();
        Step(2);
    }
    static Vec2 PlaceOf(const std::string& name) {
        return ToScreen(*Named(name)->Rect(), {0, 0}, Root()->uiCamera());
    }
    static void Feed(Touch::Phase phase, const std::string& name) {
        Engine::Input::Feed(phase, PlaceOf(name));
        Step();
    }
    // Press and release come in separate frames, and two more let the guide react.
    static void Tap(const std::string& name) {
        Feed(Touch::Phase::Began, name);
        Feed(Touch::Phase::Ended, name);
        Step(2);
    }
    // Bang has the same number as the panel Bag, which lets a test tell a check by type from one
    // by number.
    enum class Noise { Bang = Bag }; // an event
    static bool IsBlocked() { return UIMgr::S->topPanelHideMask() != PanelHideMask::None; }
};

TEST_F(GuideCommandsTest, LetsOnlyOneNodeBeTouched) {
    Run("ButtonHackCommand:#0");
    EXPECT_TRUE(IsBlocked());
    Tap("Leave");
    // A press on one button and its release on the other is no click on either, in both
    // directions.
    Feed(Touch::Phase::Began, "Buy");
    Feed(Touch::Phase::Ended, "Leave");
    Feed(Touch::Phase::Began, "Leave");
    Feed(Touch::Phase::Ended, "Buy");
    EXPECT_EQ(Clicked(), "");
    EXPECT_FALSE(IsDone(1));

    // The starting values are the wrong ones, so the test also fails if the listener isn't called.
    bool wasDone = false, wasBlocked = true;
    // When the shop's own listener runs, the step must be finished and the block lifted, so the
    // click can already act on an unblocked game.
    Named("Buy")->Get<Button>()->onClick.Add([&] {
        wasDone = IsDone(1);
        wasBlocked = IsBlocked();
    });
    // The touch lands on the child image and still counts for Buy.
    Tap("Buy/Icon");
    EXPECT_EQ(Clicked(), "!Buy") << "once";
    EXPECT_TRUE(wasDone && !wasBlocked);
    Tap("Leave");
    EXPECT_EQ(Clicked(), "!Leave");
}

TEST_F(GuideCommandsTest, NeverLocksTheGameWhenTheNodeVanishes) {
    // Every way in which a player could be left with a blocked screen and nothing to tap.
    const std::pair<const char*, std::function<void()>> ways[] = {
        {"destroyed", [] { Engine::Destroy(Named("Buy")); }},
        {"deactivated", [] { Named("Buy")->SetActive(false); }},
        {"closed", [] { UIMgr::S->ClosePanelAsUIID(Shop); }},
        {"hidden", [] { UIMgr::S->SetPanelVisible(Shop, false); }},
        {"off the screen",
         [] {
             Named("Buy")->Rect()->SetAnchoredPosition({5000, 0});
         }},
    };
    for (const std::string command :
         {"ButtonHackCommand:#0", "HighlightUICommand:#0", "GuideHandCommand:#0"}) {
        for (const auto& [name, vanish] : ways) {
            const bool isGone = std::string(name) != "hidden" && std::string(name) != "off the screen";
            // A node that is merely out of sight is tested with the blocking command alone.
            if (!isGone && command != "ButtonHackCommand:#0") continue;
            // The last way has damaged the shop, so each round starts with a new one.
            Begin();
            Run(command);
            vanish();
            Step(3);
            EXPECT_FALSE(IsBlocked()) << command << ' ' << name;
            EXPECT_FALSE(Find(int(EngineUI::HighlightMaskPanel))) << name;
            EXPECT_FALSE(Find(int(EngineUI::GuideHandPanel))) << name;
        }
    }
}

TEST_F(GuideCommandsTest, WaitsForAButton) {
    Run("ButtonCommand:#0");
    // Unlike the hack command, this one only watches: Leave can still be clicked, but it doesn't
    // finish the step.
    Tap("Leave");
    EXPECT_FALSE(IsDone(1));
    Tap("Buy");
    EXPECT_TRUE(IsDone(1));
    EXPECT_EQ(Clicked(), "!Leave !Buy");
}

TEST_F(GuideCommandsTest, LiftsANodeAboveTheDark) {
    Run("HighlightUICommand:#0;ButtonCommand:#0");
    Step(20);
    Tap("Leave");
    EXPECT_EQ(Clicked(), "") << "the dark covers it";
    // Looks up both sorting orders on each call, because renumbering changes them. The difference
    // must stay 1, directly above the dark.
    const auto aboveMask = [] {
        return Named("Buy")->Get<Engine::Canvas>()->SortingOrder() -
               Find(int(EngineUI::HighlightMaskPanel))->GetSortOrder();
    };
    EXPECT_EQ(aboveMask(), 1);

    // The manager numbers all canvases anew.
    Find(Shop)->SetSortingOrderDirty();
    Step(10);
    EXPECT_EQ(aboveMask(), 1);

    Tap("Buy");
    Step();
    EXPECT_EQ(Clicked(), "!Buy");
    EXPECT_FALSE(Find(int(EngineUI::HighlightMaskPanel)));
    // Buy had neither component in the shop's JSON. Both were added to lift it and must be gone
    // afterwards.
    EXPECT_FALSE(Named("Buy")->Get<Engine::Canvas>() || Named("Buy")->Get<Engine::Raycaster>());
    Tap("Leave");
    EXPECT_EQ(Clicked(), "!Leave");
}

TEST_F(GuideCommandsTest, MayLeaveTheDarkToTheNextStep) {
    Guides("1\tEmptyTrigger\t\t0\t\n");
    // The second argument, 0, leaves the mask open when step 101 is done. Step 102 follows 101 and
    // keeps the guide going until Do ends.
    Steps(
        "101\t1\tUINodeVisibleTrigger:#0\tHighlightUICommand:#0,0;ButtonCommand:#0\tUINodeFinder:Shop,"
        "Buy\t0\t0\n"
        "102\t1\tEmptyTrigger\tDo:next\t\t101\t0\n");
    Start();
    Step(2);
    // Hiding Buy takes away what the trigger asks for, so the step is suspended rather than
    // finished and the mask has to close.
    Named("Buy")->SetActive(false);
    UIMgr::S->SetPanelSortingOrderDirty();
    Step(2);
    EXPECT_FALSE(Find(int(EngineUI::HighlightMaskPanel))) << "but not when the step is suspended";
    Named("Buy")->SetActive(true);
    UIMgr::S->SetPanelSortingOrderDirty();
    Step(3);
    Tap("Buy");
    EXPECT_TRUE(Find(int(EngineUI::HighlightMaskPanel)));
    Do::End("next");
    EXPECT_TRUE(IsDone(1));
    EXPECT_FALSE(Find(int(EngineUI::HighlightMaskPanel))) << "nobody would ever lift it";
}

TEST_F(GuideCommandsTest, PointsAHandThatFollows) {
    // The offset 0|-40|0 puts the hand 40 units below the button, which is what away measures.
    Run("GuideHandCommand:#0,1,0|-40|0");
    const auto hand = Find(int(EngineUI::GuideHandPanel))->Node().Find("Hand");
    const auto away = [&] { return Vec2(hand->LocalPosition() - Named("Buy")->LocalPosition()); };
    EXPECT_NEAR(away().x, 0, 0.01f);
    EXPECT_NEAR(away().y, -40, 2);
    Named("Buy")->Rect()->SetAnchoredPosition({0, 0});
    Step(2);
    EXPECT_NEAR(away().x, 0, 0.01f);
    EXPECT_NEAR(away().y, -40, 2) << "also in the very middle of the screen";

    // Opened directly and not by a command, the panel has no node to follow, so its own button
    // takes the tap.
    UIMgr::S->OpenTopPanel(EngineUI::GuideHandPanel);
    Step();
    Find(int(EngineUI::GuideHandPanel))->Node().Find("Button")->Get<Button>()->onClick();
    EXPECT_TRUE(IsDone(1)) << "a hand without a node is tapped itself";
}

TEST_F(GuideCommandsTest, WaitsForTimeAndSounds) {
    Run("DelayCommand:1");
    StepSeconds(0.9);
    EXPECT_FALSE(IsDone(1));
    StepSeconds(0.2);
    EXPECT_TRUE(IsDone(1));

    for (const bool ends : {true, false}) {
        Begin();
        // The sound doesn't exist. With 1 the step waits for its end, which a missing sound must
        // not hold up; with 0 the step stays open, and the pause keeps the screen blocked.
        Run(std::string("EventPauseCommand;PlayAudioCommand:Audio/Missing,") + (ends ? "1" : "0"));
        StepSeconds(1);
        EXPECT_EQ(IsDone(1), ends);
        EXPECT_EQ(IsBlocked(), !ends);
    }
}

TEST_F(GuideCommandsTest, OpensAllowedPanelsOnly) {
    // Only the first of these may be opened from a sheet. The other is refused with a log entry
    // naming sheet, row and column, yet the step ends so that the guide can't get stuck.
    for (const char* member : {"MaskPanel", "AdTestPanel"}) {
        Begin();
        Register(int(EngineUI::MaskPanel), "Map");
        Run(std::string("OpenPanelCommand:Tovin.EngineUI,") + member);
        EXPECT_TRUE(IsDone(1)) << "also when it opens nothing";
        EXPECT_EQ(bool(Find(int(EngineUI::MaskPanel))), std::string(member) == "MaskPanel");
    }
    EXPECT_TRUE(Logged("(guide_step 101, Command)"));

    // An event's number is no way to a panel that sheets may not open.
    Begin();
    // Noise becomes known to the sheets as an event type only. If the command went by the number,
    // Bang would open Bag.
    GuideNames::S->AllowEvents<Noise>();
    Run("OpenPanelCommand:" + Engine::TypeName<Noise>() + ",Bang");
    EXPECT_TRUE(IsDone(1));
    EXPECT_FALSE(Find(Bag));
}

TEST_F(GuideCommandsTest, FollowsTheTopPanelAndEvents) {
    // Both conditions must hold: the shop is on top already, so the event is what starts the
    // command. Do notes "+a" at its start and "~a" when it is suspended.
    Run("Do:a", "TopPanelTrigger:Shop;EventTrigger:Tovin.EngineEventID,OnDateUpdate");
    EventSystem::S->Send(EngineEventID::OnDateUpdate);
    EXPECT_EQ(Heard::Take("+"), "+a");
    UIMgr::S->OpenTopPanel(EngineUI::GuideHandPanel);
    Step();
    EXPECT_EQ(Heard::Take("~"), "") << "a guide's own panels don't count";
    UIMgr::S->OpenTopPanel(Bag);
    Step();
    EXPECT_EQ(Heard::Take("~"), "~a");
    // With the shop on top again the step resumes, as the event was remembered through the
    // suspension.
    UIMgr::S->ClosePanelAsUIID(Bag);
    Step();
    EXPECT_EQ(Heard::Take("+"), "+a") << "the event isn't needed again";
}

} // namespace
