#pragma once

#include <optional>
#include <string>

#include "outside/event_log.h"

namespace Outside {

// What a social network learns about its members' play.
class AppEvents {
public:
    // Not at once: it is initialised a frame later at the earliest.
    static void Init();
    static bool IsInitialized();
    // The value is what the service adds up.
    static void LogAppEvent(const std::string& event, std::optional<float> valueToSum = {},
                            EventValues parameters = {});
    static void LogPurchase(float amount, const std::string& currency, EventValues parameters);

    // --- the stand-in ---
    // False for a service that never gets ready. Starts anew.
    static void Pretend(bool getsReady);
};

} // namespace Outside
