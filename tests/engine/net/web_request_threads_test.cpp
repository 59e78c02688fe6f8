/*
 * Runs web requests against an HTTP server inside the test and checks their status, body, error,
 * progress, timeouts and callbacks. A test first tells the server what to answer, then starts
 * requests and steps frames until they are done. Answers held back with sends = 0 go out through
 * SendMore, which lets a test choose when they arrive.
 */
#include "engine/net/web_request.h"

#include "engine/storage/files.h"
#include "tests/support/engine_test.h"
#include "tests/support/http_server.h"

using namespace Engine;

namespace {

class WebRequests : public EngineTest {
protected:
    static WebAnswer Wait(const WebRequest& request) {
        EXPECT_TRUE(StepUntil([&] { return request.IsDone(); }));
        return request.Answer();
    }
    HttpServer server;
};

} // namespace

TEST_F(WebRequests, GiveStatusErrorAndBody) {
    // The length is given because a string made from the bare literal would stop at the zero byte
    // and hold only the a.
    const std::string bytes("a\0\xff\r\n", 5);
    server.Serve("/file", {.body = bytes});
    server.Serve("/%C3%B6%20x", {.body = "escaped"});
    server.Serve("/error", {.status = 500, .body = "why"});
    server.Serve("/moved", {.status = 302, .headers = {"Location: /file"}});
    server.Serve("/cut", {.body = "12345678", .sends = 4, .then = HttpServer::Reply::CutsOff});
    server.Serve("/nonsense", {.raw = "what?\r\n\r\n"});
    Files::WriteWhole(dataFolder.Path() + "/a b#%41.txt", "from disk");
    // This address decodes to the very file written above, which exists. So the error expected of
    // /trap comes from refusing to go from http to a file, not from a missing file.
    server.Serve("/trap", {.status = 302,
                           .headers = {"Location: file://" + dataFolder.Path() + "/a%20b%23%2541.txt"}});

    // Status 0 stands for no complete HTTP answer, while 500 and 404 keep their status and body
    // and still count as faults. In a file address the # and %41 belong to the name as written,
    // and a successful read gives 200.
    const struct {
        std::string url;
        int status;
        std::string body;
        bool isFault;
    } cases[] = {
        {server.Url("/file"), 200, bytes, false},
        {server.Url("/ö x"), 200, "escaped", false},
        {server.Url("/error"), 500, "why", true},
        {server.Url("/none"), 404, "nothing here", true},
        {server.Url("/moved"), 200, bytes, false},
        {server.Url("/cut"), 0, "1234", true},
        {server.Url("/nonsense"), 0, "", true},
        {server.Url("/trap"), 0, "", true},
        {"file://" + dataFolder.Path() + "/a b#%41.txt", 200, "from disk", false},
        {"file://" + dataFolder.Path() + "/none", 0, "", true},
        {"ftp://127.0.0.1/", 0, "", true},
        {"http://127.0.0.1:1/", 0, "", true},
        {"", 0, "", true},
    };
    for (const auto& expected : cases) {
        const WebRequest request = WebRequest::Get(expected.url);
        EXPECT_FALSE(request.IsDone()) << "not within the same frame";
        const WebAnswer answer = Wait(request);
        EXPECT_EQ(answer.status, expected.status) << expected.url;
        EXPECT_EQ(answer.body, expected.body) << expected.url;
        EXPECT_EQ(!answer.error.empty(), expected.isFault) << expected.url << ": " << answer.error;
        EXPECT_EQ(request.Progress(), 1);
    }
}

TEST_F(WebRequests, ShowProgressWhileTheyRun) {
    for (const bool tellsSize : {true, false}) {
        server.Serve("/slow", {.body = std::string(1000, 'x'), .sends = 0, .tellsSize = tellsSize});
        // The range leaves out the first 200 of 1000 bytes, hence the 206 and the 800 expected
        // below.
        WebRequest request = WebRequest::Get(server.Url("/slow"), {.headers = {"Range: bytes=200-"}});
        float last = request.Progress();
        EXPECT_EQ(last, 0);
        for (int part = 0; part < 3; ++part) {
            server.SendMore("/slow", 300);
            EXPECT_TRUE(StepUntil([&] { return request.Progress() > last; }));
            last = request.Progress();
            EXPECT_LT(last, 1);
        }
        EXPECT_EQ(request.ExpectedSize(), tellsSize ? 800 : -1);
        // Taking the received bytes removes them from the request, so the final answer holds only
        // what was left or came later.
        EXPECT_TRUE(request.TakeReceived().starts_with("xxx"));
        server.SendMore("/slow", 100);
        const WebAnswer answer = Wait(request);
        EXPECT_EQ(answer.status, 206);
        EXPECT_LE(answer.body.size(), 200u) << "the rest was taken before";
    }
}

TEST_F(WebRequests, EndWhenTheirTimeIsOverOrNobodyWaits) {
    server.Serve("/silent", {.body = "x", .sends = 0});
    const WebRequest timed = WebRequest::Get(server.Url("/silent"), {.timeout = 10});
    const WebRequest patient = WebRequest::Get(server.Url("/silent"));
    WebRequest disposed = WebRequest::Get(server.Url("/silent"));
    EXPECT_TRUE(StepUntil([&] { return server.Requests().size() == 3; }));
    WebRequest::Get(server.Url("/silent")); // its answer can't interest anyone
    // 9.9 and then 0.2 seconds fall on either side of the timeout of 10. The patient request has
    // the default timeout, which must be longer than that.
    StepSeconds(9.9);
    EXPECT_FALSE(timed.IsDone());
    StepSeconds(0.2);
    EXPECT_TRUE(timed.IsDone());
    EXPECT_EQ(timed.Status(), 0);
    EXPECT_EQ(timed.Error(), "Request timed out");
    EXPECT_FALSE(patient.IsDone());
    EXPECT_FALSE(disposed.IsDone());
    disposed.Dispose();
    EXPECT_TRUE(disposed.IsDone());
    EXPECT_TRUE(disposed.Body().empty());
}

TEST_F(WebRequests, EndWhereAnAnswerHasNone) {
    server.Serve("/endless", {.body = std::string(5000, 'x'), .sends = 900, .tellsSize = false});
    WebRequest request = WebRequest::Get(server.Url("/endless"), {.mostHeld = 1000});
    std::string taken;
    // The limit of 1000 counts only bytes not yet taken: four rounds take 900 each, 3600 in all,
    // without an error. The 900 sent by the last round and the 500 after it stay untaken and make
    // 1400, which is too much.
    for (int i = 0; i < 4; ++i) {
        EXPECT_TRUE(StepUntil([&] { return (taken += request.TakeReceived()).size() == 900u * (i + 1); }));
        server.SendMore("/endless", 900);
    }
    server.SendMore("/endless", 500);
    EXPECT_EQ(Wait(request).error, "The answer is too large") << "nobody took it";
}

TEST_F(WebRequests, CallBackOnceInTheOrderOfTheirAnswers) {
    server.Serve("/first", {.body = "1", .sends = 0});
    server.Serve("/second", {.body = "2"});
    server.Serve("/silent", {.body = "3", .sends = 0});
    std::string arrived;
    const auto note = [&](const WebAnswer& answer) {
        arrived += answer.body + std::to_string(answer.status) + " ";
    };
    WebRequest::Fetch(server.Url("/first"), note);
    // This is answered while /first is held back. The callback starts another request and then
    // throws, and the exception must reach the log without stopping the callbacks still to come.
    WebRequest::Fetch(server.Url("/second"), [&](const WebAnswer& answer) {
        note(answer);
        WebRequest::Fetch(server.Url("/second"), note);
        throw std::runtime_error("mishap");
    });
    EXPECT_EQ(arrived, "");
    // An entry is the body followed by the status: 2 and 200 make 2200, and the timeout below
    // gives an empty body and 0.
    EXPECT_TRUE(StepUntil([&] { return arrived == "2200 2200 "; }));
    EXPECT_TRUE(Logged("Callback of a web request: mishap"));
    server.SendMore("/first", 1);
    EXPECT_TRUE(StepUntil([&] { return arrived == "2200 2200 1200 "; }));
    WebRequest::Fetch(server.Url("/silent"), note);
    StepSeconds(15.1);
    EXPECT_EQ(arrived, "2200 2200 1200 0 ");
}

TEST_F(WebRequests, RunManyAtOnce) {
    for (int i = 0; i < 20; ++i)
        server.Serve("/" + std::to_string(i), {.body = std::string(100'000, static_cast<char>('a' + i))});
    // All requests start before the first is waited for, and each body has its own letter, so
    // mixed up bytes would show.
    std::vector<WebRequest> requests;
    for (int i = 0; i < 20; ++i) requests.push_back(WebRequest::Get(server.Url("/" + std::to_string(i))));
    for (int i = 0; i < 20; ++i) {
        EXPECT_EQ(Wait(requests[i]).body, std::string(100'000, static_cast<char>('a' + i)));
    }
}
