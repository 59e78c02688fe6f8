/*
 * Tests the timer that calls back after a delay, once or repeatedly, in game time (Post2Scale), in
 * real time (Post2Really) or at a given moment. Callbacks run while frames are stepped and receive
 * the number of their tick, beginning at 1, which Note collects in ticks. Further tests cover the
 * ids used for cancelling, the new day event and TimerHelper, which cancels what one owner has
 * posted.
 */
#include "framework/core/time/timer.h"

#include "framework/core/events/event_system.h"
#include "tests/support/framework_test.h"

using namespace Tovin;

namespace {

class TimerTest : public FrameworkTest {
protected:
    TimerTest() { Step(); }
    Tovin::Run<int> Note() {
        return [this](int tick) { ticks.push_back(tick); };
    }
    // Also empties the list, so the next expectation sees only newer ticks.
    std::vector<int> Take() { return std::exchange(ticks, {}); }

    using Ticks = std::vector<int>;
    Ticks ticks;
    Timer& timer = *Timer::S;
};

} // namespace

TEST_F(TimerTest, FiresAsOftenAsAskedThenForgetsTheId) {
    const int thrice = timer.Post2Scale(Note(), 1, 3);
    StepSeconds(0.9);
    EXPECT_EQ(ticks, Ticks{});
    StepSeconds(0.2);
    EXPECT_EQ(ticks, Ticks{1});
    StepSeconds(5);
    EXPECT_EQ(Take(), (Ticks{1, 2, 3}));
    EXPECT_FALSE(timer.Cancel(thrice));

    // A repeat of 0 means once, just as 1 does; only -1 goes on without end.
    for (const int repeat : {0, 1}) timer.Post2Really(Note(), 0.5f, repeat);
    StepSeconds(3);
    EXPECT_EQ(Take(), (Ticks{1, 1}));
}

TEST_F(TimerTest, RepeatsUntilCancelled) {
    const int id = timer.Post2Really(Note(), 2, -1);
    StepSeconds(7);
    EXPECT_EQ(Take(), (Ticks{1, 2, 3}));
    EXPECT_TRUE(timer.Cancel(id));
    // Cancelling only marks the entry. It leaves the heap when its time comes, at 8 seconds, and
    // from then on the id is unknown.
    EXPECT_TRUE(timer.Cancel(id)) << "it is still in the heap";
    StepSeconds(3);
    EXPECT_EQ(ticks, Ticks{});
    EXPECT_FALSE(timer.Cancel(id));
}

TEST_F(TimerTest, KeepsGameTimeAndRealTimeApart) {
    timer.Post2Scale([this](int) { ticks.push_back(1); }, 0.5f);
    timer.Post2Really([this](int) { ticks.push_back(2); }, 1);
    // Game time stands still, so the shorter delay of 0.5 isn't reached while the real second
    // passes.
    Engine::Clock::SetTimeScale(0);
    StepSeconds(2);
    Engine::Clock::SetTimeScale(1);
    EXPECT_EQ(Take(), Ticks{2});
    StepSeconds(1);
    EXPECT_EQ(Take(), Ticks{1});
}

TEST_F(TimerTest, LetsCallbacksPostAndCancel) {
    // The callback needs ids that exist only after posting, so it captures the variables by
    // reference.
    int own = 0, other = 0;
    own = timer.Post2Really(
        [&](int tick) {
            ticks.push_back(tick);
            timer.Cancel(own);
            timer.Cancel(other);
            timer.Post2Really([&](int) { ticks.push_back(100); }, 0);
        },
        0, -1);
    // Due in the same frame as the first but behind it, so it is cancelled just before its turn.
    other = timer.Post2Really([&](int) { ticks.push_back(200); }, 0.001f);
    Step();
    EXPECT_EQ(Take(), Ticks{1}) << "one posted without delay waits for the next frame";
    Step(3);
    EXPECT_EQ(Take(), Ticks{100});
}

TEST_F(TimerTest, GoesOnAfterACallbackThrew) {
    timer.Post2Really(
        [&](int tick) {
            ticks.push_back(tick);
            throw std::runtime_error("clumsy");
        },
        1, 2);
    // The throw in the first tick must not cost the second.
    StepSeconds(5);
    EXPECT_EQ(Take(), (Ticks{1, 2}));
    EXPECT_TRUE(Logged("clumsy"));
}

TEST_F(TimerTest, WaitsForAnHour) {
    const auto in = [](double seconds) {
        return DateTime{DateTime::Now().ticks +
                        static_cast<int64_t>(seconds * Engine::Clock::kTicksPerSecond)};
    };
    // Less than a second late counts as now and isn't logged. At five seconds late there is an
    // entry, but both still fire in the next frame.
    timer.Post2Really(Note(), in(-0.4));
    EXPECT_FALSE(Logged("Timer Set Pass Time..."));
    timer.Post2Really(Note(), in(-5));
    EXPECT_TRUE(Logged("Timer Set Pass Time..."));
    Step();
    EXPECT_EQ(Take(), (Ticks{1, 1}));
    // The wait is cut to whole seconds: 2.7 fires after 2, between the checks at 1.9 and 2.1.
    timer.Post2Really(Note(), in(2.7));
    StepSeconds(1.9);
    EXPECT_EQ(ticks, Ticks{});
    StepSeconds(0.2);
    EXPECT_EQ(ticks, Ticks{1});
}

TEST_F(TimerTest, AnnouncesANewDay) {
    int days = 0;
    // Adding the argument count makes the sum exceed 1 if the event ever carries arguments.
    EventSystem::S->Register(EngineEventID::OnDateUpdate, [&](int, Args args) { days += 1 + args.Count(); });
    StepSeconds(61);
    EXPECT_EQ(days, 0);
    // Together with the 61 seconds before, this leads from noon to about 23:59:30.
    Engine::Clock::Advance(11 * 3600 + 58.5 * 60);
    Step();
    EXPECT_EQ(days, 0) << "half a minute before midnight";
    StepSeconds(61);
    EXPECT_EQ(days, 1);
    StepSeconds(120);
    EXPECT_EQ(days, 1);
}

TEST_F(TimerTest, StaysExactInAGameThatIsOpenForWeeks) {
    // 30 days are 2,592,000 seconds, where neighbouring floats are 0.25 apart. A delay of 0.1
    // would vanish in a float sum.
    Engine::Clock::Advance(30 * 86400.0);
    Step();
    timer.Post2Really(Note(), 0.1f);
    Step(5);
    EXPECT_EQ(ticks, Ticks{});
    Step(2);
    EXPECT_EQ(ticks, Ticks{1});
}

TEST_F(TimerTest, CancelsAllOfOneOwner) {
    TimerHelper helper;
    helper.Add(timer.Post2Really(Note(), 0));
    helper.Add(timer.Post2Scale(Note(), 0));
    helper.Clear();
    StepSeconds(1);
    EXPECT_EQ(ticks, Ticks{});
    helper.Add(1);
    // The helper holds an id again, so its Clear would have something to cancel.
    Engine::FrameLoop::ShutDown();
    helper.Clear(); // after the end there is no timer to ask
}
