#include "framework/core/net/websocket_mgr.h"

#include "framework/core/events/event_system.h"
#include "framework/core/net/message_protocol.h"
#include "framework/core/net/package_protocol.h"
#include "framework/core/net/varint.h"
#include "tests/support/framework_test.h"
#include "tests/support/web_socket_server.h"

using namespace Tovin;
using namespace std::string_literals;

namespace {

class WebsocketMgrTest : public FrameworkTest {
protected:
    WebsocketMgrTest() {
        EventSystem::S->Register(EngineEventID::OnWebSocketOpen,
                                 [this](int, Args args) { Hear("open" + std::to_string(args.Get<int>(0))); });
        EventSystem::S->Register(EngineEventID::OnWebsocketStringMsg,
                                 [this](int, Args args) { Hear(args.Get<std::string>(0)); });
        EventSystem::S->Register(EngineEventID::OnWebsocketBinaryRecv,
                                 [this](int, Args args) { Hear("<" + args.Get<std::string>(0) + ">"); });
        EventSystem::S->Register(EngineEventID::OnWebsocketError, [this](int, Args) { Hear("error"); });
    }
    void Hear(const std::string& what) { heard += what + " "; }
    bool Hears(const std::string& what) {
        const bool came = StepUntil([&] { return heard.size() >= what.size(); });
        return came && std::exchange(heard, "") == what;
    }
    std::string heard;
    WebSocketServer server;
};

TEST_F(WebsocketMgrTest, TalksWithAServer) {
    WebsocketMgr::S->SendMsg("too early");
    WebsocketMgr::S->SendMsg(1, 1, 1, "too early");
    WebsocketMgr::S->Connect(server.Address());
    WebsocketMgr::S->Connect("ws://nowhere.invalid/");
    ASSERT_TRUE(Hears("open1 "));

    WebsocketMgr::S->SendMsg("hello");
    WebsocketMgr::S->SendMsg(0x1F, 2, 0x0103, "ab");
    WebsocketMgr::S->SendNotify("N10A0001", "");
    WebsocketMgr::S->SendMsg("C10A0001 ", "no route");
    server.Send("hi", true);
    server.Send("\0\0"s);          // no head
    server.Send("\0\0\0\x09yes"s); // not that long
    server.Send("\3\0\0\0"s);      // a heartbeat, answered below
    server.Send(PackageProtocol::encode(PackageType::PKG_DATA, "yes"));
    ASSERT_TRUE(Hears("hi <yes> "));
    ASSERT_TRUE(StepUntil([&] { return server.Received().size() == 4; }));
    EXPECT_EQ(server.Received(), (std::vector<std::string>{"hello",
                                                           "\0\0\0\x07\x01\x2F\x02\x01\x03"
                                                           "ab"s,
                                                           "\0\0\0\x05\x02\x31\x0A\0\x01"s, "\3\0\0\0"s}));
    EXPECT_TRUE(Logged("a broken package of 2 bytes") && Logged("a broken package of 7 bytes"));

    server.Close(true);
    StepUntil([&] {
        WebsocketMgr::S->Connect(""); // nothing until the farewell has come
        return !heard.empty();
    });
    EXPECT_TRUE(Hears("open2 "));
}

TEST_F(WebsocketMgrTest, ConnectsAgainASecondAfterAnError) {
    WebsocketMgr::S->Connect(server.Address());
    ASSERT_TRUE(Hears("open1 "));
    server.Close(false);
    ASSERT_TRUE(Hears("error "));
    StepSeconds(0.9);
    EXPECT_EQ(heard, "");
    StepSeconds(0.2);
    EXPECT_TRUE(Hears("open2 "));

    server.Close(false);
    ASSERT_TRUE(Hears("error "));
    WebsocketMgr::S->DestroySocket(); // wants no other
    StepSeconds(3);
    WebsocketMgr::S->Connect("ftp://127.0.0.1/");
    EXPECT_TRUE(Hears("error "));
}

TEST(MessageProtocol, ReadsWhatItWrites) {
    const auto route = MessageRoute::Parse("C10A0001");
    ASSERT_TRUE(route);
    const auto message = MessageProtocol::decode(MessageProtocol::encode(9, *route, "body"));
    ASSERT_TRUE(message);
    EXPECT_EQ(message->route, "C10A0001");
    EXPECT_EQ(message->type, MessageType::MSG_REQUEST);
    EXPECT_EQ(message->data, "body");
    EXPECT_FALSE(MessageProtocol::decode("1234"));
    EXPECT_FALSE(MessageProtocol::decode("\x01\xF0\x01\x01\x01"));

    for (const int32_t number : {0, -1, 1, 63, -64, 64, 1 << 30, INT32_MAX, INT32_MIN}) {
        EXPECT_EQ(Decoder::decodeSInt32(Encoder::encodeSInt32(number)), number);
    }
    EXPECT_EQ(Encoder::encodeUInt32(300), "\xAC\x02");
    EXPECT_FALSE(Decoder::decodeUInt32("\xFF\xFF\xFF\xFF\x7F"));
    EXPECT_FALSE(Decoder::decodeUInt32("\xFF"));
}

} // namespace
