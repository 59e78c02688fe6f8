/*
 * Samples widget animations at chosen moments and compares scale, text, position or angle with
 * worked-out values. Most tests animate the fixture's node of 100 by 100, and the order of
 * starting, stepping and reading decides the result. Where several animations follow one another
 * on that node, the scale left by one is the start of the next.
 */
#include "engine/scene/scene_object.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "framework/ui/widgets/motion/bubble_anim.h"
#include "framework/ui/widgets/motion/tween_anim_extern.h"
#include "framework/ui/widgets/motion/tween_extend.h"
#include "framework/ui/widgets/motion/tween_helper.h"
#include "tests/support/ui_test.h"

using namespace Tovin;
using Engine::Tweens;
using Engine::Vec3;

namespace {

class WidgetTweensTest : public UiTest {
protected:
    // The object's width scale after so many seconds each.
    std::string Scales(std::initializer_list<double> seconds) {
        // The waits add up: {0.5, 0.5} reads the scale at 0.5 and at 1 second.
        std::string scales;
        for (const double wait : seconds) {
            StepSeconds(wait);
            char text[16];
            snprintf(text, sizeof text, "%.2f ", node->LocalScale().x);
            scales += text;
        }
        return scales;
    }
    const Ref<SceneObject> node = MakeImage("Node", {0, 0}, {100, 100});
};

TEST_F(WidgetTweensTest, TypesOneCharacterAfterTheOther) {
    const auto label = MakeNode("Label", {0, 0}, {100, 100})->Add<Engine::Text>();
    label->SetText("old");
    // No text or no label gives a tween that doesn't play, and the label keeps what it shows.
    EXPECT_FALSE(TweenHelper::DoText(label, "", 1).IsPlaying());
    EXPECT_FALSE(TweenHelper::DoText({}, "abc", 1).IsPlaying());
    EXPECT_EQ(label->GetText(), "old");
    bool isOver = false;
    TweenHelper::DoText(label, "aéc", 0.1f).OnComplete([&] { isOver = true; });
    // Read before time moves: the old text is gone at once, hence the empty start of the expected
    // string.
    std::string shown = label->GetText();
    for (int i = 0; i < 3; ++i) {
        EXPECT_FALSE(isOver);
        // The 0.1 seconds are for one character, not for the whole text. The é takes two bytes in
        // UTF-8 and must still appear in one step.
        Step(1, 0.101);
        shown += "|" + label->GetText();
    }
    EXPECT_EQ(shown, "|a|aé|aéc");
    EXPECT_TRUE(isOver);
}

TEST_F(WidgetTweensTest, ScalesThereAndBack) {
    TweenHelper::DoScale(node, 2, 1, 2);
    // A round there and back lasts 1 second: 2 at 0.5, 1 at 1.0, 2 at 1.5, and by 2.1 both rounds
    // are over.
    EXPECT_EQ(Scales({0.5, 0.5, 0.5, 0.6}), "2.00 1.00 2.00 1.00 ");
    TweenAnimExtern::PlayScaleAnimQuence(node, 1, 0.5f, std::array{2.0f, 3.0f});
    // After 1 second of delay a size gets 0.5 seconds: 1.25 lies halfway from 1 to 2, 1.5 reaches
    // 2, and 2.1 is past the end at 3.
    EXPECT_EQ(Scales({1, 0.25, 0.25, 0.6}), "1.00 1.50 2.00 3.00 ");
    node->SetLocalScale(1);
    BubbleAnim::PlayPopAction(node, 1);
    EXPECT_EQ(Scales({0.6, 0.5}), "1.20 1.00 ");
    BubbleAnim::PlayBreathEffect(node, 1, 2);
    EXPECT_EQ(Scales({0, 1, 0.2, 1.1}), "0.90 1.10 1.10 0.90 ");
    Tweens::KillAll(node);

    bool hasWon = false;
    TweenHelper::DoSpriteScale(
        node->Get<Engine::Image>(), [&](bool win) { hasWon = win; }, true);
    EXPECT_EQ(Scales({0.9, 1.8, 1}), "1.00 1.00 0.00 ");
    EXPECT_TRUE(hasWon);

    // With and without the flag the breathing ends between 9.9 and 10.1 seconds.
    for (const bool loops : {false, true}) {
        const auto breathe = TweenAnimExtern::DoScaleBreathe(node, 0.1f, 0.05f, loops);
        StepSeconds(9.9);
        EXPECT_TRUE(breathe.IsPlaying());
        StepSeconds(0.2);
        EXPECT_FALSE(breathe.IsPlaying());
    }
}

TEST_F(WidgetTweensTest, LeavesAButtonItsSizeHoweverFastItIsTapped) {
    const auto button = node->Add<Engine::Button>();
    const std::function<void()> animations[]{
        [&] { BubbleAnim::PlayPopAction(node, 0.3f); },
        [&] { BubbleAnim::PlayBubbleAction(node, 0.3f, 3, 1); },
        [&] { BubbleAnim::PlayBubbleAction2(node, 0.1f, 0, 1); },
        [&] { TweenHelper::DoScale(node, 1.3f, 0.3f, 1); },
    };
    for (const auto& animation : animations) {
        button->onClick.Clear();
        button->onClick.Add([&] { animation(); });
        // Taps follow so closely that an animation can start while the one before still runs. One
        // that took the scale of that moment for its rest size would drift away from 1.
        for (int i = 0; i < 10; ++i) {
            Tap({0, 0});
            Step(3);
        }
        StepSeconds(1);
        EXPECT_NEAR(node->LocalScale().x, 1, 1e-5f);
        EXPECT_NEAR(SeenWidth(*node), 100, 0.01f);
    }
}

TEST_F(WidgetTweensTest, WobblesAndComesToRest) {
    node->SetLocalScale(2);
    BubbleAnim::PlayBubbleAction(node, 1, 6, 1);
    float widest = 0;
    for (int i = 0; i < 61; ++i) {
        Step();
        const Vec3 scale = node->LocalScale();
        // What the width gains the height loses, so the sum stays 2 + 2.
        EXPECT_NEAR(scale.x + scale.y, 4, 1e-4f);
        widest = std::max(widest, scale.x);
    }
    EXPECT_GT(widest, 2.05f);
    EXPECT_EQ(node->LocalScale(), Vec3(2));
}

TEST_F(WidgetTweensTest, OneTweenOfANamePerObject) {
    const auto move = [&](const char* name, bool complete) {
        const auto tween = Tweens::LocalMove(node, node->LocalPosition() + Vec3(100, 0, 0), 1);
        BubbleAnim::playTweenToTarget(node, tween, name, complete);
        return tween;
    };
    const auto first = move("a", false), other = move("b", false);
    // Same object and same name: the first tween gives way, while b runs on beside it.
    const auto second = move("a", false);
    EXPECT_FALSE(first.IsPlaying());
    EXPECT_TRUE(other.IsPlaying());
    Engine::Tween(other).Kill();
    EXPECT_EQ(node->LocalPosition().x, 0);
    // No time has passed, so x is still 0. With complete set, the older tween jumps to its end at
    // 100 before it goes.
    move("a", true);
    EXPECT_FALSE(second.IsPlaying());
    EXPECT_EQ(node->LocalPosition().x, 100);
}

TEST_F(WidgetTweensTest, TurnsByAHandlerAndEndsWithIt) {
    auto handler = std::make_unique<TransformHandler>(node);
    TweenExtend::DoCustomRotate(handler.get(), 720, 1).SetEase(Engine::Ease::Linear);
    StepSeconds(0.125);
    // 720 degrees a second for 0.125 seconds make 90. The margin allows for a frame: a sixtieth of
    // a second turns 12 degrees.
    EXPECT_NEAR(handler->degreeValue(), 90, 13);
    EXPECT_NEAR(node->LocalEuler().z, handler->degreeValue(), 0.01f);
    // The tween was given a plain pointer and has 0.875 seconds left. It has to end with the
    // handler, or it would touch freed memory.
    handler.reset();
    StepSeconds(1);
    EXPECT_TRUE(log.empty());
}

} // namespace
