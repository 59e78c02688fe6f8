/*
 * Collects work posted from any thread and runs it in passes. Posting only touches the two lists
 * of added work, under the lock. A pass moves their content into its own lists and runs it with
 * the lock released, so running work may post more. Actions come before tasks in a pass.
 */
#include "framework/core/threads/task_loop.h"

#include <iterator>

#include "engine/base/clock.h"
#include "framework/core/log/e_runner.h"

namespace Tovin {
namespace {

template <class T> void Append(std::vector<T>& from, std::vector<T>& to) {
    to.insert(to.end(), std::make_move_iterator(from.begin()), std::make_move_iterator(from.end()));
    from.clear();
}

} // namespace

void TaskLoop::PostTask(std::shared_ptr<IThreadTask> task) {
    if (!task) return;
    const std::lock_guard guard(m_Lock);
    m_AddTaskList.push_back(std::move(task));
}

void TaskLoop::PostAction(Action action) {
    if (!action) return;
    const std::lock_guard guard(m_Lock);
    m_AddActionList.push_back({std::move(action), Engine::Clock::FrameNumber()});
}

bool TaskLoop::OnceLoop(int64_t frame) {
    const bool hadActions = OnceActionLoop(frame);
    // Both loops run before their answers are joined, as || alone would skip the tasks after any
    // action.
    const bool hadTasks = OnceTaskLoop();
    return hadActions || hadTasks;
}

void TaskLoop::Clear() {
    const std::lock_guard guard(m_Lock);
    m_AddTaskList.clear();
    m_TaskList.clear();
    m_AddActionList.clear();
    m_ActionList.clear();
}

bool TaskLoop::OnceActionLoop(int64_t frame) {
    {
        const std::lock_guard guard(m_Lock);
        std::erase_if(m_AddActionList, [&](Posted& posted) {
            // With frame 8, what was posted in frame 7 is taken and what was posted in frame 8
            // stays.
            if (posted.frame >= frame) return false;
            m_ActionList.push_back(std::move(posted.action));
            return true;
        });
    }
    if (m_ActionList.empty()) return false;
    while (!m_ActionList.empty()) {
        // Out of the list before the call, whatever the call does.
        const Action action = std::move(m_ActionList.back());
        m_ActionList.pop_back();
        ERunner::Run(action);
    }
    return true;
}

bool TaskLoop::OnceTaskLoop() {
    {
        const std::lock_guard guard(m_Lock);
        Append(m_AddTaskList, m_TaskList);
    }
    if (m_TaskList.empty()) return false;
    // Backwards, so that erasing a finished task shifts only those that already had their turn.
    for (size_t i = m_TaskList.size(); i-- > 0;) {
        bool isFinished = true; // one that throws is, too
        ERunner::Run([&] { isFinished = m_TaskList[i]->Execute(); });
        if (isFinished) m_TaskList.erase(m_TaskList.begin() + static_cast<std::ptrdiff_t>(i));
    }
    return true;
}

} // namespace Tovin
