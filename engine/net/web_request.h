#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/delegate.h"

namespace Engine {

struct WebAnswer {
    // 0 when no answer came at all; 200 for a file that was read.
    int status = 0;
    // Empty when all went well. Also says so when the server answered with an error.
    std::string error;
    // Bytes as they came.
    std::string body;
};

// Something being fetched from http:, https: or file: addresses while the game goes on, to be polled from a
// routine:
//     const WebRequest request = WebRequest::Get(url);
//     const auto isDone = [request] { return request.IsDone(); };
//     co_await Until(isDone);
// Done in the next frame at the earliest. Copies stand for the same request; it is given up with the last
// one. For the main thread.
class WebRequest {
public:
    struct Options {
        // Seconds of real time for the whole transfer; 0: as long as it takes.
        double timeout = 0;
        // Such as "Range: bytes=100-".
        std::vector<std::string> headers = {};
        // Bytes of the body that are held in memory until somebody takes them. A longer answer fails.
        size_t mostHeld = 64 << 20;
    };
    static WebRequest Get(const std::string& url, const Options& options);
    static WebRequest Get(const std::string& url) { return Get(url, {}); }

    // For callers that don't poll: the callback runs once, in a later frame, in the order the answers came.
    using Callback = Delegate<void(const WebAnswer&)>;
    static void Fetch(const std::string& url, Callback callback, const Options& options);
    static void Fetch(const std::string& url, Callback callback) { Fetch(url, std::move(callback), {15}); }

    // No request: done and without an answer.
    WebRequest() = default;
    explicit operator bool() const { return m_Running != nullptr; }

    bool IsDone() const;
    // 0 to 1. Where the server doesn't tell the size it still grows with every byte.
    float Progress() const;
    // In bytes; -1 while not known.
    int64_t ExpectedSize() const;
    // Empty until it is done.
    const WebAnswer& Answer() const;
    // There as soon as the body begins to come.
    int Status() const;
    // Of the answer, such as "ETag"; empty where it has none. Also there by then.
    std::string Header(std::string_view name) const;
    const std::string& Error() const { return Answer().error; }
    const std::string& Body() const { return Answer().body; }
    // What has come since the last call, also while it runs: for files too large to be held in memory.
    std::string TakeReceived();
    // Gives the request up, for all copies.
    void Dispose();

    // --- for the frame loop ---
    static void DeliverAnswers();
    // Forgets those who wait for a callback.
    static void Clear();

private:
    struct Running;
    std::shared_ptr<Running> m_Running;
};

} // namespace Engine
