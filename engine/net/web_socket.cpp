#include "engine/net/web_socket.h"

#include <libwebsockets.h>
#include <netdb.h>

#include <deque>
#include <thread>

#include "engine/net/net_threads.h"

namespace Engine {

static constexpr const char* kName = "game"; // among the library's ways to use a socket

// One connection as both threads share it.
struct WebSocket::Link {
    struct Message {
        std::string data;
        lws_write_protocol kind;
    };

    std::string address;
    // Names it in the library's calls, which may still come when it is gone.
    uintptr_t id = 0;

    std::mutex lock; // guards what follows
    std::vector<Event> events;
    std::deque<Message> waiting;
    std::optional<std::deque<std::string>> hosts; // what the server's name stands for, once looked up
    bool isClosing = false;

    // --- on the network's thread ---
    std::string host, path;
    int port = 0;
    bool isSecure = false;
    lws* socket = nullptr;
    std::string received;
    std::string failure;    // of the last host that was tried
    bool isReached = false; // any further one would say the same
    bool isOpen = false;
    bool isLeaving = false; // said farewell
    bool wasClosedByServer = false;
    bool isOver = false;

    void Tell(Happened what, std::string data = {}) {
        const std::lock_guard guard(lock);
        events.push_back({what, std::move(data)});
    }
    void End(Happened what, std::string why = {}) {
        if (isOver) return;
        isOver = true;
        Tell(what, std::move(why));
    }

    void Begin(const std::shared_ptr<Link>& self);
    void Continue(lws_context* context);
    void TryNextHost(lws_context* context);
    int Hear(lws* from, lws_callback_reasons reason, const char* bytes, size_t size);
    int Write();
};

// The thread on which all connections run, as long as there are any.
class WebSocket::Network {
public:
    static Network& Shared() {
        static auto* const network = new Network; // look-ups may come back at the very end
        return *network;
    }

    void Add(std::shared_ptr<Link> link) {
        {
            const std::lock_guard guard(m_Lock);
            m_New.push_back(std::move(link));
            if (std::exchange(m_IsRunning, true)) return WakeLocked();
        }
        NetThreads::Start([this](const std::stop_token& stop) { Run(stop); });
    }
    // Makes the thread look at what the others have changed.
    void Wake() {
        const std::lock_guard guard(m_Lock);
        WakeLocked();
    }

private:
    void WakeLocked() {
        if (m_Context) lws_cancel_service(m_Context);
    }

    void Run(const std::stop_token& stop) {
        const std::stop_callback onStop(stop, [this] { Wake(); });
        do {
            lws_context* const context = MakeContext();
            SetContext(context);
            while (!stop.stop_requested() && ContinueAll(context) && lws_service(context, 0) >= 0) {
            }
            SetContext(nullptr);
            if (context) lws_context_destroy(context);
        } while (!stop.stop_requested() && IsWantedAgain());
    }

    // False when there is nothing left to do.
    bool ContinueAll(lws_context* context) {
        std::vector<std::shared_ptr<Link>> fresh;
        {
            const std::lock_guard guard(m_Lock);
            fresh.swap(m_New);
        }
        for (const std::shared_ptr<Link>& link : fresh) {
            link->id = ++m_LastId;
            m_Links.emplace(link->id, link);
            link->Begin(link);
        }
        for (const auto& [id, link] : m_Links) {
            if (context) link->Continue(context);
            else link->End(Happened::Failed, "The network can't be used");
        }
        std::erase_if(m_Links, [](const auto& entry) { return entry.second->isOver; });
        return !m_Links.empty();
    }

    bool IsWantedAgain() {
        const std::lock_guard guard(m_Lock);
        return m_IsRunning = !m_New.empty();
    }

    void SetContext(lws_context* context) {
        const std::lock_guard guard(m_Lock);
        m_Context = context;
    }

    static lws_context* MakeContext() {
        static const lws_protocols protocols[] = {{kName, &Callback, 0, 0, 0, nullptr, 0}, {}};
        lws_set_log_level(0, nullptr);
        lws_context_creation_info info{};
        info.port = CONTEXT_PORT_NO_LISTEN;
        info.protocols = protocols;
        info.options = LWS_SERVER_OPTION_DO_SSL_GLOBAL_INIT;
        info.timeout_secs = s_Patience;
        return lws_create_context(&info);
    }

    static int Callback(lws* socket, lws_callback_reasons reason, void* id, void* bytes, size_t size) {
        if (!id) return 0; // nothing of a connection
        const auto& links = Shared().m_Links;
        const auto found = links.find(reinterpret_cast<uintptr_t>(id));
        if (found == links.end()) return -1;
        return found->second->Hear(socket, reason, static_cast<const char*>(bytes), size);
    }

    std::mutex m_Lock; // guards what follows
    std::vector<std::shared_ptr<Link>> m_New;
    bool m_IsRunning = false;
    lws_context* m_Context = nullptr;
    // --- on the thread ---
    std::map<uintptr_t, std::shared_ptr<Link>> m_Links;
    uintptr_t m_LastId = 0;
};

// Only the system can look up a name, and it takes as long as it likes: so that is left to a thread that uses
// nothing else, and nobody waits for it.
static std::deque<std::string> LookUp(const std::string& name) {
    std::deque<std::string> found;
    addrinfo wanted{};
    wanted.ai_socktype = SOCK_STREAM;
    addrinfo* all = nullptr;
    if (getaddrinfo(name.c_str(), nullptr, &wanted, &all) != 0) return found;
    for (const addrinfo* one = all; one; one = one->ai_next) {
        char digits[NI_MAXHOST];
        if (getnameinfo(one->ai_addr, one->ai_addrlen, digits, sizeof digits, nullptr, 0, NI_NUMERICHOST) ==
            0)
            found.emplace_back(digits);
    }
    freeaddrinfo(all);
    return found;
}

void WebSocket::Link::Begin(const std::shared_ptr<Link>& self) {
    // Cut into its parts in place.
    std::string text = address;
    const char *scheme = nullptr, *name = nullptr, *rest = nullptr;
    const bool isAddress = lws_parse_uri(text.data(), &scheme, &name, &port, &rest) == 0;
    isSecure = isAddress && std::string_view(scheme) == "wss";
    failure = "Can't connect to " + address;
    if (!isAddress || (!isSecure && std::string_view(scheme) != "ws")) return End(Happened::Failed, failure);
    host = name;
    path = rest; // without the slash before it, but "/" for none
    if (!path.starts_with('/')) path.insert(0, "/");
    std::thread([self] {
        std::deque<std::string> found = LookUp(self->host);
        {
            const std::lock_guard guard(self->lock);
            self->hosts = std::move(found);
        }
        Network::Shared().Wake();
    }).detach();
}

// Whenever anything may have changed.
void WebSocket::Link::Continue(lws_context* context) {
    std::unique_lock guard(lock);
    if (isOpen) {
        if (socket && !isLeaving && (isClosing || !waiting.empty())) lws_callback_on_writable(socket);
        return;
    }
    // Nobody waits any more for one that still connects.
    if (isClosing) {
        isOver = true;
        if (socket) lws_set_timeout(socket, PENDING_TIMEOUT_USER_OK, LWS_TO_KILL_ASYNC);
        return;
    }
    const bool isLookedUp = hosts.has_value();
    guard.unlock();
    while (isLookedUp && !socket && !isOver) TryNextHost(context);
}

void WebSocket::Link::TryNextHost(lws_context* context) {
    if (isReached || hosts->empty()) return End(Happened::Failed, failure);
    const std::string digits = std::move(hosts->front());
    hosts->pop_front();

    // Asks for a sign of life when nothing came for a while.
    static const lws_retry_bo_t lifeSigns{nullptr, 0, 0, 30, 45, 0};
    lws_client_connect_info info{};
    info.context = context;
    info.address = digits.c_str();
    info.host = info.origin = host.c_str();
    info.port = port;
    info.path = path.c_str();
    // The library would look up where a server sends it on this thread, which all connections share.
    info.ssl_connection = LCCSCF_HTTP_NO_FOLLOW_REDIRECT | (isSecure ? LCCSCF_USE_SSL : 0);
    info.local_protocol_name = kName;
    info.retry_and_idle_policy = &lifeSigns;
    info.userdata = reinterpret_cast<void*>(id);
    socket = lws_client_connect_via_info(&info); // nothing when it has failed already
}

int WebSocket::Link::Hear(lws* from, lws_callback_reasons reason, const char* bytes, size_t size) {
    switch (reason) {
        case LWS_CALLBACK_CLIENT_APPEND_HANDSHAKE_HEADER:
            isReached = true;
            failure = "No answer from " + address;
            return 0;
        case LWS_CALLBACK_CLIENT_ESTABLISHED:
            isOpen = true;
            Tell(Happened::Opened);
            return 0;
        case LWS_CALLBACK_CLIENT_RECEIVE:
            if (received.size() + size > kLongestMessage) {
                End(Happened::Failed, "The server sent too long a message");
                return -1;
            }
            received.append(bytes, size);
            if (lws_is_final_fragment(socket) && lws_remaining_packet_payload(socket) == 0) {
                Tell(lws_frame_is_binary(socket) ? Happened::Bytes : Happened::Text,
                     std::exchange(received, {}));
            }
            return 0;
        case LWS_CALLBACK_CLIENT_WRITEABLE:
            return Write();
        case LWS_CALLBACK_WS_PEER_INITIATED_CLOSE:
            wasClosedByServer = true;
            return 0;
        case LWS_CALLBACK_CLIENT_CONNECTION_ERROR:
            if (bytes) failure.assign(bytes, size);
            return 0;
        // The one call that comes at every end, and the last with this socket.
        case LWS_CALLBACK_WSI_DESTROY:
            if (from != socket) return 0; // it failed at once, as TryNextHost learns
            socket = nullptr;
            if (!isOpen) Network::Shared().Wake(); // for the next host, or the end
            else if (wasClosedByServer || isLeaving) End(Happened::Closed);
            else End(Happened::Failed, "The connection broke");
            return 0;
        default:
            return 0;
    }
}

// One message at a time, as the library wants it.
int WebSocket::Link::Write() {
    Message next;
    {
        const std::lock_guard guard(lock);
        isLeaving = waiting.empty() && isClosing;
        if (isLeaving) lws_close_reason(socket, LWS_CLOSE_STATUS_NORMAL, nullptr, 0);
        if (waiting.empty()) return isLeaving ? -1 : 0;
        next = std::move(waiting.front());
        waiting.pop_front();
    }
    const size_t size = next.data.size();
    next.data.insert(0, LWS_PRE, '\0'); // room for the frame's head
    auto* const start = reinterpret_cast<unsigned char*>(next.data.data()) + LWS_PRE;
    return lws_write(socket, start, size, next.kind) < 0 ? -1 : 0;
}

WebSocket::WebSocket(const std::string& address) : m_Link(std::make_shared<Link>()) {
    m_Link->address = address;
    Network::Shared().Add(m_Link);
}

WebSocket::~WebSocket() {
    {
        const std::lock_guard guard(m_Link->lock);
        m_Link->isClosing = true;
    }
    Network::Shared().Wake();
}

std::vector<WebSocket::Event> WebSocket::TakeEvents() {
    const std::lock_guard guard(m_Link->lock);
    return std::exchange(m_Link->events, {});
}

void WebSocket::Send(std::string data, bool isText) {
    {
        const std::lock_guard guard(m_Link->lock);
        m_Link->waiting.push_back({std::move(data), isText ? LWS_WRITE_TEXT : LWS_WRITE_BINARY});
    }
    Network::Shared().Wake();
}

} // namespace Engine
