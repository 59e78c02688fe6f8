/*
 * Keeps a table with an entry for work in progress and lets a caller wait until it is empty.
 * Constructor and destructor add and remove the entry under one lock, and the destructor wakes the
 * waiters.
 */
#include "engine/base/background.h"

#include <chrono>
#include <condition_variable>
#include <map>
#include <mutex>
#include <utility>

#include "engine/base/console.h"

namespace Engine {
namespace {

struct Shared {
    std::mutex lock;
    std::condition_variable changed;
    std::map<int, std::string> awaited; // names by id
    int lastId = 0;
};

// Never destroyed: threads may outlive the statics.
Shared& All() {
    static auto* shared = new Shared;
    return *shared;
}

} // namespace

BackgroundWork::BackgroundWork(std::string name) {
    const std::lock_guard guard(All().lock);
    // The first id is 1, which leaves 0 to mean "moved from".
    m_Id = ++All().lastId;
    All().awaited.emplace(m_Id, std::move(name));
}
BackgroundWork::BackgroundWork(BackgroundWork&& other) noexcept : m_Id(std::exchange(other.m_Id, 0)) {}
BackgroundWork::~BackgroundWork() {
    if (m_Id == 0) return;
    const std::lock_guard guard(All().lock);
    All().awaited.erase(m_Id);
    All().changed.notify_all();
}

void BackgroundWork::WaitForAll(double patience) {
    std::map<int, std::string> stuck;
    {
        std::unique_lock guard(All().lock);
        const auto isDone = [] { return All().awaited.empty(); };
        // Gives up the lock while it waits; false means that patience ran out.
        if (All().changed.wait_for(guard, std::chrono::duration<double>(patience), isDone)) return;
        // Emptying the table keeps later waits from stalling on the same work. Its destructor then
        // erases an id that is absent, which does nothing.
        stuck.swap(All().awaited);
    }
    // Logged after the lock is released, as a console listener may itself begin or end work.
    for (const auto& [id, name] : stuck)
        Console::Error("No longer waited for, does it wait for the main thread? " + name);
}

} // namespace Engine
