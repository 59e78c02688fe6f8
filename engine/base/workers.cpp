/*
 * Runs tasks on detached threads that sleep on a shared queue until Add wakes one. The threads
 * share ownership of the queue, so it stays valid after the Workers object is gone.
 */
#include "engine/base/workers.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

namespace Engine {

struct Workers::Queue {
    std::mutex lock;
    std::condition_variable filled;
    std::deque<Callback<void()>> tasks;

    void Work() {
        for (;;) {
            std::unique_lock guard(lock);
            // The condition is checked again on waking, as a thread may wake without a task.
            filled.wait(guard, [this] { return !tasks.empty(); });
            const Callback<void()> task = std::move(tasks.front());
            tasks.pop_front();
            // Unlocked before the task runs, so that other threads can go on and the task itself
            // may call Add.
            guard.unlock();
            task();
        }
    }
};

Workers::Workers(int threads) : m_Queue(std::make_shared<Queue>()) {
    for (int i = 0; i < threads; ++i) std::thread([queue = m_Queue] { queue->Work(); }).detach();
}

void Workers::Add(Callback<void()> task) {
    {
        const std::lock_guard guard(m_Queue->lock);
        m_Queue->tasks.push_back(std::move(task));
    }
    m_Queue->filled.notify_one();
}

} // namespace Engine
