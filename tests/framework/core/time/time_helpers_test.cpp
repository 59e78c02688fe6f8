/*
 * Tests the helpers that depend on the clock: elapsed seconds, today and yesterday, the countdown
 * CustomTimer, the check for a new day and the step measurements of TimeDebugger. The clock is
 * moved by hand or by steps, so every expected number is exact. The fixture starts at noon on 25
 * December 2026, which the day tests rely on.
 */
#include "engine/storage/settings.h"
#include "framework/core/time/custom_timer.h"
#include "framework/core/time/day_check_helper.h"
#include "framework/core/time/time_debugger.h"
#include "framework/core/time/time_helper.h"
#include "tests/support/framework_test.h"

using namespace Tovin;
using Engine::Clock;

namespace {

class TimeHelpers : public FrameworkTest {};

} // namespace

TEST_F(TimeHelpers, CountFromNow) {
    // A second has 10,000,000 ticks, so the added half second keeps the result off a whole number.
    // For -5 the moment lies 5.5 seconds ahead, and cutting towards zero gives -5 where rounding
    // down would give -6.
    const auto secondsAgo = [](int seconds) {
        return std::to_string((DateTime::Now() - std::chrono::seconds(seconds)).ticks + 5'000'000);
    };
    // Without a stored moment the time passed is the largest int, as if it were endlessly long
    // ago.
    EXPECT_EQ(TimeHelper::PassSecond(""), 2147483647);
    EXPECT_EQ(TimeHelper::PassSecond(std::to_string(DateTime::Now().ticks - 900'000'000)), 90);
    EXPECT_EQ(TimeHelper::PassSecond(secondsAgo(-5)), -5) << "rounded towards now";
    EXPECT_EQ(TimeHelper::TicksToDateTime(""), DateTime());
    EXPECT_EQ(TimeHelper::TicksToDateTime("639337968000000000").DateText(), "2026-12-25");

    EXPECT_TRUE(TimeHelper::IsToday(DateTime::Of(2026, 12, 25)));
    EXPECT_FALSE(TimeHelper::IsToday(DateTime::Of(2026, 11, 25))) << "the same day of another month";
    EXPECT_TRUE(TimeHelper::IsYesterday(DateTime::Of(2026, 12, 24) + std::chrono::hours(23)));
    EXPECT_FALSE(TimeHelper::IsYesterday(DateTime::Of(2026, 11, 24)));
    Clock::DriveByHand(DateTime::Of(2027, 1, 1).ticks);
    EXPECT_TRUE(TimeHelper::IsYesterday(DateTime::Of(2026, 12, 31))) << "across the turn of the year";
}

TEST_F(TimeHelpers, ACountdownTellsItsTicksAndItsEnd) {
    std::string heard;
    CustomTimer timer(3, 1);
    timer.timerStartAction = [&] { heard += "start "; };
    timer.timerTickAction = [&](float left) { heard += std::to_string(static_cast<int>(left)) + " "; };
    timer.timerReachAction = [&] { heard += "reached "; };
    timer.StartTimer();
    StepSeconds(5);
    // The end is announced before the last tick, which then reports 0.
    EXPECT_EQ(heard, "start 2 1 reached 0 ");

    CustomTimer fine(3, 0.1f);
    int ticks = 0;
    fine.timerTickAction = [&](float) { ++ticks; };
    fine.StartTimer();
    StepSeconds(5);
    // 3 / 0.1 = 30: the inexact 0.1f may neither lose nor add a tick.
    EXPECT_EQ(ticks, 30);

    heard.clear();
    timer.StartTimer();
    StepSeconds(1.5);
    timer.PauseTimer();
    StepSeconds(5);
    // The pause falls between the ticks at one and two seconds, and the five seconds after it add
    // nothing.
    EXPECT_EQ(heard, "start 2 ");
    timer.ResumeTimer();
    timer.UpdateTimer(10, 0);
    EXPECT_EQ(timer.CurrentSeconds(), 3);
    // The timer was resumed and is running, so this start has to replace the earlier run.
    // Otherwise two runs would tick side by side.
    timer.StartTimer();
    StepSeconds(1.5);
    EXPECT_EQ(heard, "start 2 start 2 ") << "started twice, it still ticks once a second";
    timer.ResetTimer();
    StepSeconds(5);
    EXPECT_EQ(heard, "start 2 start 2 ");
    timer.UpdateTimer(1, 7);
    EXPECT_EQ(timer.CurrentSeconds(), 7);
}

TEST_F(TimeHelpers, ACountdownMayEndWithItsOwner) {
    auto timer = std::make_unique<CustomTimer>(1.0f, 1.0f);
    // The action destroys the timer that is calling it. Nothing of the timer may be touched
    // afterwards, so the usual last tick has to be left out here.
    timer->timerReachAction = [&] { timer.reset(); };
    timer->timerTickAction = [](float) { FAIL(); };
    timer->StartTimer();
    StepSeconds(2);
    EXPECT_EQ(timer, nullptr);

    auto dropped = std::make_unique<CustomTimer>(5.0f, 1.0f);
    dropped->timerTickAction = [](float) { FAIL(); };
    dropped->StartTimer();
    // Destroying a running countdown has to withdraw it, or its tick would still come a second
    // later.
    dropped.reset();
    StepSeconds(2);
}

TEST_F(TimeHelpers, ANewDayIsNoticedOnce) {
    const auto isNewDay = [] {
        // A new helper each time: what it knows of the last day can't be kept in the object, only
        // in the settings.
        DayCheckHelper helper;
        helper.Check();
        return helper.newDay;
    };
    EXPECT_TRUE(isNewDay());
    EXPECT_FALSE(isNewDay());
    // From noon this reaches 23:59:59, and the one second further down crosses midnight.
    Clock::Advance(12 * 3600 - 1);
    EXPECT_FALSE(isNewDay());
    Clock::Advance(1);
    EXPECT_TRUE(isNewDay());
    // A stored text that is no date counts as another day.
    Engine::Settings::SetText("lastPlayDay", "someday");
    EXPECT_TRUE(isNewDay());
}

TEST_F(TimeHelpers, StepsAreMeasuredInnermostFirst) {
    TimeDebugger steps("Start");
    steps.Begin("all");
    steps.Begin("one");
    Clock::Advance(0.005);
    steps.End();
    Clock::Advance(0.025);
    steps.End();
    // Both measurements are closed already, and one End too many adds nothing to the log.
    steps.End();
    // Only steps above 5 ms are listed: "one" took exactly 5 and is missing, "all" took 5 + 25 =
    // 30 ms, or 300000 ticks.
    steps.Dump(5);
    ASSERT_EQ(log.size(), 1u);
    EXPECT_EQ(log[0],
              "Begin Dump Time Debugger :Start\n\n#      all: [PassTime:30, PassTicks:300000]\n\n"
              "End Dump Time Debugger :Start");
}
