/*
 * Checks that a web socket reports a failure, and nothing else, when the server keeps silent or
 * answers with a redirect. HearAll steps frames and gathers the socket's events until one ends the
 * connection, and the tests compare the whole list.
 */
#include "engine/net/web_socket.h"

#include "tests/support/engine_test.h"
#include "tests/support/http_server.h"
#include "tests/support/loopback.h"
#include "tests/support/web_socket_server.h"

using namespace Engine;

namespace {

class WebSockets : public EngineTest {
protected:
    // Whatever comes until the connection has ended.
    static std::vector<WebSocket::Happened> HearAll(WebSocket& socket) {
        std::vector<WebSocket::Happened> heard;
        EXPECT_TRUE(StepUntil([&] {
            for (const WebSocket::Event& event : socket.TakeEvents()) heard.push_back(event.what);
            // The comparison relies on the order of the enum, where Closed and what follows it
            // mean the end.
            return !heard.empty() && heard.back() >= WebSocket::Happened::Closed;
        }));
        return heard;
    }
    const std::vector<WebSocket::Happened> justFailed{WebSocket::Happened::Failed};
};

} // namespace

TEST_F(WebSockets, FailWhenTheServerTakesTheCallAndKeepsSilent) {
    WebSocket::s_Patience = 1;
    const Loopback silent;
    const std::string address = "://127.0.0.1:" + std::to_string(silent.port) + "/";
    WebSocket plain("ws" + address), secure("wss" + address);
    EXPECT_EQ(HearAll(plain), justFailed);
    EXPECT_EQ(HearAll(secure), justFailed);
}

// Looking up where to would hold up all other connections.
TEST_F(WebSockets, FailWhenTheServerSendsThemElsewhere) {
    const WebSocketServer elsewhere;
    HttpServer server;
    server.Serve("/", {.status = 302, .headers = {"Location: " + elsewhere.Address()}});
    // Cutting the 4 letters of http from the address leaves the rest to follow ws.
    WebSocket socket("ws" + server.Url("/").substr(4));
    EXPECT_EQ(HearAll(socket), justFailed);
    ASSERT_EQ(server.Requests().size(), 1u);
    EXPECT_TRUE(server.Requests()[0].starts_with("GET / ")) << server.Requests()[0];
}
