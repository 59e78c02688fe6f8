/*
 * Checks popup menus, tips and small placing widgets by simulated touches and button clicks. Menus
 * and actions are built on nodes, given their serialized fields by AddAuthored, clicked, and
 * compared after StepSeconds has let their motion end. The tests of tips depend on where a touch
 * begins and ends, and the position trigger is driven by hand through Update without a node.
 */
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "framework/ui/widgets/motion/popup_action.h"
#include "framework/ui/widgets/place/position_adjuster.h"
#include "framework/ui/widgets/place/position_trigger.h"
#include "framework/ui/widgets/place/progress_position_setter.h"
#include "framework/ui/widgets/pop_button.h"
#include "framework/ui/widgets/popup_menu.h"
#include "framework/ui/widgets/raycast_area.h"
#include "framework/ui/widgets/tips_behaviour.h"
#include "tests/framework/ui/widgets/author.h"
#include "tests/support/ui_test.h"

using namespace Tovin;
using Engine::Vec2;
using Engine::Vec3;

namespace {

using MenusAndTipsTest = UiTest;

struct CountingTips final : TipsBehaviour {
    void OnClickEmptyArea() override { ++taps; }
    int taps = 0;
};

TEST_F(MenusAndTipsTest, ATapBesideTheTipBeginsAndEndsThere) {
    const auto tip = MakeImage("Tip", {0, 0}, {100, 100});
    const auto friendly = MakeImage("Friend", {0, 300}, {100, 100});
    tip->Add<Engine::Canvas>();
    tip->Add<Engine::Raycaster>();
    const auto tips = tip->Add<CountingTips>();
    tips->AddWhiteObject({});
    tips->AddWhiteObject(friendly, true);

    // A tap counts when it begins and ends beside both the tip and its friend; 200,0 lies outside,
    // as the tip reaches 50 from the middle.
    const struct {
        Vec2 press, release;
        int taps;
    } cases[] = {
        {{0, 0}, {0, 0}, 0},     {{0, 0}, {200, 0}, 0},   {{200, 0}, {0, 0}, 0},
        {{0, 300}, {0, 300}, 0}, {{200, 0}, {200, 0}, 1},
    };
    for (const auto& c : cases) {
        tips->taps = 0;
        Press(c.press);
        Lift(c.release);
        EXPECT_EQ(tips->taps, c.taps) << c.press.x << " " << c.press.y;
    }
    tips->taps = 0;
    Press({200, 0});
    // Switched off, the component misses the lift, so this press must not be left over to pair
    // with the later lift at the same place.
    tips->SetEnabled(false);
    Lift({200, 0});
    tips->SetEnabled(true);
    Press({0, 0});
    Lift({200, 0});
    EXPECT_EQ(tips->taps, 0) << "that press was on the tip";
    // Nobody takes the destroyed friend off the white objects, yet a tap at its place has to
    // count.
    Engine::Destroy(friendly);
    Tap({0, 300});
    EXPECT_EQ(tips->taps, 1);
}

class PopupMenuTest : public UiTest {
protected:
    PopupMenuTest() {
        node = MakeImage("Menu", {0, 0}, {50, 50});
        node->Add<Engine::Button>();
        const auto root = MakeNode("Root", {0, 0}, {1, 1}, node);
        for (const char* name : {"A", "B", "C", "D"}) {
            const auto button = MakeImage(name, {0, 0}, {50, 20}, root);
            button->Add<Engine::Button>();
            MakeNode("Text", {0, 0}, {1, 1}, button)->Add<Engine::Text>();
        }
        MakeImage("Arrow", {0, 0}, {10, 10}, node);
    }
    // What stands where above the menu.
    std::string Shown() const {
        std::string shown;
        for (SceneObject* button : node->Find("Root")->Children())
            if (button->IsActive())
                shown += button->Name() + std::to_string(std::lround(button->LocalPosition().y)) + " ";
        return shown;
    }
    void Click() { node->Get<Engine::Button>()->onClick(); }
    static constexpr const char* kFields = R"({"m_ContextRoot": "Root", "m_ControllerButton": "."})";

    Ref<SceneObject> node;
};

TEST_F(PopupMenuTest, ShowsTheButtonsInUseFromTheLastOn) {
    const auto menu = AddAuthored<PopupMenu>(
        node, R"({"m_ContextRoot": "Root", "m_ControllerButton": ".", "m_DirImage": "Arrow"})");
    EXPECT_EQ(Shown(), "");
    std::string clicked;
    // Names go to the buttons from the last one up: D gets one and C gets two, 20 units higher,
    // the height of a button.
    for (const char* name : {"one", "two"})
        EXPECT_TRUE(menu->AddSubButton(name, [&, name] { clicked += name; }));
    Click();
    StepSeconds(1);
    EXPECT_EQ(Shown(), "C45 D25 ");
    // Half a turn may read as 180 or -180.
    EXPECT_NEAR(std::abs(node->Find("Arrow")->LocalEuler().z), 180, 0.1f);
    EXPECT_EQ(node->Find("Root/D/Text")->Get<Engine::Text>()->GetText(), "one");
    node->Find("Root/C")->Get<Engine::Button>()->onClick();
    EXPECT_EQ(clicked, "two");
    Click();
    EXPECT_EQ(Shown(), "C45 D25 ") << "on their way back";
    StepSeconds(1);
    EXPECT_EQ(Shown(), "");

    // Collapsed again before it was open, the arrow points back, too.
    Click();
    Step(2);
    Click();
    StepSeconds(1);
    EXPECT_NEAR(node->Find("Arrow")->LocalEuler().z, 0, 0.1f);

    // Two buttons are in use already, so these take the last of the four, and a fifth is refused
    // until the reset.
    EXPECT_TRUE(menu->AddCustomSubButton({}) && menu->AddCustomSubButton({}));
    EXPECT_FALSE(menu->AddSubButton("five", {}));
    menu->ResetSubButtons();
    EXPECT_TRUE(menu->AddSubButton("one", {}));
}

TEST_F(PopupMenuTest, HasKinds) {
    // This kind shows all four buttons without AddSubButton.
    AddAuthored<CustomPopopMeau>(node, kFields);
    Click();
    StepSeconds(1);
    EXPECT_EQ(Shown(), "A84 B64 C44 D24 ");

    const auto other = MakeImage("Other", {0, 0}, {50, 50});
    other->Add<Engine::Button>();
    const auto box = MakeNode("Box", {0, 0}, {10, 10}, other);
    AddAuthored<PopupAction>(other, R"({"m_ControlButton": ".", "m_PopItemArray": [
        {"m_ContextRoot": "Box", "m_StartPos": [100, 0, 0], "m_EndPos": [0, -50, 0]},
        {"m_ContextRoot": "", "m_AnimSpeed": 0}]})");
    // The second entry has a speed of 0 and must not keep the first from its places.
    StepSeconds(1);
    EXPECT_EQ(Vec2(box->LocalPosition()), Vec2(100, 0));
    other->Get<Engine::Button>()->onClick();
    StepSeconds(1);
    EXPECT_EQ(Vec2(box->LocalPosition()), Vec2(0, -50));
}

TEST_F(MenusAndTipsTest, ATipOpensTowardsTheMiddle) {
    const auto root = MakeNode("Root", {0, 0}, {750, 1334});
    const auto tip = MakeImage("Tip", {0, 0}, {200, 100}, root);
    const auto adjuster = AddAuthored<PositionAdjuster>(root, R"({"m_Root": "Tip", "m_Offset": [5, 0]})");
    // The pivot goes to the side of the tap: right and up gives 1,1, so the tip spreads left and
    // down towards the middle.
    const struct {
        Vec2 tap, pivot;
    } cases[] = {
        {{200, 300}, {1, 1}},
        {{-200, 300}, {0, 1}},
        {{-200, -300}, {0, 0}},
        {{200, -300}, {1, 0}},
    };
    for (const auto& c : cases) {
        Press(c.tap);
        // Takes no position itself, so the touch has to be down at this point.
        adjuster->AdjustPosition();
        EXPECT_EQ(tip->Rect()->Pivot(), c.pivot);
        EXPECT_EQ(tip->LocalScale().x, 0);
        StepSeconds(0.3);
        EXPECT_NEAR(tip->LocalScale().x, 1, 1e-4f);
        EXPECT_NEAR(glm::distance(Vec2(tip->LocalPosition()), c.tap + Vec2(5, 0)), 0, 0.1f);
        Lift(c.tap);
    }
}

TEST_F(MenusAndTipsTest, ATriggerFiresForEachMarkPassed) {
    PositionTrigger trigger;
    // Before Init there is nothing to watch, and the call has to do nothing.
    trigger.Update();
    float x = 0;
    int fired = 0;
    float step = 10;
    // The callback's result is the way to the next mark. From 10 on, moving to 45 passes 20, 30
    // and 40, three more calls; going back to 20 fires nothing.
    trigger.Init(
        {10, 0, 0}, [&] { return Vec3(x, 0, 0); },
        [&] {
            ++fired;
            return step;
        },
        PositionTrigger::DirMode::X);
    const struct {
        float x;
        int fired;
    } moves[] = {{9, 0}, {10, 1}, {45, 4}, {20, 4}};
    for (const auto& move : moves) {
        x = move.x;
        trigger.Update();
        EXPECT_EQ(fired, move.fired);
    }
    x = 60;
    // Mark 50 has been passed, but none of these steps moves it forward: 50 + 1e-9 is 50 again as
    // a float. The trigger has to stop after one call instead of looping.
    for (const float bad : {0.0f, -5.0f, 1e-9f}) {
        step = bad;
        fired = 0;
        trigger.Update();
        EXPECT_EQ(fired, 1) << bad;
    }
    EXPECT_TRUE(Logged("PositionTrigger"));
}

TEST_F(MenusAndTipsTest, PlacesPressesAndCatches) {
    const auto node = MakeNode("Node", {0, 0}, {100, 100});
    const auto setter = AddAuthored<ProgressPositionSetter>(
        node, R"({"m_Target": ".", "m_StartLocalPosition": [10, 0, 0], "m_EndLocalPosition": [20, 0, 0]})");
    // Progress isn't clamped: 10 + 1.5 * (20 - 10) = 25.
    setter->SetProgress(1.5f);
    EXPECT_EQ(node->LocalPosition().x, 25);
    // The node has no graphic, so this is what lets it catch the touches PopButton answers to.
    node->Add<RaycastArea>();
    node->Add<PopButton>();
    EXPECT_EQ(Hits({25, 0}), "Node");
    Press({25, 0});
    EXPECT_EQ(node->LocalScale(), Vec3(0.95f));
    Lift({25, 0});
    EXPECT_EQ(node->LocalScale(), Vec3(1));
}

} // namespace
