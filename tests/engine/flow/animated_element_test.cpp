/*
 * Takes an element that animates in and out through showing, hiding, interruption and reuse, and
 * checks how it is seen, whether it can be hit and which events it sends. Tests build their
 * element, mostly with MakeElement, let time pass with Step or StepSeconds and then compare the
 * events gathered in one string. The animation works on the node's look and not on its own
 * position and scale, so the game can move the node meanwhile.
 */
#include "engine/flow/animated_element.h"
#include "engine/scene/scene_object.h"

#include "tests/support/ui_test.h"

using namespace Engine;

namespace {

class AnimatedElementTest : public UiTest {
protected:
    // As an animated panel sets its element up.
    Ref<AnimatedElement> MakeElement(const char* fields = "{}") {
        const auto node = MakeImage("panel", {0, 0}, {400, 300});
        const auto made = node->Add<AnimatedElement>();
        const auto data = JsonDocument::Parse(fields, "element");
        FieldReader reader(data.Root());
        made->Fields(reader);
        made->SetElementName("Panel");
        made->SetStartHidden(true);
        made->Initialize();
        // The listeners come after Initialize, so nothing sent during the setup gets into the
        // record.
        made->InStarted().Add([this] { events += "in "; });
        made->InFinished().Add([this] { events += "shown "; });
        made->OutStarted().Add([this] { events += "out "; });
        made->OutFinished().Add([this] { events += "hidden "; });
        return made;
    }
    static float Opacity(const AnimatedElement& element) { return Look::Of(element.Node()).opacity; }
    // The exchange leaves the record empty, so the next check sees just what was sent since this
    // one.
    std::string Take() { return std::exchange(events, {}); }
    std::string events;
};

} // namespace

TEST_F(AnimatedElementTest, ComesAndGoes) {
    const auto element = MakeElement();
    EXPECT_FALSE(element->IsVisible());
    EXPECT_EQ(Opacity(*element), 0);
    // The same point hits the panel further down, once it is shown; while hidden, it lets the
    // pointer through.
    EXPECT_EQ(Hits({0, 0}), "");

    element->Show();
    EXPECT_TRUE(element->IsVisible());
    Step(10);
    EXPECT_EQ(Take(), "in ");
    // Wider than the panel's own 400: by the tenth frame the default motion has gone beyond full
    // size, before it settles.
    EXPECT_GT(SeenWidth(element->Node()), 401);
    StepSeconds(0.4);
    EXPECT_EQ(Take(), "shown ");
    EXPECT_FALSE(element->Node().HasLook());
    EXPECT_EQ(Hits({0, 0}), "panel");

    // Neither call may hide it: one has a wrong name, the other the right name with a second word
    // this element was never given.
    AnimatedElement::HideAll("Other");
    AnimatedElement::HideAll("Panel", "Menu");
    EXPECT_TRUE(element->IsVisible());
    AnimatedElement::HideAll("Panel");
    // It counts as hidden and can't be hit from the call on, though its out animation has yet to
    // run.
    EXPECT_FALSE(element->IsVisible());
    EXPECT_EQ(Hits({0, 0}), "");
    StepSeconds(0.4);
    EXPECT_EQ(Take(), "out hidden ");
    EXPECT_EQ(Opacity(*element), 0);
}

TEST_F(AnimatedElementTest, EveryHidingEnds) {
    // In each case the element is shown for a while or not at all, then hidden and perhaps
    // disturbed. Whatever happens, the start and the end of the hiding must be reported once each,
    // within 0.4 s.
    const struct {
        const char* what;
        const char* fields;
        double secondsShown; // none: it never was
        // Left empty where nothing disturbs the hiding; calling an empty std::function would
        // throw, hence the test before the call.
        std::function<void(AnimatedElement&)> meanwhile;
    } cases[] = {
        {"shown", "{}", 1},
        {"while it is being shown", "{}", 0.1},
        {"never shown", "{}", 0},
        {"no length", R"({"m_OutSeconds": 0})", 1},
        {"no motion", R"({"m_In": "None", "m_Out": "None"})", 1},
        {"asked twice", "{}", 1, [](auto& element) { element.Hide(); }},
        {"cut short", "{}", 1, [](auto& element) { element.Hide(true); }},
        {"inactive", "{}", 1, [](auto& element) { element.Node().SetActive(false); }},
        {"paused game", "{}", 1, [](auto&) { Clock::SetTimeScale(0); }},
        {"tweens killed", "{}", 1, [](auto& element) { Tweens::KillAll(Ref<SceneObject>(&element.Node())); }},
    };
    for (const auto& c : cases) {
        const auto element = MakeElement(c.fields);
        if (c.secondsShown > 0) element->Show();
        StepSeconds(c.secondsShown);
        // Drops the events of the showing, which depend on how long it lasted.
        Take();
        element->Hide();
        // Lets the hiding get under way, so that the disturbance meets it in its course and not
        // before its first frame.
        Step();
        if (c.meanwhile) c.meanwhile(*element);
        StepSeconds(0.4);
        EXPECT_EQ(Take(), "out hidden ") << c.what;
        // The time scale is global and the paused case leaves it at 0, which would also stop the
        // cases after it.
        Clock::SetTimeScale(1);
        Destroy(Ref<SceneObject>(&element->Node()));
    }
}

TEST_F(AnimatedElementTest, ShownAgainItStays) {
    const auto element = MakeElement(R"({"m_In": "Fade", "m_Out": "Fade"})");
    element->Show();
    StepSeconds(1);
    element->Hide();
    // Three frames are 0.05 s, enough for the hiding to start but not to end: hence "out " without
    // "hidden " below.
    Step(3);
    element->Show();
    StepSeconds(1);
    EXPECT_EQ(Take(), "in shown out in shown ");
    // A panel that was closed without its animation plays it again when it is reopened.
    element->Show();
    EXPECT_EQ(Opacity(*element), 0);
}

TEST_F(AnimatedElementTest, LeavesTheObjectToTheGame) {
    const auto element = MakeElement(R"({"m_In": "SlideUp", "m_Out": "Pop"})");
    SceneObject& node = element->Node();
    element->Show();
    // The slide begins 300 below the panel's place while the node's own position stays 0, so the
    // offset is in the look alone.
    EXPECT_NEAR(SeenPlace(node).y, -300, 0.01f);
    EXPECT_EQ(node.LocalPosition().y, 0);
    // The loop below takes 40 frames, about 0.67 s, so these tweens of 1 s outlast it. In the end
    // the node must be seen just where they lead: 50 up, and at twice its width of 400.
    Tweens::LocalMove(&node, {0, 50, 0}, 1);
    Tweens::Scale(&node, 2, 1);
    // Hidden, parked, put back and shown, all while it moves both ways.
    for (int i = 0; i < 10; ++i) {
        Step(2);
        element->Hide();
        node.SetLocalPosition({5000, 5000, 0});
        Step(2);
        node.SetLocalPosition({0, 0, 0});
        element->Show();
    }
    StepSeconds(1);
    EXPECT_NEAR(SeenPlace(node).y, 50, 0.01f);
    EXPECT_NEAR(SeenWidth(node), 800, 0.01f);
}

TEST_F(AnimatedElementTest, TurnsBackWithoutAJump) {
    const auto element = MakeElement(R"({"m_In": "SlideUp", "m_Out": "SlideLeft", "m_OutSeconds": 1})");
    const auto node = Ref<SceneObject>(&element->Node());
    element->Show();
    for (const bool hides : {true, false, true, false}) {
        Step(5);
        // The two directions slide along different axes, so turning back has to start from the
        // present offset. The call itself may not move what is seen, but the next frame must move
        // it by more than 1.
        const Vec2 before = SeenPlace(*node);
        hides ? element->Hide() : element->Show();
        EXPECT_NEAR(glm::distance(before, SeenPlace(*node)), 0, 0.01f);
        Step();
        EXPECT_GT(glm::distance(before, SeenPlace(*node)), 1);
    }
    StepSeconds(1);
    EXPECT_FALSE(node->HasLook());
}

TEST_F(AnimatedElementTest, EndsAHidingThatBeganBeforeItWoke) {
    const auto sleeping = MakeNode("Sleeping", {0, 0}, {100, 100});
    sleeping->SetActive(false);
    const auto element = sleeping->Add<AnimatedElement>();
    element->OutFinished().Add([this] { events += "hidden "; });
    // The node is inactive and hasn't had a frame yet. The end of this hiding must still be
    // reported once the node is active, with the opacity left at 0.
    element->Hide();
    Step();
    sleeping->SetActive(true);
    StepSeconds(1);
    EXPECT_EQ(Take(), "hidden ");
    EXPECT_EQ(Opacity(*element), 0);
}

TEST_F(AnimatedElementTest, StartsAnewInAPooledObjectsNextLife) {
    const auto element = MakeElement();
    element->SetStartHidden(false);
    const auto entering = MakeNode("Entering", {0, 0}, {10, 10}, &element->Node())->Add<AnimatedElement>();
    entering->SetAnimateAtStart(true);
    element->Hide();
    Step(3);
    // The parent was in the middle of a hiding, yet is back at full opacity at once, as it no
    // longer starts hidden. The same call reaches the child, whose entrance begins at 0.
    AnimatedElement::StartAnew(element->Node());
    EXPECT_EQ(Opacity(*element), 1);
    EXPECT_EQ(Opacity(*entering), 0);
    // A hiding left over from the former life would have time to pull the parent's opacity to 0
    // here.
    StepSeconds(1);
    EXPECT_EQ(Opacity(*element), 1) << "the hiding is over";
    EXPECT_EQ(Opacity(*entering), 1);
}
