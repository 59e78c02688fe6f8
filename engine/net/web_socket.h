#pragma once

#include <atomic>
#include <memory>
#include <string>
#include <vector>

namespace Engine {

// Not used by the game yet.
// A lasting connection to a server, over which both sides send texts and bytes (ws: and wss: addresses). All
// network work happens on another thread; what happened there is collected until asked for. For the main
// thread. The end of the program waits a quarter of a second at most for what is still to be sent.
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
    // A server that sends a longer message isn't listened to any more.
    static constexpr size_t kLongestMessage = 16 << 20;
    // For so many seconds a server may keep silent while the connection is made. Counts from when there are
    // no other connections.
    static inline std::atomic<unsigned> s_Patience = 5;
    // In order, since the last call. Nothing follows Closed and Failed.
    std::vector<Event> TakeEvents();

    void SendText(std::string text) { Send(std::move(text), true); }
    void SendBytes(std::string bytes) { Send(std::move(bytes), false); }

private:
    struct Link;
    class Network;
    void Send(std::string data, bool isText);

    std::shared_ptr<Link> m_Link;
};

} // namespace Engine
