/*
 * Keeps at most one socket and turns what it reports into engine events. OnFrame takes the waiting
 * reports in order; a failure leads through ReConnect back to Connect a second later. Outgoing
 * routes pass through SendRoute and SendPackage, which wraps a message in a data package. m_IsOpen
 * guards the sending: the Opened report sets it and DestroySocket clears it together with the
 * socket.
 */
#include "framework/core/net/websocket_mgr.h"

#include "engine/net/web_socket.h"
#include "framework/core/config/app_config.h"
#include "framework/core/events/event_system.h"
#include "framework/core/log/log.h"
#include "framework/core/net/message_protocol.h"
#include "framework/core/net/package_protocol.h"
#include "framework/core/scene/custom_extensions_scene.h"
#include "framework/core/time/timer.h"

namespace Tovin {

using Engine::WebSocket;

WebsocketMgr::WebsocketMgr() = default;
WebsocketMgr::~WebsocketMgr() = default;

void WebsocketMgr::Connect(const std::string& uri) {
    // A new address is not even remembered while a socket exists, so changing servers takes
    // DestroySocket first.
    if (m_Websocket) return;
    if (!uri.empty()) m_CacheUri = uri;
    if (m_CacheUri.empty() && AppConfig::S) m_CacheUri = AppConfig::S->websocketUri();
    m_Reconnecting.Stop();
    m_Websocket = std::make_unique<WebSocket>(m_CacheUri);
}

void WebsocketMgr::DestroySocket() {
    // Without this a connection closed during the wait would come back by itself.
    m_Reconnecting.Stop();
    m_Websocket.reset();
    m_IsOpen = false;
}

void WebsocketMgr::ReConnect() {
    DestroySocket();
    // The handle is kept so that DestroySocket can call the retry off. The empty address makes
    // Connect use m_CacheUri again.
    m_Reconnecting = CustomExtensions::CallWithDelay(
        Ref<Timer>(Timer::S),
        [self = Ref<WebsocketMgr>(this)] {
            if (self) self->Connect("");
        },
        1);
    // Sent last, so that a listener that calls DestroySocket also cancels the retry just set up.
    EventSystem::S->Send(EngineEventID::OnWebsocketError);
}

void WebsocketMgr::OnFrame() {
    // After TakeEvents this serves only to compare addresses, since handling an event may destroy
    // the socket.
    WebSocket* const socket = m_Websocket.get();
    if (!socket) return;
    for (const WebSocket::Event& event : socket->TakeEvents()) {
        switch (event.what) {
            case WebSocket::Happened::Opened:
                m_IsOpen = true;
                // Counted before sending: the first opening sends 1.
                EventSystem::S->Send(EngineEventID::OnWebSocketOpen, ++m_ConcentCount);
                break;
            case WebSocket::Happened::Text:
                EventSystem::S->Send(EngineEventID::OnWebsocketStringMsg, event.data);
                break;
            case WebSocket::Happened::Bytes:
                OnBinary(event.data);
                break;
            case WebSocket::Happened::Closed:
                // An orderly close stays closed and sends no event; only a failure connects again.
                DestroySocket();
                break;
            case WebSocket::Happened::Failed:
                Log::w("Websocket: {0}", event.data);
                ReConnect();
                break;
        }
        // A listener may have closed the connection, or opened another; what else came is no longer wanted.
        if (m_Websocket.get() != socket) return;
    }
}

void WebsocketMgr::OnBinary(const std::string& bytes) {
    const std::optional<Package> package = PackageProtocol::decode(bytes);
    // A heartbeat is answered with a heartbeat and goes no further. Listeners get the body alone,
    // without the package's type.
    if (!package) Log::w("Websocket: a broken package of {0} bytes", bytes.size());
    else if (package->type == PackageType::PKG_HEARTBEAT) SendHeartPkg();
    else EventSystem::S->Send(EngineEventID::OnWebsocketBinaryRecv, package->body);
}

void WebsocketMgr::SendMsg(const std::string& text) {
    // Text goes out bare, with neither a package nor a message number.
    if (m_IsOpen) m_Websocket->SendText(text);
}
void WebsocketMgr::SendMsg(int flag, int mainid, int subid, const std::string& body) {
    SendPackage(false,
                {static_cast<uint8_t>(flag), static_cast<uint8_t>(mainid), static_cast<uint16_t>(subid)},
                body);
}
void WebsocketMgr::SendMsg(const std::string& route, const std::string& body) {
    SendRoute(false, route, body);
}
void WebsocketMgr::SendNotify(const std::string& route, const std::string& body) {
    SendRoute(true, route, body);
}

void WebsocketMgr::SendRoute(bool isNotification, const std::string& route, const std::string& body) {
    if (const std::optional<MessageRoute> parsed = MessageRoute::Parse(route))
        SendPackage(isNotification, *parsed, body);
    else Log::e("Websocket: '{0}' is no route", route);
}

void WebsocketMgr::SendPackage(bool isNotification, const MessageRoute& route, const std::string& body) {
    if (!m_IsOpen) return;
    // Requests and notifications share the counter. A count of 0 gives 1, 252 gives 253, and 253
    // gives 1 again, so 0 is never used.
    const auto mid = static_cast<uint8_t>(m_Mid++ % 253 + 1);
    m_Websocket->SendBytes(PackageProtocol::encode(
        PackageType::PKG_DATA, isNotification ? MessageProtocol::encodeNotify(mid, route, body)
                                              : MessageProtocol::encode(mid, route, body)));
}

void WebsocketMgr::SendHeartPkg() {
    // A socket that is still opening is left alone. During the wait for a retry there is no
    // socket, so a call then starts the second anew.
    if (!m_Websocket) ReConnect();
    else if (m_IsOpen) m_Websocket->SendBytes(PackageProtocol::encode(PackageType::PKG_HEARTBEAT));
}

} // namespace Tovin
