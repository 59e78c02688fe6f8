#include "engine/net/web_socket.h"

#include <libwebsockets.h>

#include <deque>

#include "engine/base/workers.h"

namespace Engine {

static constexpr const char* kName = "game"; // among the library's ways to use a socket

// One connection as both threads share it. The network's thread runs it from beginning to end.
struct WebSocket::Link {
    struct Message {
        std::string data;
        lws_write_protocol kind;
    };

    std::string address;

    std::mutex lock; // guards what follows
    std::vector<Event> events;
    std::deque<Message> waiting;
    bool isClosing = false;
    lws_context* context = nullptr;

    // --- on the network's thread ---
    lws* socket = nullptr;
    std::string received;
    bool isOpen = false;
    bool wasClosedByServer = false;
    bool isOver = false;

    void Tell(Happened what, std::string data = {}) {
        const std::lock_guard guard(lock);
        events.push_back({what, std::move(data)});
    }
    // Makes the network's thread look at what is waiting.
    void Wake() {
        const std::lock_guard guard(lock);
        if (context) lws_cancel_service(context);
    }
    void Send(std::string data, lws_write_protocol kind) {
        {
            const std::lock_guard guard(lock);
            waiting.push_back({std::move(data), kind});
        }
        Wake();
    }

    void Run();
    bool Connect();
    int Hear(lws_callback_reasons reason, const char* bytes, size_t size);
    int Write();
    void End(Happened what, std::string why = {}) {
        if (isOver) return;
        isOver = true;
        Tell(what, std::move(why));
    }

    static int Callback(lws* socket, lws_callback_reasons reason, void*, void* bytes, size_t size) {
        auto* const link = static_cast<Link*>(lws_context_user(lws_get_context(socket)));
        return link ? link->Hear(reason, static_cast<const char*>(bytes), size) : 0;
    }
};

void WebSocket::Link::Run() {
    static const lws_protocols protocols[] = {{kName, &Callback, 0, 0, 0, nullptr, 0}, {}};
    lws_set_log_level(0, nullptr);
    lws_context_creation_info info{};
    info.port = CONTEXT_PORT_NO_LISTEN;
    info.protocols = protocols;
    info.options = LWS_SERVER_OPTION_DO_SSL_GLOBAL_INIT;
    info.user = this;
    lws_context* const made = lws_create_context(&info);
    {
        const std::lock_guard guard(lock);
        context = made;
    }
    if (!made) return End(Happened::Failed, "The network can't be used");

    if (!Connect()) End(Happened::Failed, "Can't connect to " + address);
    while (!isOver && lws_service(made, 0) >= 0) {
    }
    End(Happened::Failed, "The network can't be used");
    {
        const std::lock_guard guard(lock);
        context = nullptr;
    }
    lws_context_destroy(made);
}

bool WebSocket::Link::Connect() {
    // Cut into its parts in place.
    std::string text = address;
    const char *scheme = nullptr, *host = nullptr, *path = nullptr;
    int port = 0;
    if (lws_parse_uri(text.data(), &scheme, &host, &port, &path) != 0) return false;
    const bool isSecure = std::string_view(scheme) == "wss";
    if (!isSecure && std::string_view(scheme) != "ws") return false;
    const std::string wholePath = std::string("/") + path;

    // Asks for a sign of life when nothing came for a while.
    static const lws_retry_bo_t lifeSigns{nullptr, 0, 0, 30, 45, 0};
    lws_client_connect_info info{};
    info.context = context;
    info.address = info.host = info.origin = host;
    info.port = port;
    info.path = wholePath.c_str();
    info.ssl_connection = isSecure ? LCCSCF_USE_SSL : 0;
    info.local_protocol_name = kName;
    info.retry_and_idle_policy = &lifeSigns;
    info.pwsi = &socket;
    return lws_client_connect_via_info(&info) != nullptr || isOver;
}

int WebSocket::Link::Hear(lws_callback_reasons reason, const char* bytes, size_t size) {
    switch (reason) {
        case LWS_CALLBACK_CLIENT_ESTABLISHED:
            isOpen = true;
            Tell(Happened::Opened);
            lws_callback_on_writable(socket);
            return 0;
        case LWS_CALLBACK_CLIENT_RECEIVE:
            received.append(bytes, size);
            if (lws_is_final_fragment(socket) && lws_remaining_packet_payload(socket) == 0) {
                Tell(lws_frame_is_binary(socket) ? Happened::Bytes : Happened::Text,
                     std::exchange(received, {}));
            }
            return 0;
        case LWS_CALLBACK_EVENT_WAIT_CANCELLED: {
            const std::lock_guard guard(lock);
            if (socket) lws_callback_on_writable(socket);
            // Nobody waits any more for one that still connects.
            if (isClosing && !isOpen) isOver = true;
            return 0;
        }
        case LWS_CALLBACK_CLIENT_WRITEABLE:
            return Write();
        case LWS_CALLBACK_WS_PEER_INITIATED_CLOSE:
            wasClosedByServer = true;
            return 0;
        case LWS_CALLBACK_CLIENT_CONNECTION_ERROR:
            End(Happened::Failed, bytes ? std::string(bytes, size) : "No answer from " + address);
            return 0;
        case LWS_CALLBACK_CLIENT_CLOSED: {
            socket = nullptr;
            const bool isWanted = wasClosedByServer || [this] {
                const std::lock_guard guard(lock);
                return isClosing;
            }();
            isWanted ? End(Happened::Closed) : End(Happened::Failed, "The connection broke");
            return 0;
        }
        default:
            return 0;
    }
}

// One message at a time, as the library wants it.
int WebSocket::Link::Write() {
    Message next;
    {
        const std::lock_guard guard(lock);
        if (waiting.empty()) {
            if (isClosing) lws_close_reason(socket, LWS_CLOSE_STATUS_NORMAL, nullptr, 0);
            return isClosing ? -1 : 0;
        }
        next = std::move(waiting.front());
        waiting.pop_front();
    }
    const size_t size = next.data.size();
    next.data.insert(0, LWS_PRE, '\0'); // room for the frame's head
    auto* const start = reinterpret_cast<unsigned char*>(next.data.data()) + LWS_PRE;
    if (lws_write(socket, start, size, next.kind) < 0) return -1;
    lws_callback_on_writable(socket);
    return 0;
}

WebSocket::WebSocket(const std::string& address) : m_Link(std::make_shared<Link>()) {
    // One for the connection in use, others for those that are still being closed.
    static Workers& workers = *new Workers(3);
    m_Link->address = address;
    workers.Add([link = m_Link] { link->Run(); });
}

WebSocket::~WebSocket() {
    {
        const std::lock_guard guard(m_Link->lock);
        m_Link->isClosing = true;
    }
    m_Link->Wake();
}

std::vector<WebSocket::Event> WebSocket::TakeEvents() {
    const std::lock_guard guard(m_Link->lock);
    return std::exchange(m_Link->events, {});
}

void WebSocket::SendText(std::string text) { m_Link->Send(std::move(text), LWS_WRITE_TEXT); }
void WebSocket::SendBytes(std::string bytes) { m_Link->Send(std::move(bytes), LWS_WRITE_BINARY); }

} // namespace Engine
