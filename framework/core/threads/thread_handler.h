#pragma once

#include <atomic>
#include <condition_variable>
#include <mutex>
#include <string>
#include <thread>

#include "framework/core/threads/task_loop.h"

namespace Tovin {

// A thread of its own that sleeps until it is given work. A repeatable run waits for the work before each
// frame, so that must not wait for the main thread in turn: it would hold up the run until this gives up on
// it.
class ThreadHandler final : public IThreadHandler {
public:
    explicit ThreadHandler(std::string threadName);
    ~ThreadHandler() override { Stop(); }

    // Refused with a warning once the thread was stopped.
    void PostTask(std::shared_ptr<IThreadTask> task) override;
    void PostAction(Action action) override;

    bool isRunning() const { return m_IsRunning; }
    // False ends the thread after the pass in hand, for good.
    void SetIsRunning(bool isRunning);
    // The same, and waits for it. What was still queued is dropped.
    void Stop();

private:
    // Lets one wait through for any number of signals before it.
    class AutoResetEvent {
    public:
        void Set();
        void WaitOne();

    private:
        std::mutex m_Lock;
        std::condition_variable m_Changed;
        bool m_IsSet = false;
    };

    bool CheckRunning() const;
    void Work();

    std::string m_ThreadName;
    TaskLoop m_TaskLoop;
    std::atomic<bool> m_IsRunning = true;
    AutoResetEvent m_ResetEvent;
    std::thread m_Thread; // last, as it uses all the others from its start
};

} // namespace Tovin
