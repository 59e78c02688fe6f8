/*
 * Runs posted work on a thread of its own. Posting queues the work in the task loop, then signals
 * the event; Work makes passes until one finds nothing and then sleeps on that event. Stopping
 * clears the running flag, which wakes the thread, then joins it and drops what is left.
 */
#include "framework/core/threads/thread_handler.h"

#include "engine/base/background.h"
#include "engine/base/type_name.h"
#include "framework/core/log/log.h"

namespace Tovin {

void ThreadHandler::AutoResetEvent::Set() {
    {
        const std::lock_guard guard(m_Lock);
        m_IsSet = true;
    }
    m_Changed.notify_one();
}

void ThreadHandler::AutoResetEvent::WaitOne() {
    std::unique_lock guard(m_Lock);
    // A signal given before the wait still counts, and a wake-up without one goes back to sleep.
    m_Changed.wait(guard, [this] { return m_IsSet; });
    m_IsSet = false;
}

ThreadHandler::ThreadHandler(std::string threadName)
    : m_ThreadName(std::move(threadName)), m_Thread([this] { Work(); }) {}

void ThreadHandler::Stop() {
    SetIsRunning(false);
    // Not joinable after a first Stop, so the destructor may call it again.
    if (m_Thread.joinable()) m_Thread.join();
    // Only after the join, as passes use the loop's own lists without its lock.
    m_TaskLoop.Clear();
}

void ThreadHandler::PostTask(std::shared_ptr<IThreadTask> task) {
    if (!task || !CheckRunning()) return;
    struct Marked {
        std::shared_ptr<IThreadTask> task;
        Engine::BackgroundWork mark;
    };
    std::string name = m_ThreadName + ": " + Engine::TypeNameOf(typeid(*task));
    const auto marked =
        std::make_shared<Marked>(Marked{std::move(task), Engine::BackgroundWork(std::move(name))});
    m_TaskLoop.PostTask({marked, marked->task.get()}); // the mark lives as long as the loop holds the task
    m_ResetEvent.Set();
}

void ThreadHandler::PostAction(Action action) {
    if (!action || !CheckRunning()) return;
    // A lambda's type tells the function that it stands in.
    const auto mark = std::make_shared<Engine::BackgroundWork>(m_ThreadName + ": " +
                                                               Engine::TypeNameOf(action.target_type()));
    m_TaskLoop.PostAction([action = std::move(action), mark] { action(); });
    m_ResetEvent.Set();
}

void ThreadHandler::SetIsRunning(bool isRunning) {
    if (m_IsRunning.exchange(isRunning) != isRunning) m_ResetEvent.Set();
}

bool ThreadHandler::CheckRunning() const {
    if (!m_IsRunning) Log::w("Work Thread Not Start.");
    return m_IsRunning;
}

void ThreadHandler::Work() {
    while (m_IsRunning) {
        // Work posted between an empty pass and the wait has set the event, so the wait ends at
        // once.
        if (!m_TaskLoop.OnceLoop()) m_ResetEvent.WaitOne();
    }
}

} // namespace Tovin
