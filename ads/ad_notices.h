#pragma once

#include <thread>

#include "framework/core/threads/arrival_queue.h"

namespace Tovin {

// Brings what the ad service tells to the main thread, in the order in which it was told. May be used from
// any thread, also after the game has ended: nothing runs then.
class AdNotices {
public:
    // On the main thread.
    AdNotices();

    // In the next frame, even from the main thread.
    void Post(IThreadHandler::Action action) { m_Queue.PostAction(std::move(action)); }
    // At once on the main thread.
    void Run(IThreadHandler::Action action) {
        if (std::this_thread::get_id() == m_MainThread) action();
        else Post(std::move(action));
    }

private:
    const std::thread::id m_MainThread = std::this_thread::get_id();
    ArrivalQueue m_Queue;
};

} // namespace Tovin
