#pragma once

#include <string>

#include "engine/base/delegate.h"
#include "outside/event_log.h"

namespace Outside {

// A service that counts events by their label.
class MobileAnalytics {
public:
    static void Start(const std::string& appId, const std::string& channel);
    static void SetExceptionReportEnabled(bool isEnabled);
    static void OnEvent(const std::string& event, const std::string& label = "", EventValues parameters = {});

    // Hears every call but events, as "Start app GP".
    static Engine::Signal<const std::string&>& Called();
};

} // namespace Outside
