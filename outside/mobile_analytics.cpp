/*
 * Passes events on to the event log under one service name and tells of the other calls as text
 * over a signal.
 */
#include "outside/mobile_analytics.h"

namespace Outside {

void MobileAnalytics::Start(const std::string& appId, const std::string& channel) {
    // Done first, so that the log already masks the id when a listener hears of the start.
    EventLog::Hide(appId);
    Called()("Start " + appId + " " + channel);
}
void MobileAnalytics::SetExceptionReportEnabled(bool isEnabled) {
    Called()(isEnabled ? "SetExceptionReportEnabled True" : "SetExceptionReportEnabled False");
}
void MobileAnalytics::OnEvent(const std::string& event, const std::string& label, EventValues parameters) {
    if (!label.empty()) parameters["_label"] = label;
    EventLog::Write("talkingData", event, parameters);
}

Engine::Signal<const std::string&>& MobileAnalytics::Called() {
    static Engine::Signal<const std::string&> called;
    return called;
}

} // namespace Outside
