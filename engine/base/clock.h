#pragma once

#include <cstdint>

namespace Engine {

// The only source of time. A headless run or a test drives it by hand; else it follows the machine.
class Clock {
public:
    // Seconds of game time: scaled, standing still at time scale 0. Inside a fixed step these give the
    // step's own time and length.
    static double Time();
    static float FrameTime();

    // The same without the time scale, sampled once a frame.
    static double UnscaledTime();
    static float UnscaledFrameTime();

    // Seconds since start-up, read at this moment.
    static double RealTime();

    static float TimeScale();
    static void SetTimeScale(float scale);

    // From any thread.
    static int64_t FrameNumber();

    // Calendar time in 100-nanosecond ticks since 0001-01-01 00:00.
    static int64_t LocalTicks();
    static int64_t UtcTicks();
    static constexpr int64_t kTicksPerSecond = 10'000'000;
    static constexpr int64_t kTicksPerDay = 86'400 * kTicksPerSecond;
    static constexpr int64_t kUnixEpochTicks = 621'355'968'000'000'000;

    // Time by hand: nothing passes but what Advance adds. Local time is `utcOffset` seconds ahead of UTC.
    static void DriveByHand(int64_t utcTicks, int utcOffset = 0);
    static bool IsDrivenByHand();
    // Adds seconds to real and calendar time. Game time follows with the next frame.
    static void Advance(double seconds);

    // Game and real time begin anew, at scale 1. Frames are counted on.
    static void Restart();

    // --- for the frame loop ---
    static constexpr double kFixedStep = 0.02;
    static void BeginFrame();
    static bool BeginFixedStep();
    static void EndFixedSteps();
};

} // namespace Engine
