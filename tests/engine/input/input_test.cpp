/*
 * Feeds touches, keys and text as a platform would and checks what a game can ask about them in
 * each frame. Fed events wait until BeginFrame takes them over, and what doesn't fit into one
 * frame is left for the next. The state is static, so a finger left down or a changed setting
 * lasts beyond the test that caused it.
 */
#include "engine/input/input.h"

#include <gtest/gtest.h>

using namespace Engine;
using Phase = Touch::Phase;

namespace {

// One letter a frame for the primary pointer: went down, is down, went up, is away.
std::string Watch(int frames) {
    std::string seen;
    for (int i = 0; i < frames; ++i) {
        Input::BeginFrame();
        // The changes are asked for before the lasting state, as a pointer that just went down may
        // count as being down too.
        seen += Input::PointerWentDown() ? 'v'
                : Input::PointerWentUp() ? '^'
                : Input::PointerIsDown() ? '-'
                                         : '.';
    }
    return seen;
}

} // namespace

TEST(Input, ShowsAFastTapInTwoFrames) {
    for (int tap = 0; tap < 2; ++tap) {
        Input::Feed(Phase::Began, {10, 20});
        Input::Feed(Phase::Ended, {11, 20});
    }
    // Both taps were fed before the first frame, yet no press or release is lost or merged: four
    // events take four frames.
    EXPECT_EQ(Watch(5), "v^v^.");
    EXPECT_EQ(Input::PointerPosition(), Vec2(11, 20));
}

TEST(Input, ShowsAFlickFromWhereItBeganToWhereItEnded) {
    Input::Feed(Phase::Began, {0, 0});
    for (float x : {10, 20, 30}) Input::Feed(Phase::Moved, {x, 0});
    Input::Feed(Phase::Ended, {35, 0});
    std::vector<float> seen;
    for (int i = 0; i < 3; ++i) {
        Input::BeginFrame();
        seen.push_back(Input::PointerPosition().x);
    }
    // The moves are folded into the last one, 30, but kept apart from the press at 0 and the
    // release at 35.
    EXPECT_EQ(seen, (std::vector<float>{0, 30, 35}));
    EXPECT_TRUE(Input::PointerWentUp());
}

TEST(Input, KeepsFingersApart) {
    Input::Feed(Phase::Began, {1, 1}, 0);
    Input::Feed(Phase::Began, {2, 2}, 1);
    Input::BeginFrame();
    EXPECT_EQ(Input::Touches().size(), 2u);
    Input::Feed(Phase::Ended, {1, 1}, 0);
    Input::Feed(Phase::Moved, {3, 3}, 1);
    Input::Feed(Phase::Ended, {9, 9}, 7); // never went down
    Input::BeginFrame();
    EXPECT_TRUE(Input::PointerWentUp());
    EXPECT_EQ(Input::PointerPosition(), Vec2(1, 1));
    Input::BeginFrame();
    ASSERT_EQ(Input::Touches().size(), 1u);
    EXPECT_EQ(Input::Touches()[0].position, Vec2(3, 3));
    // Finger 1 is still down, but the primary pointer doesn't pass on to it when finger 0 is
    // lifted.
    EXPECT_FALSE(Input::PointerIsDown());
}

TEST(Input, LetsOnlyEscapeThroughWithoutDeveloperKeys) {
    const auto press = [](Key key) {
        Input::FeedKey(key, true);
        Input::FeedKey(key, false);
        // Press and release were both fed already. This frame must still show the key as down, and
        // the next one must not.
        Input::BeginFrame();
        const bool wentDown = Input::KeyWentDown(key) && Input::KeyIsDown(key);
        Input::BeginFrame();
        EXPECT_FALSE(Input::KeyWentDown(key) || Input::KeyIsDown(key));
        return wentDown;
    };
    EXPECT_TRUE(press(Key::Escape));
    EXPECT_FALSE(press(KeyOf('A')));
    Input::AllowAllKeys(true);
    EXPECT_TRUE(press(KeyOf('A')));
}

TEST(Input, AlwaysHandsTypedTextOver) {
    Input::FeedText("héé");
    Input::FeedKey(Key::Backspace, true);
    Input::FeedKey(Key::Backspace, true); // held: repeats
    Input::BeginFrame();
    // Backspace comes as a character within the text, in the order it was typed, and once more for
    // each repeat while the key is held.
    EXPECT_EQ(Input::TypedText(), "héé\b\b");
    Input::BeginFrame();
    EXPECT_EQ(Input::TypedText(), "");
}

TEST(Input, ReachesNobodyButCanvasesWhileTheGameIsCovered) {
    const auto isHeard = [] {
        return Input::PointerWentDown() || Input::PointerIsDown() || Input::PointerWentUp() ||
               Input::KeyWentDown(Key::Escape) || !Input::TypedText().empty();
    };
    // KeepsFingersApart never lifts its finger 1, which would otherwise be counted with the one
    // touch expected below.
    Input::Clear();
    Input::SetCovered(true);
    Input::Feed(Touch::Phase::Began, {1, 1});
    Input::FeedKey(Key::Escape, true);
    Input::FeedText("a");
    Input::BeginFrame();
    EXPECT_FALSE(isHeard());
    // The list of touches still has the finger, although the questions about the pointer, the key
    // and the text deny everything.
    EXPECT_EQ(Input::Touches().size(), 1u);
    // The finger that uncovered it still belongs to what was there.
    Input::SetCovered(false);
    Input::Feed(Touch::Phase::Ended, {1, 1});
    Input::BeginFrame();
    EXPECT_FALSE(isHeard());
    Input::Feed(Touch::Phase::Began, {1, 1});
    Input::BeginFrame();
    EXPECT_TRUE(isHeard());
}
