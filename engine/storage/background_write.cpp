#include "engine/storage/background_write.h"

#include <utility>

#include "engine/base/console.h"

namespace Engine {

void BackgroundWrite::Start(std::function<bool()> write, std::function<void(bool)> then) {
    {
        const std::lock_guard guard(m_Lock);
        m_Waiting.push_back({std::move(write), std::move(then)});
        if (std::exchange(m_IsWriting, true)) return;
    }
    m_Thread = std::jthread([this] { WriteAll(); });
}

void BackgroundWrite::WriteAll() {
    std::unique_lock guard(m_Lock);
    while (!m_Waiting.empty()) {
        Item item = std::move(m_Waiting.front());
        m_Waiting.pop_front();
        bool isOnDisk = false;
        if (!m_HasFailed) {
            guard.unlock();
            Guarded([&] { isOnDisk = item.write(); }, [] { return "Saving"; });
            guard.lock();
            m_HasFailed = !isOnDisk;
        }
        // The item's work counts as done only after this, as a repeatable run waits for it.
        if (item.then) m_Ended.push_back({std::move(item.then), isOnDisk});
    }
    m_IsWriting = false;
}

void BackgroundWrite::TellOfEnds() {
    std::vector<End> ended;
    {
        const std::lock_guard guard(m_Lock);
        if (m_Ended.empty()) return;
        ended.swap(m_Ended);
        // What was given since may build on the failure, and its thread may not have come to it yet.
        if (std::exchange(m_HasFailed, false)) {
            for (Item& item : m_Waiting)
                if (item.then) ended.push_back({std::move(item.then), false});
            m_Waiting.clear();
        }
    }
    for (const End& end : ended)
        Guarded([&] { end.then(end.isOnDisk); }, [] { return "Callback of a write"; });
}

bool BackgroundWrite::Finish() {
    if (m_Thread.joinable()) m_Thread.join();
    const std::lock_guard guard(m_Lock);
    return !std::exchange(m_HasFailed, false);
}

} // namespace Engine
