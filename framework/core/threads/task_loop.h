#pragma once

#include <functional>
#include <memory>
#include <mutex>
#include <vector>

namespace Tovin {

// Work that is polled until it is done.
class IThreadTask {
public:
    virtual ~IThreadTask() = default;
    // True when finished; else it is called again in the next pass.
    virtual bool Execute() = 0;
    virtual void ProcessResult() = 0;
};

// A thread that takes work. May be given it from any thread.
class IThreadHandler {
public:
    using Action = std::function<void()>;

    virtual ~IThreadHandler() = default;
    virtual void PostTask(std::shared_ptr<IThreadTask> task) = 0;
    // Runs once.
    virtual void PostAction(Action action) = 0;
};

// The work of one thread. Each pass takes in what was posted before it, and runs the newest first. What
// throws is logged and dropped.
class TaskLoop final : public IThreadHandler {
public:
    void PostTask(std::shared_ptr<IThreadTask> task) override;
    void PostAction(Action action) override;

    // One pass, on the thread whose work this is. Whether there was any.
    bool OnceLoop();
    // Drops everything, once there are no more passes.
    void Clear();

private:
    bool OnceActionLoop();
    bool OnceTaskLoop();

    std::mutex m_Lock; // guards the two lists of what was added; work never runs under it
    std::vector<std::shared_ptr<IThreadTask>> m_AddTaskList;
    std::vector<std::shared_ptr<IThreadTask>> m_TaskList;
    std::vector<Action> m_AddActionList;
    std::vector<Action> m_ActionList;
};

} // namespace Tovin
