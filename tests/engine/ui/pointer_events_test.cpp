/*
 * Sends fingers, a hovering mouse and a wheel at small layouts and checks who hears which pointer
 * event and in what order. A press goes to the nearest object, from the one hit upwards, that
 * takes it; a click follows only if the release finds the finger on that object again. A finger
 * that moves far enough becomes a drag for an object above that listens for drags, and the press
 * is let go. The two listener classes write events into a string, so one comparison shows order as
 * well as absence.
 */
#include "engine/scene/scene_object.h"
#include "engine/ui/button.h"
#include "engine/ui/scroll_view.h"
#include "tests/support/ui_test.h"

using namespace Engine;

namespace {

// Writes down what it hears.
class Listener : public Component,
                 public IPointerDown,
                 public IPointerUp,
                 public IPointerClick,
                 public IPointerEnter,
                 public IPointerExit {
public:
    std::string heard;
    void OnPointerDown(const PointerEvent&) override { heard += "down "; }
    void OnPointerUp(const PointerEvent&) override { heard += "up "; }
    void OnPointerClick(const PointerEvent&) override { heard += "click "; }
    void OnPointerEnter(const PointerEvent&) override { heard += "enter "; }
    void OnPointerExit(const PointerEvent&) override { heard += "exit "; }
};

class DragListener : public Component, public IBeginDrag, public IDrag, public IEndDrag, public IScroll {
public:
    std::string heard;
    Vec2 way{0, 0};
    void OnBeginDrag(const PointerEvent&) override { heard += "begin "; }
    // Adds up the movements, so the test can compare the whole way with the path of the finger.
    void OnDrag(const PointerEvent& event) override { way += event.delta; }
    void OnEndDrag(const PointerEvent&) override { heard += "end "; }
    void OnScroll(const PointerEvent& event) override {
        heard += event.wheel > 0 ? "scroll-up " : "scroll-down ";
    }
};

class PointerEventsTest : public UiTest {
protected:
    int clicks = 0;
    void CountClick() { ++clicks; }
    Ref<Button> MakeButton(const std::string& name, Vec2 place, Vec2 size, Ref<SceneObject> parent = {}) {
        const auto button = MakeImage(name, place, size, parent)->Add<Button>();
        // Captures the fixture and not the button, so counting doesn't depend on the button being
        // alive.
        button->onClick.Add([this] { ++clicks; });
        return button;
    }
};

TEST_F(PointerEventsTest, GoToTheNearestObjectAboveTheHitThatTakesThem) {
    const auto panel = MakeImage("Panel", {0, 0}, {400, 400});
    const auto outer = panel->Add<Listener>();
    // Neither the icon nor the plain object around it listens, so the events must climb two steps
    // to the panel.
    const auto icon = MakeImage("Icon", {0, 0}, {50, 50}, MakeNode("Plain", {0, 0}, {0, 0}, panel));
    Tap({0, 0});
    EXPECT_EQ("enter down up click exit ", outer->heard);

    const auto inner = icon->Add<Listener>();
    outer->heard.clear();
    Tap({0, 0});
    EXPECT_EQ("enter down up click exit ", inner->heard);
    // The panel hears nothing any more, not even enter: an event ends at the first object that
    // takes it.
    EXPECT_EQ("", outer->heard);
}

TEST_F(PointerEventsTest, ClickOnlyWhereThePressBegan) {
    MakeButton("Button", {0, 0}, {200, 100});
    MakeButton("Other", {0, 200}, {200, 100});
    Press({0, 0});
    MoveTo({0, 200});
    Lift({0, 200});
    EXPECT_EQ(0, clicks) << "lifted over another button";
    Press({0, 0});
    // The button ends at a height of 50, so the finger leaves it here and comes back at another
    // place than it started from.
    MoveTo({0, 100});
    MoveTo({90, 40});
    Lift({90, 40});
    EXPECT_EQ(1, clicks) << "the finger came back";
}

TEST_F(PointerEventsTest, KeepAPressOnTheEdgeOfAControlThatShrinks) {
    const auto button = MakeButton("Button", {0, 0}, {600, 100});
    // One unit inside the edge at 300. Once the button is narrower than 590 its edge is within
    // 295, so the finger is beside the drawn button when it lifts, and the click must still come.
    Press({299, 0});
    Step(20);
    ASSERT_LT(SeenWidth(button->Node()), 590);
    Lift({299, 0});
    EXPECT_EQ(1, clicks);
}

TEST_F(PointerEventsTest, CountTwoFingersOnOneButtonOnce) {
    MakeButton("Button", {0, 0}, {200, 100});
    MakeButton("Other", {0, 200}, {200, 100});
    // Fingers 0 and 1 hold the same button and finger 2 the other. The first two lifts together
    // may make only one click, whichever of them brings it.
    Press({-50, 0}, 0);
    Press({50, 0}, 1);
    Press({0, 200}, 2);
    Lift({50, 0}, 1);
    Lift({-50, 0}, 0);
    EXPECT_EQ(1, clicks);
    Lift({0, 200}, 2);
    EXPECT_EQ(2, clicks) << "other buttons are pressed by other fingers";
}

TEST_F(PointerEventsTest, TurnAPressIntoADragOfWhoScrolls) {
    const auto list = MakeImage("List", {0, 0}, {400, 400});
    const auto drag = list->Add<DragListener>();
    const auto button = MakeButton("Button", {0, 0}, {200, 100}, list);
    const auto listener = button->Node().Add<Listener>();

    Press({0, 0});
    // 8 units are still a press, while the 30 further down are a drag. The test leaves open where
    // between them the limit lies.
    MoveTo({0, 8});
    Lift({0, 8});
    EXPECT_EQ(1, clicks) << "a finger never rests quite still";
    EXPECT_EQ("", drag->heard);

    listener->heard.clear();
    Press({0, 0});
    MoveTo({0, 30});
    // The button gets its up while the finger is still down, so the lift that follows can't click
    // it.
    EXPECT_EQ("enter down up ", listener->heard) << "let go as soon as it is a drag";
    MoveTo({0, 40});
    Lift({0, 40});
    EXPECT_EQ(1, clicks);
    EXPECT_EQ("begin end ", drag->heard);
    // The 30 units that turned the press into a drag are part of the way too; nothing is lost
    // before the drag begins.
    EXPECT_EQ(Vec2(0, 40), drag->way);
}

TEST_F(PointerEventsTest, SurviveAButtonThatIsDestroyedByItsClick) {
    const auto button = MakeButton("Button", {0, 0}, {200, 100});
    // Destroys the button while onClick is still going through its listeners. The counter from
    // MakeButton ran before this and the one below runs after it, which makes 2.
    button->onClick.Add([&] { Destroy(Ref(&button->Node())); });
    button->onClick.Add([&] { ++clicks; });
    Tap({0, 0});
    EXPECT_EQ(2, clicks) << "listeners after the one that destroyed it still hear of the click";
    // A Ref to a destroyed object turns false by itself.
    EXPECT_FALSE(button);
    Tap({0, 0});
    EXPECT_EQ(2, clicks);
}

TEST_F(PointerEventsTest, CallListenersInOrderAndForgetRemovedOnes) {
    const auto button = MakeButton("Button", {0, 0}, {200, 100});
    std::string order;
    // The lambda may refer to the delegate it is stored in because it runs only after that has
    // been set. It removes itself in the middle of a round, and the listener behind it must still
    // be called in that round.
    const Delegate<void()> once = [&] {
        order += "once ";
        button->onClick.Remove(once);
    };
    button->onClick.Add([&] { order += "first "; });
    button->onClick.Add(once);
    button->onClick.Add([&] { order += "last "; });
    Tap({0, 0});
    Tap({0, 0});
    EXPECT_EQ("first once last first last ", order);
}

TEST_F(PointerEventsTest, DontClickWhatIsCoveredOrBlockedBeforeTheRelease) {
    MakeButton("Button", {0, 0}, {200, 100});
    Press({0, 0});
    // The press has landed, but with the raycaster off the lift finds nothing under the finger, so
    // there is no click.
    canvas->Get<Raycaster>()->SetEnabled(false);
    Lift({0, 0});
    canvas->Get<Raycaster>()->SetEnabled(true);
    Press({0, 0});
    // Covers the whole canvas after the press, so the lift meets this image and not the button.
    MakeImage("Cover", {0, 0}, {750, 1334});
    Lift({0, 0});
    EXPECT_EQ(0, clicks);
}

TEST_F(PointerEventsTest, ReachAnObjectDirectlyWhileItsPanelIsBlocked) {
    const auto button = MakeButton("Button", {0, 0}, {200, 100});
    canvas->Get<Raycaster>()->SetEnabled(false);
    // Send calls the handlers without asking a raycaster and returns whether one took the event.
    // Nothing here handles a scroll, which is why the last call returns false.
    EXPECT_TRUE(PointerEvents::Send(&IPointerDown::OnPointerDown, &button->Node(), {}));
    EXPECT_TRUE(PointerEvents::Send(&IPointerClick::OnPointerClick, &button->Node(), {}));
    EXPECT_EQ(1, clicks);
    EXPECT_FALSE(PointerEvents::Send(&IScroll::OnScroll, &button->Node(), {}));
    // The release was never sent, yet the button doesn't stay down.
    Step(60);
    EXPECT_EQ(Vec3(1), button->Node().LocalScale());
}

TEST_F(PointerEventsTest, SelectThePressedControlAndNothingElse) {
    const auto button = MakeButton("Button", {0, 0}, {200, 100});
    MakeImage("Picture", {0, 200}, {200, 100});
    const auto press = [&](Vec2 place) {
        Press(place);
        // Asked while the finger is down, because the press decides what is selected and the lift
        // must leave it alone.
        const auto selected = PointerEvents::Selected();
        Lift(place);
        EXPECT_EQ(selected, PointerEvents::Selected()) << "lifting changes nothing";
        return selected ? selected->Name() : "";
    };
    EXPECT_EQ("Button", press({0, 0}));
    // A press on something that can't be selected clears the selection, and so do one on empty
    // screen and one on a button that can't be used.
    EXPECT_EQ("", press({0, 200}));
    EXPECT_EQ("Button", press({0, 0}));
    EXPECT_EQ("", press({0, 600}));
    button->SetInteractable(false);
    EXPECT_EQ("", press({0, 0}));
}

TEST_F(PointerEventsTest, TellWhichFingerLiesOnTheUi) {
    MakeImage("Picture", {0, 0}, {100, 100});
    EXPECT_FALSE(PointerEvents::IsOverUi());
    Press({0, 300}, 0);
    Press({0, 0}, 1);
    // Asked by number, the fingers are told apart: 0 rests on empty screen while 1 lies on the
    // picture.
    EXPECT_FALSE(PointerEvents::IsOverUi(0));
    EXPECT_TRUE(PointerEvents::IsOverUi(1));
    Lift({0, 0}, 1);
    EXPECT_TRUE(PointerEvents::IsOverUi(1)) << "still in the frame of the release";
    Step();
    EXPECT_FALSE(PointerEvents::IsOverUi(1));
}

TEST_F(PointerEventsTest, FollowAMouseThatHoversAndItsWheel) {
    const auto picture = MakeImage("Picture", {0, 0}, {100, 100});
    const auto listener = picture->Add<Listener>();
    const auto wheel = picture->Add<DragListener>();
    // Every input gets a frame of its own, so entering, turning the wheel and leaving are handled
    // one after the other. The picture ends at 50, so x = 90 is outside it.
    Input::FeedHover(OnScreen({10, 10}));
    Step();
    Input::FeedWheel(-1);
    Step();
    Input::FeedHover(OnScreen({90, 10}));
    Step();
    EXPECT_EQ("enter exit ", listener->heard);
    EXPECT_EQ("scroll-down ", wheel->heard);
}

TEST_F(PointerEventsTest, GoOnAfterAHandlerThrows) {
    const auto button = MakeButton("Button", {0, 0}, {200, 100});
    button->onClick.Add([] { throw std::runtime_error("no coins"); });
    // Added after the button on the same object, it must hear the whole tap although the button's
    // click handler throws.
    const auto listener = button->Node().Add<Listener>();
    Tap({0, 0});
    // The log names the component, then its object, then the text of the exception.
    EXPECT_TRUE(Logged("Button on 'Button': no coins"));
    EXPECT_EQ("enter down up click exit ", listener->heard);
}

} // namespace
