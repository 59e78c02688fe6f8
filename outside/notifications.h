#pragma once

#include <cstdint>
#include <string>
#include <vector>

namespace Outside {

// Not used by the game yet.
// The phone's notifications, which appear although the game is closed. A desktop shows none: here they only
// wait in a list.
class Notifications {
public:
    struct Channel {
        std::string id, name, description;
        int importance = 0; // 4: high
    };
    struct Notification {
        std::string channel, title, text;
        int64_t fireTime = 0;       // local ticks, see Engine::Clock
        int64_t repeatInterval = 0; // ticks; 0: once
        std::string smallIcon;      // empty: the game's own
    };

    static void Register(Channel channel);
    static void Schedule(Notification notification);
    static void CancelAll();

    // --- the stand-in ---
    static const std::vector<Notification>& Waiting();
    static const std::vector<Channel>& Channels();
};

} // namespace Outside
