/*
 * Plays authored clips on a puppet with one arm: by triggers and booleans, by name, and with
 * listeners for the end of a loop or an animation. The fixture parses one set of clips and
 * transitions, and MakePlayer adds a player of the wanted type to the puppet and gives it that set
 * through an authored reference. The tests then let frames pass and compare the nodes, the name of
 * the current clip and the log. A frame is a sixtieth of a second, so clips of 0.2 s last twelve.
 */
#include "engine/flow/animation.h"
#include "engine/scene/scene_object.h"

#include "engine/flow/animations.h"
#include "engine/flow/animator.h"
#include "engine/flow/skeletal_animation.h"
#include "engine/ui/canvas.h"
#include "tests/support/engine_test.h"

using namespace Engine;

namespace {

class Receiver : public Component, public IAnimationEventReceiver {
public:
    // Kept in order of arrival and with repeats, so a test can also tell how often a function was
    // called.
    std::vector<std::string> heard;
    void OnAnimationEvent(const std::string& function) override { heard.push_back(function); }
};

// A puppet with an arm, and what it can do.
class ClipsTest : public EngineTest {
protected:
    ClipsTest() {
        // Idle is relative: its keys are added to where the puppet stands, so at 0.1 s it is at
        // (5, 1, 0) and not at (0, 1, 0). Wave turns the arm evenly to 90 degrees in 0.2 s. Hidden
        // also names a Leg, which the puppet doesn't have.
        const auto data = JsonDocument::Parse(R"({
            "clips": [
              { "name": "Idle", "loops": true,
                "tracks": [ { "property": "position", "relative": true, "keys": [[0, 0, 0], [0.1, 0, 1], [0.2, 0, 0]] } ] },
              { "name": "Wave",
                "tracks": [ { "node": "Arm", "property": "rotation", "shape": "Linear", "keys": [[0, 0], [0.2, 90]] },
                            { "node": "Arm", "property": "scale", "keys": [[0, 2]] } ] },
              { "name": "Hidden",
                "tracks": [ { "node": "Arm", "property": "active", "keys": [[0, 0]] },
                            { "node": "Leg", "property": "position", "keys": [[0, 1, 1]] } ] },
              { "name": "Fade", "length": 1,
                "tracks": [ { "property": "opacity", "keys": [[0, 1], [1, 0]] } ] } ],
            "transitions": [
              { "from": "Idle", "to": "Wave", "when": "WaveTrigger" },
              { "from": "Wave", "to": "Idle" },
              { "to": "Hidden", "when": "IsHidden" },
              { "from": "Hidden", "to": "Idle", "when": "!IsHidden" } ] })",
                                              "set");
        FieldReader reader(data.Root());
        set.Fields(reader);
        puppet->SetLocalPosition({5, 0, 0});
    }

    // As authored: the set is part of the template.
    template <class T> Ref<T> MakePlayer(const char* more = "") {
        // Takes the place of whatever looks up references while loading: it ignores the name
        // "@Puppet" and offers the set to the field's own type check.
        struct Resolver : RefResolver {
            Object* set;
            Object* Resolve(const std::string&, Object* (*fits)(Object*)) override { return fits(set); }
        } resolver;
        resolver.set = &set;
        // The extra fields land between the first one and the closing brace, so the text must
        // begin with a comma.
        const auto data =
            JsonDocument::Parse(R"({ "m_Clips": "@Puppet")" + std::string(more) + "}", "player");
        const Ref<T> player = puppet->Add<T>();
        FieldReader reader(data.Root(), &resolver);
        player->Fields(reader);
        return player;
    }

    AnimationSet set;
    // Members are initialized in the order of their declaration, and the arm needs its parent, so
    // the puppet has to stand before it.
    Ref<SceneObject> puppet = SceneObject::Create("Puppet");
    Ref<SceneObject> arm = SceneObject::Create("Arm", puppet);
};

} // namespace

TEST_F(ClipsTest, FollowTriggersAndBooleansAndLeaveNothingBehind) {
    const auto animator = MakePlayer<Animator>();
    // Six frames are 0.1 s, the time of Idle's middle key, where the offset is 1.
    Step(6);
    EXPECT_EQ(animator->Current(), "Idle");
    EXPECT_NEAR(puppet->LocalPosition().y, 1, 1e-3f);

    animator->SetTrigger("WaveTrigger");
    // Again 0.1 s, now half of Wave: 45 of 90 degrees. Idle had lifted the puppet, and leaving it
    // must put the puppet back to (5, 0, 0).
    Step(6);
    EXPECT_EQ(animator->Current(), "Wave");
    EXPECT_NEAR(arm->LocalEuler().z, 45, 0.1f);
    EXPECT_EQ(arm->LocalScale(), Vec3(2));
    EXPECT_EQ(puppet->LocalPosition(), Vec3(5, 0, 0));
    // This takes Wave past its 0.2 s. Its transition to Idle has no condition and is followed at
    // the end of the clip, and the arm gets its own scale back.
    Step(7);
    EXPECT_EQ(animator->Current(), "Idle");
    EXPECT_EQ(arm->LocalScale(), Vec3(1));

    animator->SetBool("IsHidden", true);
    Step(2);
    EXPECT_FALSE(arm->IsActive());
    animator->SetBool("IsHidden", false);
    Step();
    EXPECT_TRUE(arm->IsActive());
}

TEST_F(ClipsTest, AreReportedOnceWhereSomethingIsMissing) {
    const auto animator = MakePlayer<Animator>();
    const auto empty = SceneObject::Create("Empty")->Add<Animator>();
    // The same mistakes are made three times over, but the log may have just one line for each.
    for (int i = 0; i < 3; ++i) {
        animator->SetTrigger("Nonsense");
        animator->Play("Nowhere");
        animator->Play("Hidden");
        empty->SetTrigger("stop");
        Step();
    }
    EXPECT_EQ(log, (std::vector<std::string>{"Animator on 'Puppet': no transition asks for 'Nonsense'",
                                             "Animator on 'Puppet': there is no clip 'Nowhere'",
                                             "Animator on 'Puppet': clip 'Hidden' moves a missing node 'Leg'",
                                             "Animator on 'Empty': it has no clips"}));
}

TEST_F(ClipsTest, DontBeginOrComplainWhereSomethingWasJustDestroyed) {
    // Puts Wave first, the clip that Animation begins with when it is given no name.
    std::swap(set.clips[0], set.clips[1]);
    const auto animation = MakePlayer<Animation>();
    // The arm goes before the player has had a frame, so Wave begins without it and without a
    // message. The later Play, asked for by name, does report it.
    Destroy(arm);
    Step();
    EXPECT_EQ(animation->Current(), "Wave");
    EXPECT_TRUE(log.empty());
    animation->Play("Wave");
    EXPECT_TRUE(Logged("clip 'Wave' moves a missing node 'Arm'"));

    puppet->SetActive(false);
    puppet->SetActive(true);
    Animation& last = *animation;
    Destroy(puppet);
    // Updates the animations alone, without a Step: that would finish the frame, and with it the
    // destroyed component that `last` refers to.
    Engine::Animations::Update();
    EXPECT_EQ(last.Current(), "") << "still there until the frame ends";
}

TEST_F(ClipsTest, HoldAMomentUntilSomethingElseIsPlayed) {
    const auto animator = MakePlayer<Animator>();
    // The time is a share of the clip: 0.5 means 45 degrees, 1 means 90. The 30 frames are longer
    // than the whole clip, yet neither the arm nor the clip may change, not even at 1, where Wave
    // would otherwise go on to Idle.
    for (const float time : {0.5f, 1.0f}) {
        animator->Hold("Wave", time);
        Step(30);
        EXPECT_NEAR(arm->LocalEuler().z, 90 * time, 0.1f);
        EXPECT_EQ(animator->Current(), "Wave");
    }
    animator->Play("Idle");
    Step();
    EXPECT_EQ(arm->LocalEuler().z, 0);
}

TEST_F(ClipsTest, BeginAnewWhenTheObjectComesBack) {
    const auto animator = MakePlayer<Animator>();
    animator->SetBool("IsHidden", true);
    Step(3);
    puppet->SetActive(false);
    // Deactivating the puppet undoes what Hidden did to the arm. The arm's own flag is asked, as
    // its inactive parent would make IsActive false anyway.
    EXPECT_TRUE(arm->IsActiveSelf());
    puppet->SetActive(true);
    Step();
    EXPECT_EQ(animator->Current(), "Idle");
}

TEST_F(ClipsTest, PlayByNameWithSpeedAndEndEvents) {
    const auto animation = MakePlayer<Animation>(R"(, "m_PlaysAutomatically": false)");
    const auto receiver = puppet->Add<Receiver>();
    puppet->Add<CanvasGroup>();
    animation->AddEndEvent("Fade", "OnFaded");
    Step(3);
    EXPECT_EQ(animation->Current(), "");
    animation->Play("Fade");
    animation->SetSpeed(2);
    // A quarter of a second at speed 2 is half of the clip's 1 s, so the opacity is halfway from 1
    // to 0.
    StepSeconds(0.25);
    EXPECT_NEAR(puppet->Get<CanvasGroup>()->Alpha(), 0.5f, 1e-3f);
    EXPECT_NEAR(animation->NormalizedTime(), 0.5f, 1e-3f);
    StepSeconds(0.5);
    EXPECT_EQ(receiver->heard, std::vector<std::string>{"OnFaded"});

    // Frozen at one point: at its pace, to the point, standing still.
    animation->Play("Fade");
    animation->SetSpeed(1);
    animation->SetNormalizedTime(1);
    animation->SetSpeed(0);
    StepSeconds(1);
    EXPECT_EQ(puppet->Get<CanvasGroup>()->Alpha(), 0);
    // Standing at the end isn't reaching it by playing: the event must not be sent a second time.
    EXPECT_EQ(receiver->heard.size(), 1u);
}

TEST_F(ClipsTest, TellTheEndOfEachLoop) {
    const auto skeleton = MakePlayer<SkeletalAnimation>(R"(, "m_StartingAnimation": "Idle")");
    Step();
    EXPECT_EQ(skeleton->Current(), "Idle");
    int loops = 0, ends = 0;
    skeleton->SetAnimation(0, "Idle", true).Add([&] { ++loops; });
    // Idle lasts 0.2 s, so its loops end at 0.2 and 0.4 s, and the third is still running.
    StepSeconds(0.5);
    EXPECT_EQ(loops, 2);
    // One that doesn't exist ends too, for whoever waits.
    for (const char* name : {"Wave", "Nowhere"})
        skeleton->SetAnimation(0, name, false).Add([&] { ++ends; }), Step(20);
    // The loop listener belonged to the earlier animation and hears nothing of those that replaced
    // it.
    EXPECT_EQ(loops, 2);
    EXPECT_EQ(ends, 2);
    skeleton->Initialize();
    Step();
    EXPECT_EQ(skeleton->Current(), "Idle");
    // Without data nothing plays on, and the puppet must be back where it stood before Idle moved
    // it.
    skeleton->SetData(nullptr);
    StepSeconds(1);
    EXPECT_EQ(puppet->LocalPosition(), Vec3(5, 0, 0));
}
