/*
 * Checks that permission answers and remote values reach their callers, and that callers hear
 * nothing when there is nothing to tell. A test starts a request, lets background work or a local
 * HTTP server do its part, then steps the frames until the callbacks have run. What the callbacks
 * hear is collected in the fixture's events, and the log shows which failures were reported.
 */
#include <algorithm>

#include "engine/base/background.h"
#include "engine/net/web_request.h"
#include "framework/core/platform/custom_extensions_services.h"
#include "tests/support/framework_test.h"
#include "tests/support/http_server.h"

using namespace Tovin;
using Texts = std::vector<std::string>;

namespace {

class ServicesOnThreads : public FrameworkTest {
protected:
    // The faked answers are static and outlive a test, so a denial set by one would otherwise
    // decide the next.
    ServicesOnThreads() { Outside::Permissions::Reset(); }
    // Leaves the list empty, so each check sees just what came since the one before.
    Texts Happened() { return std::exchange(events, {}); }

    // What callers heard, in its order.
    Texts events;
};

} // namespace

TEST_F(ServicesOnThreads, PermissionsAnswerOnTheMainThreadInTheirOrder) {
    using Answer = Outside::Permissions::Answer;
    Outside::Permissions::SetAnswer("phone", Answer::Deny);
    Outside::Permissions::SetAnswer("place", Answer::DenyForGood);
    // The thread id is taken here, in the test's own thread, and copied into each callback, which
    // compares it with the thread it runs on.
    const auto tell = [this, main = std::this_thread::get_id()](const char* answer) {
        return CustomExtensions::PermissionAction([=, this](const std::string& permission) {
            EXPECT_EQ(std::this_thread::get_id(), main);
            events.push_back(permission + " " + answer);
        });
    };
    const auto granted = tell("granted"), denied = tell("denied"), never = tell("never");
    // The background part has to end before the steps, since the steps deliver the answers: after
    // WaitForAll alone nothing has been heard yet.
    const auto wait = [] {
        Engine::BackgroundWork::WaitForAll();
        Step(2);
    };

    // No answer was set for "files", which comes out as granted. The answers arrive in the order
    // of the list, whatever their kind.
    CustomExtensions::RequestPermissions({"files", "phone", "place"}, granted, denied, never);
    Engine::BackgroundWork::WaitForAll();
    EXPECT_EQ(Happened(), Texts()) << "never inside the call";
    wait();
    EXPECT_EQ(Happened(), (Texts{"files granted", "phone denied", "place never"}));

    EXPECT_TRUE(CustomExtensions::IsPermissionGranted("files"));
    // Asking for a single permission that is already granted calls nobody back, while the list
    // form below still answers.
    CustomExtensions::RequestPermission("files", granted, denied, never);
    wait();
    EXPECT_EQ(Happened(), Texts()) << "nothing to ask for";
    CustomExtensions::RequestPermissions({"files"}, granted, nullptr, nullptr);
    wait();
    EXPECT_EQ(Happened(), Texts{"files granted"}) << "whoever waits for an answer gets one";
    CustomExtensions::RequestSensitivePermissions();
    wait();
    EXPECT_TRUE(CustomExtensions::IsPermissionGranted("android.permission.READ_PHONE_STATE"));
}

TEST_F(ServicesOnThreads, RemoteConfigurationAnswersOnlyWithAValue) {
    HttpServer server;
    const std::string path = "/v1/kv/app/store/";
    server.Serve(path + "empty", {.body = R"({"success": true, "data": {"v": ""}})"});
    // There is a value here, but without success it doesn't count.
    server.Serve(path + "failed", {.body = R"({"success": false, "data": {"v": "42"}})"});
    server.Serve(path + "torn", {.body = R"({"success": tr)"});
    server.Serve(path + "good", {.body = R"({"success": true, "data": {"v": "42"}})"});
    const auto fetch = [&](const std::string& key) {
        const auto hear = [&](const std::string& value) { events.push_back(value); };
        CustomExtensions::FetchRemoteConfParams("app", key, hear, "store", server.Url(""), {{"X-Id", "7"}});
    };
    // These two leave no trace in events or log, so the requests seen by the server are all there
    // is to wait for.
    for (const char* silent : {"empty", "failed"}) fetch(silent);
    EXPECT_TRUE(StepUntil([&] { return server.Requests().size() == 2; }));
    fetch("torn");
    EXPECT_TRUE(StepUntil([&] { return Logged("remote conf :"); }));
    fetch("missing");
    EXPECT_TRUE(StepUntil([&] { return Logged("404 >>> "); }));
    fetch("good");
    EXPECT_TRUE(StepUntil([&] { return !events.empty(); }));
    EXPECT_EQ(events, Texts{"42"});
    // One line for "torn" and one for "missing"; "empty" and "failed" added none.
    EXPECT_EQ(log.size(), 2u);
    EXPECT_NE(server.Requests().back().find("X-Id: 7"), std::string::npos);
}

TEST_F(ServicesOnThreads, RemoteConfigurationIsAskedForFourTimes) {
    HttpServer server;
    // This isn't an HTTP status line, so each try fails although the server does reply.
    server.Serve("/v1/kv/app/store/key", {.raw = "what?\r\n\r\n"});
    const auto tries = [&] {
        const Texts all = server.Requests();
        // The space after the key ends the path in the request line, which keeps the questions for
        // "/later" out of the count.
        return std::count_if(all.begin(), all.end(), [](auto& one) { return one.find("/key ") != one.npos; });
    };
    CustomExtensions::FetchRemoteConfParams("app", "key", nullptr, "store", server.Url(""), {});
    for (int expected = 1; expected <= 4; ++expected) {
        EXPECT_TRUE(StepUntil([&] { return tries() == expected; }));
        // The answer has come in when that to a later question has.
        const auto later = Engine::WebRequest::Get(server.Url("/later"));
        EXPECT_TRUE(StepUntil([&] { return later.IsDone(); }));
        // The first three failures stay silent; only the fourth, with no try left, is logged.
        if (expected < 4) {
            EXPECT_TRUE(log.empty());
        }
        // Moves on to the next try. After the fourth it gives a fifth the time to show up, which
        // the last check rules out.
        StepSeconds(5.1);
    }
    EXPECT_TRUE(StepUntil([&] { return !log.empty(); }));
    EXPECT_EQ(tries(), 4);
}
