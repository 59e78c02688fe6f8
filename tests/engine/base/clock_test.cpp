/*
 * Checks how game time and real time part: long frames are shortened and the time scale applied
 * for the game alone, and fixed steps follow game time.
 */
#include "engine/scene/scene_object.h"
#include "tests/support/engine_test.h"

using namespace Engine;

class ClockTest : public EngineTest {};

TEST_F(ClockTest, PlaysAHitchAsAShortStepButKeepsTheRealTime) {
    Step();
    const double time = Clock::Time(), real = Clock::RealTime(), unscaled = Clock::UnscaledTime();
    const int64_t ticks = Clock::LocalTicks();
    // A frame of a whole day moves the game by just 0.1 s, while the real clocks take in all
    // 86400.
    Step(1, 86400);
    EXPECT_NEAR(Clock::Time() - time, 0.1, 1e-9);
    EXPECT_NEAR(Clock::RealTime() - real, 86400, 1e-6);
    EXPECT_NEAR(Clock::UnscaledTime() - unscaled, 86400, 1e-6);
    EXPECT_EQ(Clock::LocalTicks() - ticks, Clock::kTicksPerDay);
}

TEST_F(ClockTest, ScalesFromTheNextFrameAndCountsFixedStepsByGameTime) {
    class Counter : public Component {
    public:
        int steps = 0;
        double last = -1;
        void OnFixedStep() override {
            ++steps;
            EXPECT_GT(Clock::Time(), last);
            EXPECT_FLOAT_EQ(Clock::FrameTime(), 0.02f);
            last = Clock::Time();
        }
    };
    const auto counter = SceneObject::Create("counter")->Add<Counter>();
    Step();
    const struct {
        float scale;
        int steps;
    } cases[] = {{1, 50}, {0, 0}, {2, 100}, {0.5f, 25}};
    for (const auto& c : cases) {
        Clock::SetTimeScale(c.scale);
        counter->steps = 0;
        StepSeconds(1);
        // A fixed step is 0.02 s, so a second at scale 2 makes 100; one more or less may come from
        // time left over between cases.
        EXPECT_NEAR(counter->steps, c.steps, 1) << c.scale;
    }
}
