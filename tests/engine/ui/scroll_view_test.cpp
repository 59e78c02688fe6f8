/*
 * Checks how a scroll view moves its content by code, finger and wheel, and which position it
 * reports. The fixture puts a content 1400 high into a view 400 high, so 1000 units can be
 * scrolled. Offset() reads where the content really stands, while heard collects the positions the
 * view announces. Input comes through the helpers of the base fixture, and frames must pass before
 * a glide or a spring back shows.
 */
#include "engine/ui/scroll_view.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/button.h"
#include "tests/support/ui_test.h"

using namespace Engine;

namespace {

class ScrollViewTest : public UiTest {
protected:
    ScrollViewTest() {
        const auto node = MakeImage("View", {0, 0}, {300, 400});
        content = MakeNode("Content", {0, 0}, {300, 1400}, node)->Rect();
        // With anchor and pivot at the top left, the y offset is 0 at the top of the list and
        // grows as the content moves up.
        content->SetAnchors({0, 1}, {0, 1});
        content->SetPivot({0, 1});
        view = node->Add<ScrollView>();
        view->SetContent(content);
        view->SetAxes(false, true);
        view->onValueChanged.Add([this](Vec2 position) { heard.push_back(position); });
    }
    float Offset() const { return content->AnchoredPosition().y; }

    Ref<ScrollView> view;
    Ref<RectTransform> content;
    std::vector<Vec2> heard;
};

TEST_F(ScrollViewTest, CountsItsPositionFromTheBottomToTheTop) {
    EXPECT_EQ(Vec2(0, 1), view->NormalizedPosition());
    view->SetVerticalPosition(0.25f);
    // Position 1 is the top, so 0.25 leaves (1 - 0.25) * 1000 = 750 units above the view.
    EXPECT_FLOAT_EQ(750, Offset());
    ASSERT_EQ(1u, heard.size()) << "told at once, also of what code does";
    EXPECT_FLOAT_EQ(0.25f, heard[0].y);
    Step();
    EXPECT_EQ(1u, heard.size());

    canvas->SetActive(false);
    view->SetVerticalPosition(0);
    EXPECT_FLOAT_EQ(1000, Offset());
    view->SetVerticalPosition(std::nanf(""));
    EXPECT_FLOAT_EQ(1000, Offset()) << "a share of an empty list";
}

TEST_F(ScrollViewTest, HasAPositionWhenTheContentFits) {
    content->SetSize({300, 100});
    for (float position : {0.0f, 0.3f, 1.0f}) {
        view->SetVerticalPosition(position);
        EXPECT_EQ(Vec2(0, 1), view->NormalizedPosition());
        EXPECT_FLOAT_EQ(0, Offset());
    }
}

TEST_F(ScrollViewTest, ScrollsSideways) {
    content->SetSize({900, 400});
    view->SetAxes(true, false);
    view->SetHorizontalPosition(0.5f);
    // 600 of the 900 units are hidden; half of them is 300, moved to the left and therefore
    // negative.
    EXPECT_FLOAT_EQ(-300, content->AnchoredPosition().x);
    Drag({0, 0}, {-100, 50});
    // About 10 of the 100 units pass before the drag is recognised, which leaves 90 of the 600
    // hidden ones.
    EXPECT_NEAR(0.5f + 90 / 600.0f, view->NormalizedPosition().x, 0.02f);
    EXPECT_FLOAT_EQ(0, Offset());
}

TEST_F(ScrollViewTest, StaysUnderTheFingerAndGlidesOn) {
    canvas->Get<CanvasScaler>()->SetReferenceResolution({375, 667}); // a screen twice as sharp
    Drag({0, 0}, {0, 200});
    const float held = Offset();
    EXPECT_NEAR(90, held, 11) << "from where the drag was recognised";
    Lift({0, 200});
    Step(10);
    const float gliding = Offset();
    EXPECT_GT(gliding, held + 20);
    StepSeconds(5);
    EXPECT_EQ(Vec2(0), view->Velocity());
    const size_t count = heard.size();
    StepSeconds(1);
    EXPECT_EQ(count, heard.size()) << "at rest";
}

TEST_F(ScrollViewTest, StopsUnderAFingerThatLands) {
    Drag({0, 0}, {0, 150});
    Lift({0, 150});
    Step(3);
    Press({0, 0});
    const float stopped = Offset();
    Step(10);
    EXPECT_EQ(stopped, Offset());
}

TEST_F(ScrollViewTest, ResistsBeyondItsEdgeAndComesBack) {
    Drag({0, 100}, {0, -100});
    // The finger goes down by 200, but beyond the edge the content follows by 40 to 150 only.
    EXPECT_LT(Offset(), -40);
    EXPECT_GT(Offset(), -150);
    EXPECT_GT(view->NormalizedPosition().y, 1);
    Lift({0, -100});
    StepSeconds(1);
    EXPECT_NEAR(0, Offset(), 0.01f);
    EXPECT_NEAR(1, view->NormalizedPosition().y, 0.0001f);
}

TEST_F(ScrollViewTest, TakesADragThatBeginsOnAButton) {
    const auto button = MakeImage("Button", {0, 600}, {200, 100}, &content->Node())->Add<Button>();
    int clicks = 0;
    button->onClick.Add([&] { ++clicks; });
    ASSERT_EQ("Button View", Hits({0, 100}));
    Drag({0, 100}, {0, 180});
    EXPECT_GT(Offset(), 40);
    Lift({0, 180});
    EXPECT_EQ(0, clicks);
}

TEST_F(ScrollViewTest, TurnsWithTheWheelUpToItsEdges) {
    Input::FeedHover(OnScreen({0, 0}));
    Input::FeedWheel(-1);
    Step();
    EXPECT_GT(Offset(), 20);
    // Turns back further than the first turn went, so the content has to stop at 0 instead of
    // passing the edge.
    Input::FeedWheel(5);
    Step();
    EXPECT_FLOAT_EQ(0, Offset());
}

} // namespace
