/*
 * Checks how a state machine changes, reverts and updates its states, and how the factory supplies
 * them. The fixture registers a creator for Calm and Angry but none for Missing, and gives the
 * factory to the machine. The states append to Cat::did: "+c" on entering, "c" on running and "-c"
 * on leaving, so one string shows the order of the calls.
 */
#include "framework/core/actors/fsm_state_machine.h"

#include "tests/support/framework_test.h"

using namespace Tovin;

namespace {

enum class Mood { Calm, Angry, Missing };

struct Cat {
    std::string did;
};

template <char name> struct Feeling : FSMState<Cat> {
    void Enter(Cat& cat) override { cat.did += {'+', name}; }
    void Execute(Cat& cat, float) override { cat.did += name; }
    void Exit(Cat& cat) override { cat.did += {'-', name}; }
};
struct Calm : Feeling<'c'> {};
struct Angry : Feeling<'a'> {};

class StateMachineTest : public FrameworkTest {
protected:
    StateMachineTest() {
        factory->RegisterCreator(Mood::Calm, [] { return std::make_shared<Calm>(); });
        factory->RegisterCreator(Mood::Angry, [] { return std::make_shared<Angry>(); });
        machine.SetStateFactory(factory);
    }
    std::string Take() { return std::exchange(cat.did, ""); }

    Cat cat;
    std::shared_ptr<FSMStateFactory<Cat>> factory = std::make_shared<FSMStateFactory<Cat>>(false);
    // Must stay below cat, since members are built in the order of their declaration and this one
    // is built from it.
    FSMStateMachine<Cat> machine{cat};
};

} // namespace

TEST_F(StateMachineTest, LeavesOneStateAndEntersTheNext) {
    machine.SetCurrentStateByID(Mood::Calm);
    machine.SetCurrentStateByID(Mood::Angry);
    EXPECT_EQ(Take(), "+c-c+a");
    EXPECT_EQ(machine.currentState()->stateName(), "Angry");
    machine.SetCurrentStateByID(Mood::Angry);
    EXPECT_EQ(Take(), "");
    EXPECT_TRUE(Logged("Change To SameState!"));
    machine.RevertToPreviousState();
    EXPECT_EQ(Take(), "-a+c");

    machine.SetCurrentStateByID(Mood::Missing);
    // An id without a creator is logged, and the machine stays in the state it had.
    EXPECT_TRUE(Logged("Not Find State Creator For: Missing"));
    EXPECT_TRUE(Logged("Not Find State By ID:Missing"));
    EXPECT_EQ(machine.currentState()->stateName(), "Calm");
}

TEST_F(StateMachineTest, RevertsToNothingWhenThereWasNothing) {
    machine.SetCurrentStateByID(Mood::Calm);
    Take();
    machine.RevertToPreviousState();
    EXPECT_EQ(Take(), "-c");
    EXPECT_FALSE(machine.currentState());
    // The state that was left becomes the previous one even when no other follows it.
    EXPECT_EQ(machine.previousState()->stateName(), "Calm");
}

TEST_F(StateMachineTest, UpdatesTheGlobalStateFirst) {
    machine.SetCurrentStateByID(Mood::Calm);
    machine.SetGlobalStateByID(Mood::Angry);
    Take();
    machine.UpdateState(0.1f);
    // Angry is the global state, so its "a" comes before the "c" of the current one.
    EXPECT_EQ(Take(), "ac");
    machine.SetIsRunning(false);
    machine.UpdateState(0.1f);
    EXPECT_EQ(Take(), "");
}

TEST_F(StateMachineTest, SharesStatesUnlessToldToCreate) {
    const auto shared = factory->GetState(Mood::Calm);
    EXPECT_EQ(factory->GetState(Mood::Calm), shared);
    const auto own = factory->GetState(Mood::Calm, true);
    EXPECT_NE(own, shared);
    EXPECT_NE(factory->GetState(Mood::Calm, true), own);
    factory->RegisterState(Mood::Calm, own);
    // Calm has had a shared state since the first GetState, and registering another does not
    // replace it.
    EXPECT_EQ(factory->GetState(Mood::Calm), shared);

    FSMStateFactory<Cat> fresh(true);
    EXPECT_FALSE(fresh.GetState(Mood::Calm));
    fresh.RegisterCreator(Mood::Calm, nullptr);
    EXPECT_TRUE(Logged("Can not register null State Creator."));
}
