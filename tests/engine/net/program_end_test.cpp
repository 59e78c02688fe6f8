#include <gtest/gtest.h>
#include <poll.h>

#include <chrono>

#include "engine/net/mail.h"
#include "engine/net/web_request.h"
#include "engine/net/web_socket.h"
#include "tests/support/loopback.h"

using namespace Engine;

namespace {

// Takes all calls and never says a word, like a network that died.
const Loopback& DeadServer() {
    static const Loopback server;
    return server;
}

void EndProgramWith(const std::string& scheme, bool isConnected) {
    const std::string host = "127.0.0.1:" + std::to_string(DeadServer().port);
    // Given up before the end, as the game does with those it no longer wants.
    if (scheme == "ws" || scheme == "wss") WebSocket(scheme + "://" + host + "/").SendText("hello");
    // Still wanted.
    static WebRequest request;
    static std::unique_ptr<WebSocket> socket;
    if (scheme == "http") request = WebRequest::Get("http://" + host + "/");
    else if (scheme == "smtp") Mail{.server = host}.Send();
    else socket = std::make_unique<WebSocket>(scheme + "://" + host + "/");

    pollfd caller{DeadServer().socket, POLLIN, 0};
    if (isConnected) poll(&caller, 1, 10'000);
    std::exit(0);
}

} // namespace

// A library that is used after its end crashes or hangs, and only now and then.
TEST(EndOfTheProgram, NeitherCrashesNorWaitsForADeadNetwork) {
    GTEST_FLAG_SET(death_test_style, "threadsafe");
    for (const char* const scheme : {"http", "smtp", "ws", "wss"}) {
        for (const bool isConnected : {false, true}) {
            const auto start = std::chrono::steady_clock::now();
            EXPECT_EXIT(EndProgramWith(scheme, isConnected), testing::ExitedWithCode(0), "") << scheme;
            // Servers are waited for at least 15 seconds.
            EXPECT_LT(std::chrono::steady_clock::now() - start, std::chrono::seconds(10)) << scheme;
        }
    }
}
