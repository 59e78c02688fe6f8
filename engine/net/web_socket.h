#pragma once

#include <memory>
#include <string>
#include <vector>

namespace Engine {

// A lasting connection to a server, over which both sides send texts and bytes (ws: and wss: addresses). All
// network work happens on another thread; what happened there is collected until asked for. For the main
// thread.
class WebSocket {
public:
    // Begins to connect. Never throws: what goes wrong comes as an event.
    explicit WebSocket(const std::string& address);
    // Sends what is still waiting and closes.
    ~WebSocket();
    WebSocket(const WebSocket&) = delete;
    WebSocket& operator=(const WebSocket&) = delete;

    enum class Happened { Opened, Text, Bytes, Closed, Failed };
    struct Event {
        Happened what;
        std::string data; // the whole message, or why it failed
    };
    // In order, since the last call. Nothing follows Closed and Failed.
    std::vector<Event> TakeEvents();

    void SendText(std::string text);
    void SendBytes(std::string bytes);

private:
    struct Link;
    std::shared_ptr<Link> m_Link;
};

} // namespace Engine
