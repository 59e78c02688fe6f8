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
    EXPECT_FALSE(group->BlocksRaycasts());

    EXPECT_EQ(AnimatedElement::ShowAll("Other") + AnimatedElement::ShowAll("Panel", "Menu"), 0);
    EXPECT_EQ(AnimatedElement::ShowAll("Panel"), 1);
    EXPECT_TRUE(element->IsVisible());
    Step(10);
    EXPECT_EQ(Take(), "in ");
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
        double secondsShown; // none: it never was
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
        Take();
        element->Hide();
        Step();
        if (c.meanwhile) c.meanwhile(*element);
        StepSeconds(0.4);
        EXPECT_EQ(Take(), "out hidden ") << c.what;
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
    EXPECT_EQ(Take(), "in shown out in shown ");
    // A panel that was closed without its animation plays it again when it is reopened.
    element->Show();
    EXPECT_EQ(element->Node().Get<CanvasGroup>()->Alpha(), 0);
}

TEST_F(AnimatedElementTest, SlidesOnTopOfWhereOthersPutIt) {
    const auto element = MakeElement(R"({"m_In": "SlideUp", "m_Out": "SlideUp"})");
    SceneObject& node = element->Node();
    element->Show();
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
    EXPECT_NEAR(node.LocalPosition().y, 0, 0.01f);
}
