/*
 * Drives buttons, toggles, toggle groups and sliders with simulated fingers and checks what a
 * player would see or a listener would hear. Each test builds its controls under the fixture's
 * canvas and feeds Press, MoveTo, Lift or Tap at places counted from the middle of the screen.
 * Step runs frames where an animation or an update has to go on before the check. Authored fields
 * are set by handing a visitor to Fields, either a JSON reader or a small struct, and the last
 * test reads a whole form from a template.
 */
#include "engine/scene/scene_object.h"
#include "engine/templates/template.h"
#include "engine/ui/button.h"
#include "engine/ui/disabled_content.h"
#include "engine/ui/input_field.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/slider.h"
#include "engine/ui/toggle.h"
#include "tests/support/ui_test.h"

using namespace Engine;

namespace {

class ControlsTest : public UiTest {};

// Stands in for a template that names a picture of the pressed button.
struct SetPressedSprite {
    Ref<Sprite> sprite;
    void operator()(std::string_view name, Ref<Sprite>& field) const {
        // Only the field of this name is written; a sprite field of another name keeps what it
        // has.
        if (name == "m_PressedSprite") field = sprite;
    }
    // Takes the fields of all other types, so that Fields compiles with this visitor. For a
    // Ref<Sprite> the overload above wins, as a plain function is preferred to an equally good
    // template.
    template <class T> void operator()(std::string_view, T&) const {}
};

TEST_F(ControlsTest, AnswerTheFingerInTheSameFrameAndSpringBack) {
    const auto node = MakeImage("Button", {0, 0}, {200, 100});
    // At twice its size the button is 400 wide, so the checks can tell a press effect that
    // multiplies the object's scale from one that replaces it.
    node->SetLocalScale(2);
    node->Add<Button>();
    Press({0, 0});
    // The test calls no Step before this check: more than 10 of the 400 units must be gone right
    // after the press.
    EXPECT_LT(SeenWidth(*node), 390);
    Step(30);
    EXPECT_NEAR(400 * 0.94f, SeenWidth(*node), 0.1f);
    MoveTo({0, 300});
    Step(30);
    EXPECT_NEAR(400, SeenWidth(*node), 0.01f) << "a finger that left lets go";
    MoveTo({0, 0});
    EXPECT_LT(SeenWidth(*node), 399) << "and presses again when it returns";
    // Switching the object off and on drops the press at once, without a Step to ease it back to
    // 400.
    node->SetActive(false);
    node->SetActive(true);
    EXPECT_NEAR(400, SeenWidth(*node), 0.01f);
    EXPECT_EQ(Vec3(2), node->LocalScale()) << "the object's own size is never touched";
}

TEST_F(ControlsTest, DrawWhatStandsOnTheirFaceDifferentlyWhileTheyCantBeUsed) {
    Material grey({}), own({});
    struct SetMaterial {
        Ref<Material> material;
        // With no overload for other types, this visitor compiles only as long as DisabledContent
        // shows it nothing but material fields.
        void operator()(std::string_view, Ref<Material>& field) const { field = material; }
    };
    const auto node = MakeImage("Button", {0, 0}, {200, 100});
    const auto word = MakeImage("Word", {0, 0}, {50, 50}, node)->Get<Image>();
    const auto sign = MakeImage("Sign", {0, 0}, {50, 50}, node)->Get<Image>();
    sign->SetMaterial(&own);
    const auto button = node->Add<Button>();
    SetMaterial setMaterial{&grey};
    node->Add<DisabledContent>()->Fields(setMaterial);
    // The third round checks the way back: the word must lose the grey material again once the
    // button can be used.
    for (const bool isUsable : {true, false, true}) {
        button->SetInteractable(isUsable);
        Step();
        EXPECT_EQ(isUsable ? nullptr : &grey, word->GetMaterial().Get());
        EXPECT_EQ(&own, sign->GetMaterial().Get()) << "what has a material of its own keeps it";
        // The image on the button's own object is left alone in all three rounds; only the child
        // without a material is changed.
        EXPECT_FALSE(node->Get<Image>()->GetMaterial());
    }
}

TEST_F(ControlsTest, SinkWithWhatStandsOnTheirFace) {
    Texture texture(1, 1, std::vector<uint8_t>(4, 255));
    const auto down = Sprite::Of(&texture);
    const auto node = MakeImage("Button", {0, 0}, {200, 100});
    const auto word = MakeImage("Word", {0, 10}, {50, 50}, node);
    // A pressed scale of 1 takes the shrinking away, so a shift of the word can come only from
    // sinking.
    const auto data = JsonDocument::Parse(R"({"m_PressedScale": 1})", "button");
    FieldReader reader(data.Root());
    const auto button = node->Add<Button>();
    button->Fields(reader);
    Press({0, 0});
    EXPECT_NEAR(10, SeenPlace(*word).y, 0.01f) << "the face stays where it is without a picture of it below";
    Lift({0, 0});
    Step(60);

    SetPressedSprite setSprite{down.get()};
    button->Fields(setSprite);
    Press({0, 0});
    // The word sinks by 6 units, from 10 to 4, while the button's own object stays at 0.
    EXPECT_NEAR(4, SeenPlace(*word).y, 0.01f);
    EXPECT_NEAR(0, SeenPlace(*node).y, 0.01f);
    // Taken away while it is pressed, the word is where it was.
    word->SetParent(canvas);
    EXPECT_NEAR(10, SeenPlace(*word).y, 0.01f);
    // Put back under a button that is still held and then released, the word must end at 10 again:
    // the shift of 6 may neither stay behind nor be taken off twice.
    word->SetParent(node);
    Lift({0, 0});
    Step();
    EXPECT_NEAR(10, SeenPlace(*word).y, 0.01f);
}

TEST_F(ControlsTest, DontAnswerWhileTheyCantBeUsed) {
    const auto button = MakeImage("Button", {0, 0}, {200, 100})->Add<Button>();
    int clicks = 0;
    button->onClick.Add([&] { ++clicks; });
    const auto group = canvas->Add<CanvasGroup>();
    // At the first tap only the group forbids the use, at the second only the button itself does.
    // Either one alone must stop the click.
    group->SetInteractable(false);
    Tap({0, 0});
    button->SetInteractable(false);
    group->SetInteractable(true);
    Tap({0, 0});
    EXPECT_EQ(0, clicks);
    // The full width shows that the refused presses didn't start the press effect either.
    EXPECT_EQ(200, SeenWidth(button->Node()));
    button->SetInteractable(true);
    Tap({0, 0});
    EXPECT_EQ(1, clicks);
}

TEST_F(ControlsTest, ToggleByTapAndByCode) {
    const auto toggle = MakeImage("Toggle", {0, 0}, {100, 100})->Add<Toggle>();
    std::string heard;
    toggle->onValueChanged.Add([&](bool isOn) { heard += isOn ? "on " : "off "; });
    Tap({0, 0});
    // The tap has already switched it on, so this call changes nothing and isn't heard.
    toggle->SetIsOn(true);
    toggle->SetIsOn(false);
    canvas->SetActive(false);
    // An inactive toggle still tells its listeners about a change made by code.
    toggle->SetIsOn(true);
    EXPECT_EQ("on off on ", heard);
}

TEST_F(ControlsTest, KeepOneToggleOfAGroupOn) {
    const auto box = MakeNode("Box", {0, 0}, {400, 100});
    const auto group = box->Add<ToggleGroup>();
    std::string heard;
    Ref<Toggle> toggles[3];
    for (int i = 0; i < 3; ++i) {
        // The toggles stand at x = -150, 0 and 150 and are 100 wide, so a tap on the middle of one
        // misses the others.
        toggles[i] =
            MakeImage("Toggle", {-150.0f + 150 * static_cast<float>(i), 0}, {100, 100}, box)->Add<Toggle>();
        toggles[i]->SetGroup(group);
        // The index is captured by value because i goes on changing, while the listener is called
        // only after the loop.
        toggles[i]->onValueChanged.Add(
            [&, i](bool isOn) { heard += std::to_string(i) + (isOn ? "+ " : "- "); });
    }
    Tap({-150, 0});
    Tap({0, 0});
    Tap({0, 0});
    // The toggle that was on reports its end before the new one reports its start. The third tap
    // adds nothing, since the group doesn't let its last toggle go off yet.
    EXPECT_EQ("0+ 0- 1+ ", heard);
    EXPECT_EQ(toggles[1], group->Active());
    group->SetAllowsNone(true);
    Tap({0, 0});
    EXPECT_FALSE(group->Active());
}

TEST_F(ControlsTest, SlideToTheFinger) {
    const auto node = MakeImage("Slider", {0, 0}, {400, 40});
    const auto slider = node->Add<Slider>();
    slider->SetRange(0, 10);
    std::vector<float> values;
    slider->onValueChanged.Add([&](float value) { values.push_back(value); });
    // The slider reaches from -200 to 200, so x = 100 gives (100 + 200) / 400 of the range of 10,
    // which is 7.5, and x = 150 gives 8.75. The moves at a height of 60 leave the slider, which is
    // 40 high, and still count.
    Press({100, 0});
    MoveTo({150, 60});
    MoveTo({900, 60});
    Lift({900, 60});
    slider->SetValue(-3);
    // One value comes from the press, one from each move and one from SetValue; the lift adds
    // none. Both 900 and -3 lie out of range and are held at the ends, 10 and 0.
    ASSERT_EQ(4u, values.size());
    EXPECT_NEAR(7.5f, values[0], 0.01f);
    EXPECT_NEAR(8.75f, values[1], 0.01f);
    EXPECT_EQ(10, values[2]);
    EXPECT_EQ(0, values[3]);
}

TEST_F(ControlsTest, CanBeWrittenAsATemplate) {
    // References are paths that start at the object holding the component: "Mark" is a child of
    // Dana, and "../.." climbs from Dana over Rows to the form, where the ToggleGroup is.
    const auto read = Template::Read("Form", JsonDocument::Parse(R"({
        "rect": {"anchor": "stretch"},
        "components": {"ScrollView": {"m_Content": "Rows", "m_IsHorizontal": false}, "ToggleGroup": {}},
        "children": {"Rows": {"rect": {"anchor": "stretch-top", "size": [0, 3000]}, "children": {
            "Dana": {
                "components": {
                    "Image": {"m_Type": "Filled", "m_Fill": "Radial", "m_FillAmount": 0.5, "m_Color": "#FF0000"},
                    "Toggle": {"m_IsOn": true, "m_Mark": "Mark", "m_Group": "../..", "m_PressedScale": 0.9}
                },
                "children": {"Mark": {"components": {"Image": {}}}}
            },
            "Name": {
                "components": {"InputField": {"m_Content": "Email", "m_TextComponent": "Text", "m_Text": "a@b.c"}},
                "children": {"Text": {"components": {"Text": {"m_AlignX": "Left", "m_FontSize": 20}}}}
            }
        }}}
    })",
                                                                 "Form"));
    // The message is built only when the check fails, and then the log has a first entry to show.
    EXPECT_TRUE(log.empty()) << log[0];
    // The checks run on a copy of the template, so the toggle and the group must have found each
    // other within that copy.
    const Ref<SceneObject> form = Instantiate(Ref(static_cast<SceneObject*>(read.get())), canvas);
    EXPECT_EQ(form->Find("Rows/Dana")->Get<Toggle>(), form->Get<ToggleGroup>()->Active());
    EXPECT_EQ("a@b.c", form->Find("Rows/Name/Text")->Get<Text>()->GetText());
    EXPECT_EQ(AlignX::Left, form->Find("Rows/Name/Text")->Get<Text>()->Style().alignX);
    form->Get<ScrollView>()->SetVerticalPosition(0);
    // Position 0 shows the end of the list. The middle of Rows starts 1500 below the top and moves
    // up by 3000 - 1334 = 1666, which leaves it at 166.
    EXPECT_FLOAT_EQ(1500 - 1334, form->Find("Rows")->Rect()->AnchoredPosition().y);
}

} // namespace
