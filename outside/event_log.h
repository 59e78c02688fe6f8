#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <variant>

namespace Outside {

using EventValue = std::variant<int64_t, double, std::string>;
using EventValues = std::map<std::string, EventValue>;

// Where the analytics services' stand-ins put what they are told: into a file beside the player's others, and
// nowhere else. A line is the time, the service, the event and its values:
//     2026-12-25 18:30:05 embed AppStart {"label":"coldLa"}
// May be used from any thread.
class EventLog {
public:
    // The file never grows beyond this; what was in it before stays in a second one until the next time.
    static constexpr int64_t kMaxBytes = 256 * 1024;

    static std::string File();
    static std::string OlderFile();

    static void Write(const std::string& service, const std::string& event, const EventValues& values);
    // From now on three stars stand for it, as for who the player is: where it is a whole value, also a
    // number, and a longer one wherever it stands.
    static void Hide(const std::string& secret);
};

} // namespace Outside
