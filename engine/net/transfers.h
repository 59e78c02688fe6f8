#pragma once

#include <atomic>
#include <map>
#include <memory>
#include <mutex>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/background.h"
#include "engine/net/web_request.h"

namespace Engine {

// One transfer as the worker thread and the main thread share it.
struct Transfer {
    std::string url;
    std::vector<std::string> headers;
    size_t mostHeld = 0;

    // Only for files: a server may never answer, and a run must not wait for one.
    std::optional<BackgroundWork> work;

    std::atomic<bool> isCancelled = false;
    std::atomic<int64_t> received = 0;
    std::atomic<int64_t> expected = -1;
    std::atomic<int> status = 0;
    // Its place in the order of completion, or 0 while it runs. The answer is complete and at rest from then
    // on.
    std::atomic<int> finished = 0;

    std::mutex bodyLock;
    WebAnswer answer;
    std::map<std::string, std::string> answerHeaders; // names in lower case
};

// The thread on which all transfers run. Started with the first. The end of the program gives up what still
// runs, and waits for no server.
class Transfers {
public:
    static void Start(std::shared_ptr<Transfer> transfer);
    static void Cancel(Transfer& transfer);
};

} // namespace Engine
