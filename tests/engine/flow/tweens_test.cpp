/*
 * Runs tweens frame by frame and checks what they do to objects, values and text, alone and in
 * sequences, and what happens when a kill, a destroyed target or a callback cuts in. The fixture
 * offers an object to move, linear helpers whose midpoints are easy to work out, and a list in
 * which callbacks leave their names. A frame is a sixtieth of a second, so Step(3) is 0.05 s and a
 * tween of 0.1 s takes six frames. Options such as delay, loops and ease are set on the returned
 * handle before the next frame runs.
 */
#include "engine/flow/tweens.h"
#include "engine/scene/scene_object.h"

#include "engine/scene/rect_transform.h"
#include "tests/support/engine_test.h"

using namespace Engine;

namespace {

class TweensTest : public EngineTest {
protected:
    Ref<SceneObject> object = SceneObject::Create("piece");
    float X() const { return object->LocalPosition().x; }
    Tween MoveTo(float x, float seconds) {
        return Tweens::LocalMove(object, {x, 0, 0}, seconds).SetEase(Ease::Linear);
    }
    Tween Count(float seconds, float& into) {
        // The variable is captured by reference and written while the tween runs, so it has to
        // live through all the frames stepped after this call.
        return Tweens::Value(0, 1, seconds, [&into](float v) { into = v; }).SetEase(Ease::Linear);
    }
    Callback<void()> Note(std::string what) {
        return [this, what] { events.push_back(what); };
    }
    std::vector<std::string> events;
    using Events = std::vector<std::string>;
};

} // namespace

TEST_F(TweensTest, EasesStartAndEndExactlyAndTakeTheirShape) {
    // Goes through the eases by number and takes InOutBounce for the last one; an ease added
    // behind it would go untested.
    for (int i = 0; i <= static_cast<int>(Ease::InOutBounce); ++i) {
        const Ease ease = static_cast<Ease>(i);
        EXPECT_EQ(Eased(ease, 0), 0) << i;
        EXPECT_EQ(Eased(ease, 1), 1) << i;
        // No jump at either end or in the middle, where the formulas are joined.
        for (float t : {0.0f, 0.5f, 0.999f}) EXPECT_NEAR(Eased(ease, t), Eased(ease, t + 0.001f), 0.02f) << i;
    }
    // OutQuad: 1 - 0.5 * 0.5 = 0.75. InOutSine: (1 - cos(45 degrees)) / 2 = 0.1464. OutBack must
    // go beyond the end value before it returns.
    EXPECT_FLOAT_EQ(Eased(Ease::OutQuad, 0.5f), 0.75f);
    EXPECT_FLOAT_EQ(Eased(Ease::InOutSine, 0.25f), 0.14644662f);
    EXPECT_GT(Eased(Ease::OutBack, 0.6f), 1.05f);
    // An amplitude below 1 counts as 1: at a quarter period the swing crosses the end value upwards.
    EXPECT_NEAR(Eased(Ease::OutElastic, 0.075f, 0.1f, 0.3f), 1, 1e-4f);
    // Half a period in, the swing is at its peak of 1, damped by 2^(-10 * 0.15) = 2^-1.5.
    EXPECT_NEAR(Eased(Ease::OutElastic, 0.15f, 0.1f, 0.3f), 1 + std::exp2(-1.5f), 1e-4f);
}

TEST_F(TweensTest, MoveInTheirTimeAlsoWhileInactiveAndCallBackOnce) {
    MoveTo(6, 0.1f).OnComplete(Note("done"));
    object->SetActive(false);
    Step(3);
    EXPECT_NEAR(X(), 3, 1e-4f);
    EXPECT_TRUE(Tweens::IsTweening(object));
    Step(3);
    EXPECT_EQ(X(), 6);
    EXPECT_EQ(events, Events{"done"});
    Step(3);
    EXPECT_EQ(events, Events{"done"});
    EXPECT_FALSE(Tweens::IsTweening(object));
}

TEST_F(TweensTest, UseQuadraticOutUnlessToldOtherwise) {
    Tweens::LocalMove(object, {1, 0, 0}, 0.2f);
    // Half of the 0.2 s. A linear move would be at 0.5, quadratic out is at 1 - 0.5 * 0.5 = 0.75.
    Step(6);
    EXPECT_NEAR(X(), 0.75f, 1e-4f);
}

TEST_F(TweensTest, StandStillWithScaledTimeUnlessUnscaled) {
    Clock::SetTimeScale(0);
    float scaled = 0, unscaled = 0;
    Count(1, scaled);
    Count(1, unscaled).SetUnscaled();
    Step(30);
    EXPECT_EQ(scaled, 0);
    EXPECT_NEAR(unscaled, 0.5f, 1e-4f);
}

TEST_F(TweensTest, EndSilentlyWithTheirTarget) {
    MoveTo(5, 1).OnComplete(Note("moved"));
    Tweens::Value(0, 1, 1, [](float) {}).SetTarget(object).OnComplete(Note("value"));
    // No target is set here; just the captured Ref ties this tween to the object. Once that is
    // destroyed, the tween must neither log an error nor complete.
    Tweens::Value(0, 1, 1, [ref = object](float v) { ref->SetLocalScale(v); }).OnComplete(Note("captured"));
    // Still in its interval when the object goes. The callback has no target of its own, but must
    // not come once the move before it has lost its object.
    Tweens::Sequence().AppendInterval(0.5f).Append(MoveTo(2, 0.5f)).AppendCallback(Note("sequence"));
    Step(3);
    Destroy(object);
    StepSeconds(2);
    EXPECT_EQ(events, Events{});
    EXPECT_EQ(log, Events{});
    EXPECT_FALSE(Tweens::Move(object, {}, 1).IsPlaying());
}

TEST_F(TweensTest, KillLeavesThingsWhereTheyAreAndCompleteFinishesThem) {
    Tween killed = MoveTo(10, 1).OnComplete(Note("killed"));
    Step(30);
    killed.Kill();
    Step(30);
    EXPECT_NEAR(X(), 5, 1e-3f);
    Tween completed = MoveTo(7, 1).SetDelay(3).OnComplete(Note("completed"));
    // Completing skips the three seconds of delay as well: the object is at its end and the
    // callback has run before the call returns.
    completed.Complete();
    EXPECT_EQ(X(), 7);
    EXPECT_FALSE(completed.IsPlaying());
    MoveTo(9, 1).SetLoops(Tween::kEndless).OnComplete(Note("endless"));
    // An endless tween has no end to be brought to, so it stops where it is: X stays 7 and
    // "endless" is never noted.
    Tweens::CompleteAll(object);
    EXPECT_FALSE(Tweens::IsTweening(object));
    EXPECT_EQ(X(), 7);
    EXPECT_EQ(events, Events{"completed"});
}

TEST_F(TweensTest, KillAllReachesComponentsAndPartsOfSequencesOfTheTargetOnly) {
    const auto other = SceneObject::Create("other");
    const auto rect = object->Add<RectTransform>();
    Tweens::AnchoredMove(object, {50, 0}, 1);
    Tweens::LocalMove(other, {4, 0, 0}, 0.5f);
    // Parts for two targets in one sequence: KillAll may take the object's part alone, and the
    // other must still reach its scale of 2.
    Tweens::Sequence().Append(Tweens::Scale(other, 2, 0.5f)).Join(Tweens::Scale(object, 2, 0.5f));
    // Nothing but an interval is left of this one without the object's part, so the whole sequence
    // has to end.
    Tween own = Tweens::Sequence().AppendInterval(1).Append(Tweens::Scale(object, 3, 1));
    Tweens::KillAll(object);
    Step(30);
    EXPECT_EQ(rect->AnchoredPosition().x, 0);
    EXPECT_EQ(other->LocalPosition().x, 4);
    EXPECT_EQ(other->LocalScale().x, 2);
    EXPECT_EQ(object->LocalScale().x, 1);
    EXPECT_FALSE(own.IsPlaying());
}

TEST_F(TweensTest, LoopRestartingOrBackAndForth) {
    MoveTo(6, 0.1f).SetLoops(Tween::kEndless, Tween::Loop::Yoyo);
    float restarting = 0;
    Count(0.1f, restarting).SetLoops(3).OnComplete(Note("third"));
    // A row is three frames, half a run. X goes to 6 and back to 0. The counter starts over at
    // frames 6 and 12, where it already reads 0 and not 1, and stays at 1 when its third run ends
    // at frame 18.
    const float expected[][2] = {{3, 0.5f}, {6, 0}, {3, 0.5f}, {0, 0}, {3, 0.5f}, {6, 1}, {3, 1}};
    for (const auto& [x, value] : expected) {
        Step(3);
        EXPECT_NEAR(X(), x, 1e-3f);
        EXPECT_NEAR(restarting, value, 1e-3f);
    }
    EXPECT_EQ(events, Events{"third"});
}

TEST_F(TweensTest, RelativeOnesStartFromWhereTheyBegin) {
    MoveTo(2, 0.1f).SetRelative().SetDelay(0.1f);
    // Moved during the delay: the start is taken when the delay is over, so the end is 5 + 2 = 7
    // and not 2.
    object->SetLocalPosition({5, 0, 0});
    StepSeconds(0.3);
    EXPECT_EQ(X(), 7);
}

TEST_F(TweensTest, TurnTheShortWayOrAsOftenAsAsked) {
    // Absolute turns take the short way: 170 to -170 goes up through 180, 0 to 540 ends at 180 and
    // goes there backwards through 270, and 0 to 720 doesn't move. Relative ones turn by the full
    // amount: 30 - 360 is at -150 halfway, which is 210.
    const struct {
        float from, to;
        bool isRelative;
        float halfway, end;
    } cases[] = {
        {-90, 0, false, 315, 0},   {170, -170, false, 180, 190}, {0, 720, false, 0, 0},
        {0, 540, false, 270, 180}, {30, -360, true, 210, 30},    {30, 90, true, 75, 120},
    };
    for (const auto& c : cases) {
        const auto turned = SceneObject::Create("turned");
        turned->SetLocalEuler({0, 0, c.from});
        Tweens::Rotate(turned, {0, 0, c.to}, 0.2f).SetRelative(c.isRelative).SetEase(Ease::Linear);
        const auto distance = [&](float angle) {
            // The remainder lies between -180 and 180, so angles that differ by whole turns, such
            // as 190 and -170, count as equal.
            return std::abs(std::remainder(turned->LocalEuler().z - angle, 360.0f));
        };
        Step(6);
        EXPECT_LT(distance(c.halfway), 0.1f) << c.from << " to " << c.to << ": " << turned->LocalEuler().z;
        Step(6);
        EXPECT_LT(distance(c.end), 0.1f) << c.from << " to " << c.to;
    }
}

TEST_F(TweensTest, JumpsAndShakesEndWhereTheyShould) {
    // Jumps on the spot, so height is all that changes. InOutSine is at one half in the middle of
    // the time, which is the peak of the jump.
    Tweens::Jump(object, object->Position(), 0.6f, 1, 0.5f).SetEase(Ease::InOutSine);
    StepSeconds(0.25);
    EXPECT_NEAR(object->Position().y, 0.6f, 0.01f);
    StepSeconds(0.25);
    EXPECT_EQ(object->Position(), Vec3(0));

    // Both shakes run at once but end at 0.3 and 0.2 s. The 20 frames below outlast them, and
    // whatever the two added to the position must be gone by then.
    Tweens::Shake(object, 0.3f, {0.2f, 0.2f, 0});
    Tweens::Shake(object, 0.2f, {0.2f, 0.2f, 0});
    float farthest = 0;
    for (int i = 0; i < 20; ++i) {
        Step();
        farthest = std::max(farthest, glm::length(object->Position()));
    }
    EXPECT_GT(farthest, 0.05f);
    EXPECT_LT(farthest, 0.4f);
    EXPECT_NEAR(glm::length(object->Position()), 0, 1e-5f);
}

TEST_F(TweensTest, TypeTextByWholeCharacters) {
    std::vector<std::string> shown;
    // In UTF-8 the second character takes two bytes and the third takes three, and none may be cut
    // apart. The 18 frames bring just four calls, one for each new length, beginning with the
    // empty text.
    Tweens::Typewriter("añ€", 0.3f, [&](std::string_view text) { shown.emplace_back(text); });
    StepSeconds(0.3);
    EXPECT_EQ(shown, (Events{"", "a", "añ", "añ€"}));
}

TEST_F(TweensTest, SequencesPlayTheirPartsInOrder) {
    float joined = 0;
    Tweens::Sequence()
        .Append(MoveTo(3, 0.05f))
        .AppendCallback(Note("first"))
        .Append(MoveTo(0, 0).OnComplete(Note("at once")))
        .AppendInterval(0.1f)
        .Append(MoveTo(6, 0.1f).SetRelative())
        .Join(Count(0.05f, joined).OnComplete(Note("joined")))
        .OnComplete(Note("end"));
    // The first move ends after these 0.05 s. The callback and the move of no length follow in the
    // same frame, so X is already back at 0.
    Step(3);
    EXPECT_EQ(X(), 0);
    EXPECT_EQ(events, (Events{"first", "at once"}));
    // Six frames of interval, then three of the relative move, which starts from 0 and is at 3 of
    // 6. The joined count began together with that move and is through.
    Step(9);
    EXPECT_NEAR(X(), 3, 1e-3f);
    EXPECT_EQ(joined, 1);
    Step(3);
    EXPECT_EQ(X(), 6);
    EXPECT_EQ(events, (Events{"first", "at once", "joined", "end"}));
}

TEST_F(TweensTest, SequencesLoopFromTheirFirstStart) {
    object->SetLocalPosition({1, 0, 0});
    Tweens::Sequence()
        .Append(MoveTo(2, 0.05f).SetRelative())
        .Append(MoveTo(-2, 0.05f).SetRelative())
        .AppendCallback(Note("loop"))
        .SetLoops(2);
    // Nine frames are 0.15 s: one loop of 0.1 s, back at 1, then the first move of the second
    // loop, 2 further to 3.
    Step(9);
    EXPECT_NEAR(X(), 3, 1e-3f);
    EXPECT_EQ(events, Events{"loop"});
    // A long frame runs all that was due in it.
    Step(1, 0.1);
    EXPECT_EQ(X(), 1);
    EXPECT_EQ(events, (Events{"loop", "loop"}));
}

TEST_F(TweensTest, SequencesRunBackwardsInAYoyo) {
    Tweens::Sequence().Append(MoveTo(3, 0.05f)).Append(MoveTo(9, 0.05f)).SetLoops(-1, Tween::Loop::Yoyo);
    // Forth through 3 to 9, then back through 3 to 0: on the way back the parts run in reverse
    // order, each from its end to its start.
    for (const float x : {3, 9, 3, 0, 3, 9}) {
        Step(3);
        EXPECT_NEAR(X(), x, 1e-3f);
    }
}

TEST_F(TweensTest, SequencesGoOnForThoseWhoseCompanionIsGone) {
    const auto other = SceneObject::Create("other");
    Tweens::Sequence().Append(Tweens::Scale(other, 2, 0.1f)).Join(MoveTo(4, 0.1f)).OnComplete(Note("end"));
    Step(2);
    // Two of six frames are done. The scaling ends with its target, while the move beside it goes
    // on and the sequence still completes.
    Destroy(other);
    Step(5);
    EXPECT_EQ(X(), 4);
    EXPECT_EQ(events, Events{"end"});
}

TEST_F(TweensTest, CallbacksMayKillStartAndThrow) {
    Tween later;
    MoveTo(1, 0.05f).OnComplete([&] {
        // Both are due in the same frame. The move was started first, so its callback kills the
        // delay before that can report its own end.
        later.Kill();
        MoveTo(5, 0.05f).OnComplete([&] {
            Note("chained")();
            throw std::runtime_error("lost");
        });
    });
    later = Tweens::Delay(0.05f).OnComplete(Note("must not come"));
    Tween self;
    // Completing itself from within its own update must still call OnComplete, and no more than
    // once.
    self = Tweens::Value(0, 1, 1, [&](float v) {
               if (v > 0) self.Complete();
           }).OnComplete(Note("self"));
    Tween sequence;
    // The first callback kills the sequence it belongs to, so the second must not run although it
    // is due at the same moment.
    sequence =
        Tweens::Sequence().AppendCallback([&] { sequence.Kill(); }).AppendCallback(Note("must not come"));
    // Throws whenever it is called, but ten frames may log it just once. It has no target, so the
    // name in the message is empty.
    Tweens::Value(0, 1, 1, [](float) { throw std::runtime_error("broken"); });
    Step(10);
    EXPECT_EQ(X(), 5);
    EXPECT_EQ(events, (Events{"self", "chained"}));
    EXPECT_EQ(log, (Events{"Tween of '': broken", "Tween of 'piece': lost"}));
}
