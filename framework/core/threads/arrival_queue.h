#pragma once

#include <deque>
#include <memory>
#include <mutex>

#include "framework/core/threads/task_loop.h"

namespace Tovin {

// Runs actions on a thread in the order in which they were posted, for callers whose messages build on each
// other: an ad is first "rewarded", then "closed". May be given work from any thread.
class ArrivalQueue {
public:
    explicit ArrivalQueue(std::shared_ptr<IThreadHandler> thread) : m_Thread(std::move(thread)) {}

    void PostAction(IThreadHandler::Action action) {
        {
            const std::lock_guard guard(m_Waiting->lock);
            m_Waiting->actions.push_back(std::move(action));
        }
        // The thread runs these in an order of its own, but each of them takes the oldest action.
        m_Thread->PostAction([waiting = m_Waiting] { waiting->RunOldest(); });
    }

private:
    struct Waiting {
        std::mutex lock;
        std::deque<IThreadHandler::Action> actions;

        void RunOldest() {
            IThreadHandler::Action oldest;
            {
                const std::lock_guard guard(lock);
                oldest = std::move(actions.front());
                actions.pop_front();
            }
            oldest();
        }
    };

    std::shared_ptr<IThreadHandler> m_Thread;
    std::shared_ptr<Waiting> m_Waiting = std::make_shared<Waiting>();
};

} // namespace Tovin
