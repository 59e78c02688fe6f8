/*
 * Lends generation counters to lives and takes them back for reuse, under one lock. A token keeps
 * a counter and the number it had, so raising the number ends the tokens taken before.
 */
#include "engine/base/life.h"

#include <deque>
#include <mutex>
#include <vector>

namespace Engine {
namespace {

struct Counters {
    std::mutex lock;
    std::deque<std::atomic<uint32_t>> all;
    std::vector<std::atomic<uint32_t>*> free;
};

// Never destroyed: handles in other statics may still ask at exit.
Counters& AllCounters() {
    static auto* counters = new Counters;
    return *counters;
}

} // namespace

Life::Life() {
    Counters& counters = AllCounters();
    std::lock_guard guard(counters.lock);
    if (counters.free.empty()) {
        // A deque growing at its end leaves its elements in place, so pointers to counters stay
        // valid.
        m_Counter = &counters.all.emplace_back(0);
        return;
    }
    m_Counter = counters.free.back();
    counters.free.pop_back();
}

void Life::End() {
    if (!m_Counter) return;
    Counters& counters = AllCounters();
    std::lock_guard guard(counters.lock);
    // Raised before reuse: a token taken at 5 finds 6, even once another life has this counter.
    ++*m_Counter;
    counters.free.push_back(m_Counter);
    m_Counter = nullptr;
}

Life::Token Life::Take() const {
    Token token;
    token.m_Counter = m_Counter;
    token.m_Generation = m_Counter ? m_Counter->load() : 0;
    return token;
}

} // namespace Engine
