/*
 * Stands in for the attribution service by passing on what it is asked: events go to the event
 * log, the other calls go out as text through Called. Init also keeps the listener, which nothing
 * here calls; Listener hands it to whoever plays the service's answers.
 */
#include "outside/attribution.h"

#include "outside/event_log.h"

namespace Outside {

static Engine::Ref<IAttributionListener> s_Listener;

void Attribution::SetMinTimeBetweenSessions(int seconds) {
    Called()("SetMinTimeBetweenSessions " + std::to_string(seconds));
}
void Attribution::Init(const std::string& devKey, const std::string& appId,
                       Engine::Ref<IAttributionListener> listener) {
    s_Listener = listener;
    // Comes before the report below, whose text holds the key as it is.
    EventLog::Hide(devKey);
    Called()("Init " + devKey + " " + appId);
}
void Attribution::GetConversionData(const std::string& objectName) {
    Called()("GetConversionData " + objectName);
}
void Attribution::Start() { Called()("Start"); }

void Attribution::SendEvent(const std::string& name, const std::map<std::string, std::string>& values) {
    EventLog::Write("appsflyer", name, {values.begin(), values.end()});
}
void Attribution::SetCustomerUserId(const std::string& id) { Called()("SetCustomerUserId " + id); }
void Attribution::Log(const std::string& tag, const std::string& text) {
    Called()("Log " + tag + " " + text);
}

Engine::Signal<const std::string&>& Attribution::Called() {
    static Engine::Signal<const std::string&> called;
    return called;
}
Engine::Ref<IAttributionListener> Attribution::Listener() { return s_Listener; }

} // namespace Outside
