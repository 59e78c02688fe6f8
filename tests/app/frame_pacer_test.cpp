#include "app/frame_pacer.h"

#include <gtest/gtest.h>

#include <cmath>

// How many frames a second come out at 60 wanted, where drawing takes `work` seconds and a display of that
// rate is waited for; 0 is none.
static double FramesPerSecond(double work, double displayRate) {
    FramePacer pacer;
    double now = 3;
    int frames = 0;
    for (double begin = now; now < begin + 11; ++frames) {
        if (now < begin + 1) frames = 0; // it takes a moment to see what the display does
        now += work;
        if (displayRate > 0) now = std::ceil(now * displayRate) / displayRate;
        now += pacer.RestAfterFrame(now, 1.0 / 60);
    }
    return frames / 10.0;
}

TEST(FramePacer, LeavesItToTheDisplayUnlessThatIsFarTooFast) {
    EXPECT_NEAR(FramesPerSecond(0.002, 59.94), 60, 0.5);
    EXPECT_NEAR(FramesPerSecond(0.002, 75), 75, 0.5);
    EXPECT_NEAR(FramesPerSecond(0.002, 0), 60, 0.5);
    EXPECT_NEAR(FramesPerSecond(0.002, 240), 60, 2);
    EXPECT_NEAR(FramesPerSecond(0.002, 144), 60, 3);
    EXPECT_NEAR(FramesPerSecond(0.05, 0), 20, 0.5);
}
