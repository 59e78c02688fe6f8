#pragma once

#include <cstdint>
#include <functional>
#include <limits>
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
//
// A thread that works in frames leaves what was posted during a frame to the next one. Else it would depend
// on the machine's speed in which of the two the answer of another thread comes.
class TaskLoop final : public IThreadHandler {
public:
    void PostTask(std::shared_ptr<IThreadTask> task) override;
    void PostAction(Action action) override;

    // One pass, on the thread whose work this is. Whether there was any.
    bool OnceLoop(int64_t frame = std::numeric_limits<int64_t>::max());
    // Drops everything, once there are no more passes.
    void Clear();

private:
    bool OnceActionLoop(int64_t frame);
    bool OnceTaskLoop();

    std::mutex m_Lock; // guards the two lists of what was added; work never runs under it
    std::vector<std::shared_ptr<IThreadTask>> m_AddTaskList;
    std::vector<std::shared_ptr<IThreadTask>> m_TaskList;
    struct Posted {
        Action action;
        int64_t frame;
    };
    std::vector<Posted> m_AddActionList;
    std::vector<Action> m_ActionList;
};

} // namespace Tovin
