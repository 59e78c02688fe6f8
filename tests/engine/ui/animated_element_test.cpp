/*
 * Drives an animated element through showing and hiding, and checks its visibility, its motion and
 * the order of its events. MakeElement attaches listeners that append a word per event to a
 * string, and Take returns and empties it, so one comparison covers order and number. Time moves
 * on only through Step and StepSeconds, which lets the tests look into the middle of an animation.
 */
#include "engine/ui/animated_element.h"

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
        // Fields, name and the hidden start are set before Initialize, as the element is expected
        // to be hidden right after it.
        made->Fields(reader);
        made->SetElementName("Panel");
        made->SetStartHidden(true);
        made->Initialize();
        made->InStarted().Add([this] { events += "in "; });
        made->InFinished().Add([this] { events += "shown "; });
        made->OutStarted().Add([this] { events += "out "; });
        made->OutFinished().Add([this] { events += "hidden "; });
        return made;
    }
    std::string Take() { return std::exchange(events, {}); }
    std::string events;
};

} // namespace

TEST_F(AnimatedElementTest, ComesAndGoesByNameInTheWholeScene) {
    const auto element = MakeElement();
    const auto group = element->Node().Get<CanvasGroup>();
    EXPECT_FALSE(element->IsVisible());
    EXPECT_EQ(group->Alpha(), 0);
    // A hidden element must not catch touches meant for what lies behind it.
    EXPECT_FALSE(group->BlocksRaycasts());

    // The result is the number of elements addressed. The second call gives 0 although the name
    // fits, because the second argument narrows the choice.
    EXPECT_EQ(AnimatedElement::ShowAll("Other") + AnimatedElement::ShowAll("Panel", "Menu"), 0);
    EXPECT_EQ(AnimatedElement::ShowAll("Panel"), 1);
    // Visibility changes with the request, before the animation has run.
    EXPECT_TRUE(element->IsVisible());
    Step(10);
    EXPECT_EQ(Take(), "in ");
    // The default motion overshoots its final size before it settles at 1.
    EXPECT_GT(element->Node().LocalScale().x, 1);
    StepSeconds(0.4);
    EXPECT_EQ(Take(), "shown ");
    EXPECT_EQ(element->Node().LocalScale(), Vec3(1));
    EXPECT_EQ(group->Alpha(), 1);
    EXPECT_TRUE(group->BlocksRaycasts());

    AnimatedElement::HideAll("Panel");
    EXPECT_FALSE(element->IsVisible());
    StepSeconds(0.4);
    EXPECT_EQ(Take(), "out hidden ");
    EXPECT_EQ(group->Alpha(), 0);
}

TEST_F(AnimatedElementTest, EveryHidingEnds) {
    const struct {
        const char* what;
        const char* fields;
        // The first function prepares the state before Hide, the second interferes while hiding is
        // under way. Either may be empty.
        std::function<void(AnimatedElement&)> before, after;
    } cases[] = {
        {"shown", "{}", [](auto& e) { e.Show(); StepSeconds(1); }, {}},
        {"while it is being shown", "{}", [](auto& e) { e.Show(); Step(3); }, {}},
        {"never shown", "{}", {}, {}},
        {"no length", R"({"m_OutSeconds": 0})", [](auto& e) { e.Show(); StepSeconds(1); }, {}},
        {"no motion", R"({"m_In": "None", "m_Out": "None"})", [](auto& e) { e.Show(); Step(); }, {}},
        {"asked twice", "{}", [](auto& e) { e.Show(); StepSeconds(1); }, [](auto& e) { Step(); e.Hide(); }},
        {"cut short", "{}", [](auto& e) { e.Show(); StepSeconds(1); }, [](auto& e) { Step(); e.Hide(true); }},
        {"inactive", "{}", [](auto& e) { e.Show(); StepSeconds(1); }, [](auto& e) { e.Node().SetActive(false); }},
        {"paused game", "{}", [](auto& e) { e.Show(); StepSeconds(1); }, [](auto&) { Clock::SetTimeScale(0); }},
        {"tweens killed", "{}", [](auto& e) { e.Show(); StepSeconds(1); },
         [](auto& e) { Tweens::KillAll(Ref<SceneObject>(&e.Node())); }},
    };
    for (const auto& c : cases) {
        const auto element = MakeElement(c.fields);
        if (c.before) c.before(*element);
        // Drops the events of the preparation, so that those of hiding alone are compared.
        Take();
        element->Hide();
        if (c.after) c.after(*element);
        StepSeconds(0.4);
        // Both events come once each, even if the element was never shown, Hide was called twice
        // or game time stands still.
        EXPECT_EQ(Take(), "out hidden ") << c.what;
        // Undoes the paused case, which would otherwise hold for the cases after it.
        Clock::SetTimeScale(1);
        Destroy(Ref<SceneObject>(&element->Node()));
    }
}

TEST_F(AnimatedElementTest, ShownAgainItStays) {
    const auto element = MakeElement(R"({"m_In": "Fade", "m_Out": "Fade"})");
    element->Show();
    StepSeconds(1);
    element->Hide();
    Step(3);
    element->Show();
    StepSeconds(1);
    // The interrupted hiding must not report "hidden" later, after the element has been shown
    // again.
    EXPECT_EQ(Take(), "in shown out in shown ");
    // A panel that was closed without its animation plays it again when it is reopened.
    element->Show();
    EXPECT_EQ(element->Node().Get<CanvasGroup>()->Alpha(), 0);
}

TEST_F(AnimatedElementTest, SlidesOnTopOfWhereOthersPutIt) {
    const auto element = MakeElement(R"({"m_In": "SlideUp", "m_Out": "SlideUp"})");
    SceneObject& node = element->Node();
    element->Show();
    // The slide begins one height of the panel, 300, below its place, and does so before the first
    // step.
    EXPECT_NEAR(node.LocalPosition().y, -300, 0.01f);
    StepSeconds(1);
    EXPECT_NEAR(node.LocalPosition().y, 0, 0.01f);
    element->Hide();
    Step(3);
    // The panel manager parks a closed panel at once, and puts it back when it opens.
    node.SetLocalPosition({5000, 5000, 0});
    StepSeconds(1);
    node.SetLocalPosition({0, 0, 0});
    element->Show();
    StepSeconds(1);
    // The slide may add and take back its own offset alone. Had it remembered a place from before
    // the parking, or left some offset behind, the panel wouldn't end at 0.
    EXPECT_NEAR(node.LocalPosition().y, 0, 0.01f);
}
