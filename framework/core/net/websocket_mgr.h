#pragma once

#include <memory>
#include <string>

#include "engine/scene/routine.h"
#include "framework/core/actors/mono_singleton.h"

namespace Engine {
class WebSocket;
}

namespace Tovin {

// Not used by the game yet.
// The one lasting connection to a game server. What arrives goes out as events: OnWebSocketOpen,
// OnWebsocketStringMsg, OnWebsocketBinaryRecv. After an error it connects again by itself, a second later.
//     WebsocketMgr::S->Connect("wss://...");
//     WebsocketMgr::S->SendMsg("C10A0001", body);
class WebsocketMgr final : public TMonoSingleton<WebsocketMgr> {
public:
    WebsocketMgr();
    ~WebsocketMgr() override;

    // Nothing while there is a connection. An empty address means the last one, else the configured one.
    void Connect(const std::string& uri);
    // Closes, also for one that was to connect again. The next step is up to the caller.
    void DestroySocket();

    // Nothing is sent, and no message number used up, while not connected.
    void SendMsg(const std::string& text);
    void SendMsg(int flag, int mainid, int subid, const std::string& body);
    void SendMsg(const std::string& route, const std::string& body);
    void SendNotify(const std::string& route, const std::string& body);
    // Connects anew where there is no connection.
    void SendHeartPkg();
    void ReConnect();

protected:
    void OnFrame() override;

private:
    void OnBinary(const std::string& bytes);
    void SendPackage(bool isNotification, const struct MessageRoute& route, const std::string& body);
    void SendRoute(bool isNotification, const std::string& route, const std::string& body);

    std::unique_ptr<Engine::WebSocket> m_Websocket;
    bool m_IsOpen = false;
    uint32_t m_Mid = 0;     // messages sent
    int m_ConcentCount = 0; // times it was opened
    std::string m_CacheUri;
    Engine::RoutineHandle m_Reconnecting;
};

} // namespace Tovin
