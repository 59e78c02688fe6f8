#pragma once

#include <memory>

#include "framework/core/threads/task_loop.h"

namespace Tovin {

// Not used by the game yet.
class AbstractTask : public IThreadTask {
public:
    bool Execute() override { return true; }
    void ProcessResult() override {}
};

// Works on one thread and hands its result to another: Execute calls SendResult when it is ready, and
// ProcessResult then runs on the source thread.
class CalculateResultTask : public AbstractTask, public std::enable_shared_from_this<CalculateResultTask> {
public:
    explicit CalculateResultTask(std::shared_ptr<IThreadHandler> sourceThread)
        : m_SourceThread(std::move(sourceThread)) {}

protected:
    void SendResult();

private:
    std::shared_ptr<IThreadHandler> m_SourceThread;
};

// Carries another task's result.
class ResultTask final : public AbstractTask {
public:
    explicit ResultTask(std::shared_ptr<IThreadTask> task) : m_Task(std::move(task)) {}
    bool Execute() override {
        if (m_Task) m_Task->ProcessResult();
        return true;
    }

private:
    std::shared_ptr<IThreadTask> m_Task;
};

inline void CalculateResultTask::SendResult() {
    if (m_SourceThread) m_SourceThread->PostTask(std::make_shared<ResultTask>(shared_from_this()));
}

} // namespace Tovin
