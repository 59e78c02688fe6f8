#pragma once

#include <functional>
#include <map>
#include <string>

#include "outside/event_log.h"

namespace Outside {

// Values that are set on a server and reach a game at its next start, and a place for events. The service
// answers on threads of its own, and its operations may be used from any thread.
class RemoteValues {
public:
    using Texts = std::map<std::string, std::string>;
    enum class FetchStatus { Success, Failure, Pending };

    // Hears "available", or else what is missing.
    static void CheckDependencies(std::function<void(const std::string& status)> onChecked);
    // Whether the service can be used, once the check found everything available.
    static bool HasApp();

    static void SetDefaults(Texts defaults);
    static void Fetch(std::function<void()> onEnd);
    static FetchStatus LastFetchStatus();
    // What was fetched counts from the next start on.
    static void FetchAndActivate();
    // Empty for a key without a value.
    static std::string Text(const std::string& key);

    static void LogEvent(const std::string& event, const EventValues& parameters = {});

    // --- the stand-in, whose server has no values unless a test sets some ---
    struct Script {
        std::string dependencies = "available";
        bool hasApp = true;
        FetchStatus fetch = FetchStatus::Success;
        Texts values;
        // Answers wait until they are let go, perhaps for ever.
        bool isHeld = false;
    };
    static void Play(Script script);
    static void LetGo();
    // As on a machine on which the game never ran.
    static void Forget();
};

} // namespace Outside
