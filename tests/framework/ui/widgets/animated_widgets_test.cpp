/*
 * Runs the animated widgets through simulated time and checks the rotation, position, alpha, scale
 * or text they leave on their node. Most are added with AddAuthored, which fills the fields while
 * the node is switched off, so the widget wakes with its settings in place. The number widgets are
 * added directly and set through their methods, in one test before they have woken at all.
 */
#include "engine/ui/text.h"
#include "framework/ui/widgets/counting_labels.h"
#include "framework/ui/widgets/motion/animated_pictures.h"
#include "framework/ui/widgets/place/rect_transform_helper.h"
#include "tests/framework/ui/widgets/author.h"
#include "tests/support/ui_test.h"

using namespace Tovin;

class AnimatedWidgets : public UiTest {};

TEST_F(AnimatedWidgets, ATappedSignSwingsUntilItHangsStill) {
    const auto sign = MakeImage("Sign", {0, 0}, {100, 100});
    const auto anim = AddAuthored<CircleRotateAnim>(sign, R"({"m_Target": ".", "m_RotateSpeed": 720})");
    int finishes = 0;
    anim->OnFinish = [&] { ++finishes; };
    Tap({0, 0});
    float largest = 0;
    // Goes frame by frame to catch the widest swing, and ends shortly before the sign comes to
    // rest: OnFinish is due within the next 0.2 s.
    for (int i = 0; i < 264; ++i) {
        Step();
        // Brings the angle into -180 to 180, so that 317 degrees counts as a swing of 43 to the
        // other side.
        largest = std::max(largest, std::abs(std::remainder(sign->LocalEuler().z, 360.0f)));
    }
    EXPECT_NEAR(largest, 43, 2);
    EXPECT_EQ(finishes, 0);
    StepSeconds(0.2);
    EXPECT_EQ(finishes, 1);
    EXPECT_NEAR(std::remainder(sign->LocalEuler().z, 360.0f), 0, 1);
}

TEST_F(AnimatedWidgets, CloudsStayInTheirSky) {
    const auto cloud = MakeImage("Cloud", {0, 0}, {100, 100});
    // The sky begins at x = -200 and is 400 wide, so its edges are -200 and 200. The limit of 204
    // below leaves room for a cloud that passes an edge within a step.
    AddAuthored<CloudAnim>(cloud, R"({"m_Rect": [-200, 0, 400, 60], "m_SpeedX": 200})");
    bool wentLeft = false, wentRight = false;
    for (int i = 0; i < 6000; ++i) {
        const float before = cloud->LocalPosition().x;
        Step();
        const float x = cloud->LocalPosition().x;
        ASSERT_LE(std::abs(x), 204);
        // Small moves are drifting, and their sign tells the direction. A jump of 10 or more means
        // that the cloud was set back, which may happen at an edge only.
        if (std::abs(x - before) < 10) (x < before ? wentLeft : wentRight) = true;
        else EXPECT_EQ(std::abs(x), 200) << "it came back somewhere in the middle";
    }
    EXPECT_TRUE(wentLeft && wentRight);
}

TEST_F(AnimatedWidgets, StarsTwinkleAndCardsTurn) {
    const auto star = MakeImage("Star", {0, 0}, {100, 100});
    const auto stars = AddAuthored<StarAnim>(star, R"({"m_IsAutoPlay": false})");
    const auto image = star->Get<Engine::Image>();
    image->SetAlpha(0);
    stars->ShowOnce();
    // The star waits before it lights up, so nothing may show for the first 0.9 s. The loop after
    // it catches the peak, and the alpha must be back at 0 when it ends.
    StepSeconds(0.9);
    EXPECT_EQ(image->Alpha(), 0);
    float brightest = 0;
    for (int i = 0; i < 120; ++i) Step(), brightest = std::max(brightest, image->Alpha());
    EXPECT_GT(brightest, 0.9f);
    EXPECT_EQ(image->Alpha(), 0);

    const auto card = MakeNode("Card", {0, 0}, {100, 100});
    const auto front = MakeImage("Front", {0, 0}, {100, 100}, card),
               back = MakeImage("Back", {0, 0}, {100, 100}, card);
    const auto flip = AddAuthored<FlipAnim>(card, R"({"m_FrontPage": "Front", "m_BackPage": "Back"})");
    for (const auto& [hidden, shown] : {std::pair(front, back), {back, front}}) {
        flip->FlipPage();
        // The side that was up turns away first, so the new one still has no width after 0.28 s.
        StepSeconds(0.28);
        EXPECT_EQ(shown->LocalScale().x, 0);
        StepSeconds(0.5);
        EXPECT_EQ(hidden->LocalScale().x, 0);
        EXPECT_EQ(shown->LocalScale().x, 1);
    }
    flip->FlipPage();
    StepSeconds(0.1);
    // Comes 0.1 s into the turn from front to back. Two flips lead back to the front, and the
    // interrupted one must not leave the back visible as well.
    flip->FlipPage();
    StepSeconds(1);
    EXPECT_EQ(front->LocalScale().x, 1);
    EXPECT_EQ(back->LocalScale().x, 0) << "both sides are seen";
}

TEST_F(AnimatedWidgets, CanBeFilledBeforeTheyWake) {
    const auto node = MakeNode("Sleeping", {0, 0}, {100, 100});
    // Components added to an inactive node don't wake, so the setters below have to find what they
    // need by themselves.
    node->SetActive(false);
    const auto text = node->Add<Engine::Text>();
    node->Add<NumberUpdateAnim>()->InitLabel(100, "$");
    EXPECT_EQ(text->GetText(), "$100");
    node->Add<TextCountChanger>()->SetCount(7, true);
    EXPECT_EQ(text->GetText(), "7");
    const std::vector<Engine::Vec2> corners{{0, 0}, {0, 40}, {30, 40}, {30, 0}};
    node->Add<RectTransformModify>()->SetLocatingPoints(corners);
    // The corners reach from (0, 0) to (30, 40), which gives the size.
    EXPECT_EQ(node->Rect()->Size(), Engine::Vec2(30, 40));
    node->SetActive(true);
    // Waking must not write the older "$100" or a start value over the text.
    EXPECT_EQ(text->GetText(), "7");
}

TEST_F(AnimatedWidgets, NumbersCountToTheNewestTarget) {
    const auto node = MakeNode("Number", {0, 0}, {100, 100});
    const auto text = node->Add<Engine::Text>();
    const auto number = node->Add<NumberUpdateAnim>();
    number->InitLabel(100, "$");
    EXPECT_EQ(text->GetText(), "$100");
    number->SetTargetValue(700, 1);
    StepSeconds(0.5);
    // Halfway from 100 to 700: 100 + 600 * 0.5 = 400.
    EXPECT_EQ(text->GetText(), "$400");
    // The new target equals the number on show, yet it has to replace the count that is still
    // running towards 700.
    number->SetTargetValue(400, 1); // back to where it just is
    StepSeconds(0.6);
    EXPECT_EQ(text->GetText(), "$400");
    // Too large for 64 bits, and too long for a double to hold all its digits, so the end value
    // has to be kept exactly.
    number->SetTargetValue(BigInteger("123456789012345678901234567890"), 1);
    StepSeconds(1.1);
    EXPECT_EQ(text->GetText(), "$123456789012345678901234567890");

    const auto count = node->Add<TextCountChanger>();
    // Going from 0 to 3 causes no pop, going from 3 to 5 does. The scale is read after 0.2 s,
    // while the pop is still under way.
    for (const auto& [value, pops] : {std::pair(0, false), {3, false}, {5, true}}) {
        count->SetCount(value, true);
        StepSeconds(0.2);
        EXPECT_EQ(node->LocalScale().x > 1, pops) << value;
        EXPECT_EQ(text->GetText(), std::to_string(value));
    }
}
