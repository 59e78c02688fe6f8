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

struct State : GameTime {
    std::atomic<int64_t> frame = 0;
    std::chrono::steady_clock::time_point start = std::chrono::steady_clock::now();

    std::atomic<bool> byHand = false;
    std::atomic<double> handReal = 0;
    std::atomic<int64_t> handUtc = 0;
    std::atomic<int> utcOffset = 0;
};
State s_State;

} // namespace

double Clock::Time() { return s_State.inFixedStep ? s_State.fixedTime : s_State.time; }
float Clock::FrameTime() { return static_cast<float>(s_State.inFixedStep ? kFixedStep : s_State.frameTime); }
double Clock::UnscaledTime() { return s_State.unscaledTime; }
float Clock::UnscaledFrameTime() { return static_cast<float>(s_State.unscaledFrameTime); }
float Clock::TimeScale() { return static_cast<float>(s_State.scale); }
void Clock::SetTimeScale(float scale) { s_State.scale = std::max(scale, 0.0f); }
int64_t Clock::FrameNumber() { return s_State.frame; }
bool Clock::IsDrivenByHand() { return s_State.byHand; }

double Clock::RealTime() {
    if (s_State.byHand) return s_State.handReal;
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - s_State.start).count();
}

int64_t Clock::UtcTicks() {
    if (s_State.byHand) return s_State.handUtc;
    using Ticks = std::chrono::duration<int64_t, std::ratio<1, kTicksPerSecond>>;
    const auto sinceEpoch = std::chrono::system_clock::now().time_since_epoch();
    return kUnixEpochTicks + std::chrono::duration_cast<Ticks>(sinceEpoch).count();
}

int64_t Clock::LocalTicks() {
    if (s_State.byHand) return s_State.handUtc + s_State.utcOffset * kTicksPerSecond;
    const int64_t utc = UtcTicks();
    const std::time_t seconds = (utc - kUnixEpochTicks) / kTicksPerSecond;
    std::tm local{};
    localtime_r(&seconds, &local);
    return utc + local.tm_gmtoff * kTicksPerSecond;
}

void Clock::DriveByHand(int64_t utcTicks, int utcOffset) {
    // From the last frame on, not from this moment, so that the first step by hand is as long as it says.
    if (!s_State.byHand) s_State.handReal = s_State.lastReal = std::max(s_State.lastReal, 0.0);
    s_State.handUtc = utcTicks;
    s_State.utcOffset = utcOffset;
    s_State.byHand = true;
}

void Clock::Advance(double seconds) {
    s_State.handReal = s_State.handReal + seconds;
    s_State.handUtc += static_cast<int64_t>(seconds * kTicksPerSecond + 0.5);
}

void Clock::Restart() {
    static_cast<GameTime&>(s_State) = {};
    s_State.start = std::chrono::steady_clock::now();
    s_State.handReal = 0;
    if (s_State.byHand) s_State.lastReal = 0;
}

void Clock::BeginFrame() {
    const double now = RealTime();
    // The time that starting up took isn't played back either.
    if (s_State.lastReal < 0) s_State.lastReal = now;
    s_State.unscaledFrameTime = std::clamp(now - s_State.lastReal, 0.0, kLongestFrame);
    s_State.lastReal = now;
    s_State.unscaledTime = now;
    s_State.frameTime = s_State.unscaledFrameTime * s_State.scale;
    s_State.time += s_State.frameTime;
    ++s_State.frame;
}

bool Clock::BeginFixedStep() {
    // The small allowance keeps sums of 1/60 from missing a step by rounding.
    if (s_State.fixedTime + kFixedStep > s_State.time + 1e-9) return false;
    s_State.fixedTime += kFixedStep;
    s_State.inFixedStep = true;
    return true;
}

void Clock::EndFixedSteps() { s_State.inFixedStep = false; }

} // namespace Engine
