/*
 * Runs a libwebsockets server on a thread of its own, while the test talks to it through a queue
 * and a record of what came in. Sending and closing both queue an item and wake that thread, which
 * then asks for a writable callback and handles the item there. One lock guards the queue, the
 * record and the current client, as both threads use them.
 */
#pragma once

#include <libwebsockets.h>

#include <atomic>
#include <deque>
#include <mutex>
#include <string>
#include <thread>
#include <vector>

// A websocket server of the test's own, reached only from this machine. Talks to one client at a time.
class WebSocketServer {
public:
    WebSocketServer() {
        static const lws_protocols protocols[] = {{"test", &Callback, 0, 0, 0, nullptr, 0}, {}};
        lws_set_log_level(0, nullptr);
        lws_context_creation_info info{};
        // Port 0 lets the system pick a free one, which is read back below for Address.
        info.port = 0;
        info.iface = "127.0.0.1";
        info.protocols = protocols;
        info.user = this;
        m_Context = lws_create_context(&info);
        m_Port = lws_get_vhost_listen_port(lws_get_vhost_by_name(m_Context, "default"));
        m_Thread = std::thread([this] {
            while (!m_IsEnding && lws_service(m_Context, 0) >= 0) {
            }
        });
    }
    ~WebSocketServer() {
        // Set before the wake-up, or the loop could go back to waiting without seeing it. The
        // context must outlive the thread, so the join comes before the destroy.
        m_IsEnding = true;
        lws_cancel_service(m_Context);
        m_Thread.join();
        lws_context_destroy(m_Context);
    }

    std::string Address() const { return "ws://127.0.0.1:" + std::to_string(m_Port) + "/"; }
    // All messages so far.
    std::vector<std::string> Received() const {
        const std::lock_guard guard(m_Lock);
        return m_Received;
    }
    void Send(std::string bytes, bool isText = false) { Order({std::move(bytes), isText ? Text : Bytes}); }
    // A proper farewell, or just silence.
    void Close(bool properly) { Order({"", properly ? Farewell : Cut}); }

private:
    enum Kind { Text, Bytes, Farewell, Cut };
    struct Item {
        std::string bytes;
        Kind kind;
    };

    void Order(Item item) {
        {
            const std::lock_guard guard(m_Lock);
            m_Waiting.push_back(std::move(item));
        }
        lws_cancel_service(m_Context);
    }

    static int Callback(lws* socket, lws_callback_reasons reason, void*, void* bytes, size_t size) {
        auto* const server = static_cast<WebSocketServer*>(lws_context_user(lws_get_context(socket)));
        return server ? server->Hear(socket, reason, static_cast<const char*>(bytes), size) : 0;
    }
    int Hear(lws* socket, lws_callback_reasons reason, const char* bytes, size_t size) {
        const std::lock_guard guard(m_Lock);
        if (reason == LWS_CALLBACK_ESTABLISHED) m_Client = socket;
        // An older connection that closes late must not wipe out a newer client.
        if (reason == LWS_CALLBACK_CLOSED && m_Client == socket) m_Client = nullptr;
        if (reason == LWS_CALLBACK_RECEIVE) m_Received.emplace_back(bytes, size);
        // The wake-up isn't tied to the client's socket, so the stored one is used.
        if (reason == LWS_CALLBACK_EVENT_WAIT_CANCELLED && m_Client) lws_callback_on_writable(m_Client);
        if (reason != LWS_CALLBACK_SERVER_WRITEABLE || m_Waiting.empty()) return 0;

        Item item = std::move(m_Waiting.front());
        m_Waiting.pop_front();
        if (item.kind == Farewell) lws_close_reason(socket, LWS_CLOSE_STATUS_NORMAL, nullptr, 0);
        if (item.kind == Cut) shutdown(lws_get_socket_fd(socket), SHUT_RDWR);
        // A nonzero result makes libwebsockets drop the connection.
        if (item.kind == Farewell || item.kind == Cut) return -1;
        const size_t length = item.bytes.size();
        // lws_write needs LWS_PRE spare bytes before the payload for its header. A 5-byte message
        // grows to LWS_PRE + 5, but length stays 5.
        item.bytes.insert(0, LWS_PRE, '\0');
        lws_write(socket, reinterpret_cast<unsigned char*>(item.bytes.data()) + LWS_PRE, length,
                  item.kind == Text ? LWS_WRITE_TEXT : LWS_WRITE_BINARY);
        // One item goes out per callback, so this asks for the next until the queue is empty.
        lws_callback_on_writable(socket);
        return 0;
    }

    lws_context* m_Context = nullptr;
    int m_Port = 0;
    std::thread m_Thread;
    std::atomic<bool> m_IsEnding = false;
    mutable std::mutex m_Lock;
    lws* m_Client = nullptr;
    std::vector<std::string> m_Received;
    std::deque<Item> m_Waiting;
};
