/*
 * Checks when coroutines owned by a component start, resume and end. Small routines write to a
 * shared log before and after their waits; the tests start them on a host, let frames or seconds
 * pass and compare the log with what Take returns. Several tests end the owner in the middle of a
 * routine, where lines named "must not come" would betray that it went on.
 */
#include "engine/scene/scene_object.h"
#include "tests/support/engine_test.h"

using namespace Engine;

namespace {

// Has no behaviour of its own; it is there to own the routines.
class Host : public Component {};

std::vector<std::string> s_RoutineEvents;

// Both parameters are taken by value because they must live on in the coroutine while it waits,
// long after the caller's temporaries are gone.
Routine Note(Wait wait, std::string name) {
    s_RoutineEvents.push_back("begin " + name);
    co_await std::move(wait);
    s_RoutineEvents.push_back(name);
}

// Waits in both ways: first for a routine awaited directly, then for one started on the host and
// awaited through its handle.
Routine Parent(Ref<Host> host) {
    co_await Note(Seconds(0), "inline");
    co_await host->StartRoutine(Note(NextFrame(), "started"));
    s_RoutineEvents.push_back("parent");
}

Routine Throw() {
    // Puts the throw after a wait, so that it happens inside a later Step and not inside
    // StartRoutine.
    co_await NextFrame();
    throw std::runtime_error("lost");
}

Routine SwitchOff(Ref<SceneObject> object) {
    co_await NextFrame();
    // Does not cut the routine off on the spot: it runs on to its next co_await and ends there.
    // The Note awaited there never begins, or its "begin" line would be in the log.
    object->SetActive(false);
    s_RoutineEvents.push_back("still here");
    co_await Note(NextFrame(), "must not start");
    s_RoutineEvents.push_back("must not come");
}

Routine DestroyOwner(Ref<SceneObject> object) {
    co_await NextFrame();
    Destroy(object);
    s_RoutineEvents.push_back("destroyed");
    // An empty handle gives nothing to wait for, yet the routine must not get past this point once
    // its owner is destroyed.
    co_await RoutineHandle();
    s_RoutineEvents.push_back("must not come");
}

class RoutinesTest : public EngineTest {
protected:
    RoutinesTest() { s_RoutineEvents.clear(); }
    using Events = std::vector<std::string>;
    static Events Take() { return std::exchange(s_RoutineEvents, {}); }
    Ref<Host> host = SceneObject::Create("host")->Add<Host>();
};

} // namespace

TEST_F(RoutinesTest, RunAtOnceToTheirFirstWaitAndResumeWhenItIsOver) {
    bool isOpen = false;
    host->StartRoutine(Note(Seconds(0.05), "seconds"));
    host->StartRoutine(Note(Until([&] { return isOpen; }), "condition"));
    host->StartRoutine(Note(EndOfFrame(), "end"));
    host->StartRoutine(Note(NextFrame(), "frame"));
    EXPECT_EQ(Take(), (Events{"begin seconds", "begin condition", "begin end", "begin frame"}));
    Step();
    // "end" was started before "frame" but resumes after it, since the end of the frame comes
    // last.
    EXPECT_EQ(Take(), (Events{"frame", "end"}));
    Step();
    EXPECT_EQ(Take(), Events{});
    isOpen = true;
    Step();
    // 0.05 seconds are not over after two Steps but are after the third, in which the condition
    // holds too.
    EXPECT_EQ(Take(), (Events{"seconds", "condition"}));
    EXPECT_EQ(Routines::Count(), 0u);
}

TEST_F(RoutinesTest, WaitForOthersWhicheverStartedFirst) {
    host->StartRoutine(Parent(host));
    Step(2);
    EXPECT_EQ(Take(), (Events{"begin inline", "inline", "begin started", "started", "parent"}));
}

TEST_F(RoutinesTest, StandStillWithScaledTimeButNotRealTime) {
    Clock::SetTimeScale(0);
    host->StartRoutine(Note(Seconds(0.1), "scaled"));
    host->StartRoutine(Note(RealSeconds(0.1), "real"));
    // Fixed steps follow scaled time, so this wait stands still along with the scaled seconds.
    host->StartRoutine(Note(NextFixedStep(), "step"));
    Take();
    StepSeconds(1);
    EXPECT_EQ(Take(), Events{"real"});
    Clock::SetTimeScale(1);
    StepSeconds(0.15);
    EXPECT_EQ(Take(), (Events{"step", "scaled"}));
}

TEST_F(RoutinesTest, EndWithADeactivatedOwnerOrByHandle) {
    const Ref<SceneObject> object(&host->Node());
    const RoutineHandle other = host->StartRoutine(Note(Seconds(1), "other"));
    host->StartRoutine(SwitchOff(object));
    RoutineHandle stopped = host->StartRoutine(Note(Seconds(0), "stopped"));
    // Stopped before its first Step, so not even a wait of 0 seconds may resume it.
    stopped.Stop();
    Take();
    Step(3);
    EXPECT_EQ(Take(), Events{"still here"});
    // This routine had no part in the switching off; it ended because it has the same owner.
    EXPECT_FALSE(other.IsRunning());
    // Activating the owner again revives nothing, even after the full second that "other" was
    // waiting for.
    object->SetActive(true);
    StepSeconds(2);
    EXPECT_EQ(Take(), Events{});
}

TEST_F(RoutinesTest, MayDestroyTheirOwner) {
    host->StartRoutine(DestroyOwner(Ref<SceneObject>(&host->Node())));
    Step(3);
    EXPECT_EQ(Take(), Events{"destroyed"});
    EXPECT_EQ(Routines::Count(), 0u);
}

TEST_F(RoutinesTest, MayBeEndedByTheirOwnCondition) {
    const Ref<SceneObject> object(&host->Node());
    // Destroys the routine's owner while its own condition is being evaluated. The 100 characters
    // lie on the heap and are read after Destroy, so they have to outlive that call. Although the
    // condition then returns true, the routine must not go on.
    host->StartRoutine(Note(Until([object, name = std::string(100, 'x')] {
                                Destroy(object);
                                return !name.empty();
                            }),
                            "must not come"));
    Take();
    Step(2);
    EXPECT_EQ(Take(), Events{});
    EXPECT_EQ(Routines::Count(), 0u);
}

TEST_F(RoutinesTest, LogWhatTheyThrow) {
    const RoutineHandle handle = host->StartRoutine(Throw());
    Step();
    EXPECT_FALSE(handle.IsRunning());
    EXPECT_TRUE(Logged("Routine of Host on 'host': lost"));
}
