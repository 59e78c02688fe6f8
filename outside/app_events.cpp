/*
 * Writes app events into the event log and imitates a service that takes a while to start: Init
 * notes the current frame, and readiness follows in a later one.
 */
#include "outside/app_events.h"

#include "engine/base/clock.h"

namespace Outside {
namespace {

bool s_GetsReady = true;
std::optional<int64_t> s_InitFrame;

} // namespace

void AppEvents::Init() {
    // A second Init doesn't move the frame, so it can't put readiness off.
    if (!s_InitFrame) s_InitFrame = Engine::Clock::FrameNumber();
}
bool AppEvents::IsInitialized() {
    return s_GetsReady && s_InitFrame && Engine::Clock::FrameNumber() > *s_InitFrame;
}

void AppEvents::LogAppEvent(const std::string& event, std::optional<float> valueToSum,
                            EventValues parameters) {
    if (valueToSum) parameters["_valueToSum"] = *valueToSum;
    EventLog::Write("facebook", event, parameters);
}
void AppEvents::LogPurchase(float amount, const std::string& currency, EventValues parameters) {
    // Replaces a "_currency" that the caller has put in.
    parameters["_currency"] = currency;
    LogAppEvent("purchase", amount, std::move(parameters));
}

void AppEvents::Pretend(bool getsReady) {
    s_GetsReady = getsReady;
    s_InitFrame.reset();
}

} // namespace Outside
