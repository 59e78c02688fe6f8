/*
 * Prints log entries to standard output and passes them to the listeners. Writers and subscribers
 * on different threads share one Output, whose lock guards its fields and keeps lines from mixing.
 */
#include "engine/base/console.h"

#include <cstdio>
#include <mutex>
#include <utility>
#include <vector>

namespace Engine {
namespace {

struct Output {
    std::mutex lock;
    std::vector<std::pair<int, Console::Listener>> listeners;
    int lastId = 0;
    bool printing = true;
};

Output& SharedOutput() {
    // Never destroyed, so destructors of statics and late threads can still log.
    static auto* output = new Output;
    return *output;
}

// Indexed by Console::Kind, so the order must match.
constexpr const char* kPrefixes[] = {"", "Warning: ", "Error: ", "Exception: "};

} // namespace

void Console::Write(Kind kind, std::string_view text) {
    Output& output = SharedOutput();
    std::vector<std::pair<int, Listener>> listeners;
    {
        std::lock_guard guard(output.lock);
        if (output.printing) {
            std::fputs(kPrefixes[static_cast<int>(kind)], stdout);
            std::fwrite(text.data(), 1, text.size(), stdout);
            std::fputc('\n', stdout);
            // Flushed at once, so the last lines survive a crash.
            std::fflush(stdout);
        }
        // Calls go to this copy, so a listener removed meanwhile may still hear this one entry.
        listeners = output.listeners;
    }
    // Outside the lock: a listener may write or unsubscribe.
    for (auto& [id, listener] : listeners) listener(kind, std::string(text));
}

int Console::Subscribe(Listener listener) {
    Output& output = SharedOutput();
    std::lock_guard guard(output.lock);
    output.listeners.emplace_back(++output.lastId, std::move(listener));
    return output.lastId;
}

void Console::Unsubscribe(int id) {
    Output& output = SharedOutput();
    std::lock_guard guard(output.lock);
    // An unknown id removes nothing, so unsubscribing twice does no harm.
    std::erase_if(output.listeners, [id](const auto& entry) { return entry.first == id; });
}

void Console::SetPrinting(bool on) {
    Output& output = SharedOutput();
    std::lock_guard guard(output.lock);
    output.printing = on;
}

} // namespace Engine
