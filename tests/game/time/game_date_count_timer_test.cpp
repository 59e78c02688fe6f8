/*
 * Checks a timer that adds one to a count per interval, here up to 5 and every 100 seconds, also
 * for time in which no timer object exists. The blocks make new timers one after another, so what
 * one leaves behind reaches the next through storage, and StartTimer must be called on each.
 */
#include "game/time/game_date_count_timer.h"

#include "engine/storage/settings.h"
#include "tests/support/game_test.h"

using Corvanta::Game::GameDateCountTimer;

class GameDateCountTimerTest : public GameTest {
protected:
    // Time that the game doesn't see.
    static void StayAway(double seconds) { Engine::Clock::Advance(seconds); }
};

TEST_F(GameDateCountTimerTest, ComesBackOneByOneAlsoWhileTheGameIsClosed) {
    {
        GameDateCountTimer keys(5, 100);
        int reached = 0, left = 0;
        keys.timerReachAction = [&] { ++reached; };
        keys.ticktockAction = [&](int seconds) { left = seconds; };
        keys.StartTimer();
        PassSeconds(50);
        EXPECT_NEAR(left, 50, 1);
        // 102 seconds in all: one interval is full and the next is 2 seconds old.
        PassSeconds(52);
        EXPECT_EQ(reached, 1);
        EXPECT_EQ(keys.CurrentCount(), 1);
    }
    // 98 seconds complete the second interval and 250 add two more and a half, so the count goes
    // from 1 to 4. In the next block 45 seconds bring the open interval to 95, and 10 more
    // complete it.
    StayAway(98 + 250); // half an interval after the third one
    {
        GameDateCountTimer keys(5, 100);
        keys.StartTimer();
        EXPECT_EQ(keys.CurrentCount(), 4);
        PassSeconds(45);
        EXPECT_EQ(keys.CurrentCount(), 4);
        PassSeconds(10);
        EXPECT_EQ(keys.CurrentCount(), 5);
        PassSeconds(300);
        // A full count stays at its maximum.
        EXPECT_EQ(keys.CurrentCount(), 5);
        // Taking more than there is leaves 0, not a negative count.
        keys.MinusCount(9);
        EXPECT_EQ(keys.CurrentCount(), 0);
    }
    // The full interval that began with this holds after a restart as well.
    GameDateCountTimer keys(5, 100);
    keys.StartTimer();
    PassSeconds(95);
    EXPECT_EQ(keys.CurrentCount(), 0);
    PassSeconds(8);
    EXPECT_EQ(keys.CurrentCount(), 1);
}

TEST_F(GameDateCountTimerTest, BeginsAnewAfterAnUnreadableTime) {
    // A stored time that can't be read counts as none: the count starts at 0 with a full interval
    // ahead.
    Engine::Settings::SetText("savetime", "yesterday");
    GameDateCountTimer keys(5, 100);
    keys.StartTimer();
    EXPECT_EQ(keys.CurrentCount(), 0);
    PassSeconds(102);
    EXPECT_EQ(keys.CurrentCount(), 1);
}
