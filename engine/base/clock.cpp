#include "engine/base/clock.h"

#include <algorithm>
#include <atomic>
#include <chrono>
#include <ctime>

namespace Engine {
namespace {

// A hitch is not played back as one giant step: a panel that took long to load still pops in before the
// player's eyes.
constexpr double kLongestFrame = 0.1;

struct GameTime {
    double time = 0, frameTime = 0;
    double unscaledTime = 0, unscaledFrameTime = 0;
    double lastReal = -1; // none yet
    double fixedTime = 0;
    bool inFixedStep = false;
    double scale = 1;
};

struct ClockState : GameTime {
    std::atomic<int64_t> frame = 0;
    std::chrono::steady_clock::time_point start = std::chrono::steady_clock::now();

    std::atomic<bool> byHand = false;
    std::atomic<double> handReal = 0;
    std::atomic<int64_t> handUtc = 0;
    std::atomic<int> utcOffset = 0;
};
ClockState s_Clock;

} // namespace

double Clock::Time() { return s_Clock.inFixedStep ? s_Clock.fixedTime : s_Clock.time; }
float Clock::FrameTime() { return static_cast<float>(s_Clock.inFixedStep ? kFixedStep : s_Clock.frameTime); }
double Clock::UnscaledTime() { return s_Clock.unscaledTime; }
float Clock::UnscaledFrameTime() { return static_cast<float>(s_Clock.unscaledFrameTime); }
float Clock::TimeScale() { return static_cast<float>(s_Clock.scale); }
void Clock::SetTimeScale(float scale) { s_Clock.scale = std::max(scale, 0.0f); }
int64_t Clock::FrameNumber() { return s_Clock.frame; }
bool Clock::IsDrivenByHand() { return s_Clock.byHand; }

double Clock::RealTime() {
    if (s_Clock.byHand) return s_Clock.handReal;
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - s_Clock.start).count();
}

int64_t Clock::UtcTicks() {
    if (s_Clock.byHand) return s_Clock.handUtc;
    using Ticks = std::chrono::duration<int64_t, std::ratio<1, kTicksPerSecond>>;
    const auto sinceEpoch = std::chrono::system_clock::now().time_since_epoch();
    return kUnixEpochTicks + std::chrono::duration_cast<Ticks>(sinceEpoch).count();
}

int64_t Clock::LocalTicks() {
    if (s_Clock.byHand) return s_Clock.handUtc + s_Clock.utcOffset * kTicksPerSecond;
    const int64_t utc = UtcTicks();
    const std::time_t seconds = (utc - kUnixEpochTicks) / kTicksPerSecond;
    std::tm local{};
    localtime_r(&seconds, &local);
    return utc + local.tm_gmtoff * kTicksPerSecond;
}

void Clock::DriveByHand(int64_t utcTicks, int utcOffset) {
    // From the last frame on, not from this moment, so that the first step by hand is as long as it says.
    if (!s_Clock.byHand) s_Clock.handReal = s_Clock.lastReal = std::max(s_Clock.lastReal, 0.0);
    s_Clock.handUtc = utcTicks;
    s_Clock.utcOffset = utcOffset;
    s_Clock.byHand = true;
}

void Clock::Advance(double seconds) {
    s_Clock.handReal = s_Clock.handReal + seconds;
    s_Clock.handUtc += static_cast<int64_t>(seconds * kTicksPerSecond + 0.5);
}

void Clock::Restart() {
    static_cast<GameTime&>(s_Clock) = {};
    s_Clock.start = std::chrono::steady_clock::now();
    s_Clock.handReal = 0;
    if (s_Clock.byHand) s_Clock.lastReal = 0;
}

void Clock::BeginFrame() {
    const double now = RealTime();
    // The time that starting up took isn't played back either.
    if (s_Clock.lastReal < 0) s_Clock.lastReal = now;
    s_Clock.unscaledFrameTime = std::clamp(now - s_Clock.lastReal, 0.0, kLongestFrame);
    s_Clock.lastReal = now;
    s_Clock.unscaledTime = now;
    s_Clock.frameTime = s_Clock.unscaledFrameTime * s_Clock.scale;
    s_Clock.time += s_Clock.frameTime;
    ++s_Clock.frame;
}

bool Clock::BeginFixedStep() {
    // The small allowance keeps sums of 1/60 from missing a step by rounding.
    if (s_Clock.fixedTime + kFixedStep > s_Clock.time + 1e-9) return false;
    s_Clock.fixedTime += kFixedStep;
    s_Clock.inFixedStep = true;
    return true;
}

void Clock::EndFixedSteps() { s_Clock.inFixedStep = false; }

} // namespace Engine
