#include "engine/base/console.h"

#include <cstdio>
#include <mutex>
#include <utility>
#include <vector>

namespace Engine {
namespace {

struct State {
    std::mutex lock;
    std::vector<std::pair<int, Console::Listener>> listeners;
    int lastId = 0;
    bool printing = true;
};

State& Shared() {
    static auto* state = new State;
    return *state;
}

constexpr const char* kPrefixes[] = {"", "Warning: ", "Error: ", "Exception: "};

} // namespace

void Console::Write(Kind kind, std::string_view text) {
    State& state = Shared();
    std::vector<std::pair<int, Listener>> listeners;
    {
        std::lock_guard guard(state.lock);
        if (state.printing) {
            std::fputs(kPrefixes[static_cast<int>(kind)], stdout);
            std::fwrite(text.data(), 1, text.size(), stdout);
            std::fputc('\n', stdout);
            std::fflush(stdout);
        }
        listeners = state.listeners;
    }
    // Outside the lock: a listener may write or unsubscribe.
    for (auto& [id, listener] : listeners) listener(kind, std::string(text));
}

int Console::Subscribe(Listener listener) {
    State& state = Shared();
    std::lock_guard guard(state.lock);
    state.listeners.emplace_back(++state.lastId, std::move(listener));
    return state.lastId;
}

void Console::Unsubscribe(int id) {
    State& state = Shared();
    std::lock_guard guard(state.lock);
    std::erase_if(state.listeners, [id](const auto& entry) { return entry.first == id; });
}

void Console::SetPrinting(bool on) {
    State& state = Shared();
    std::lock_guard guard(state.lock);
    state.printing = on;
}

} // namespace Engine
