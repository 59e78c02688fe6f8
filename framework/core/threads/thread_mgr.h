#pragma once

#include <memory>

#include "engine/base/clock.h"
#include "framework/core/actors/mono_singleton.h"
#include "framework/core/threads/task_loop.h"

namespace Tovin {

class ThreadHandler;

// Runs what was posted to the main thread, one pass a frame.
class MainThreadHandler final : public TMonoSingleton<MainThreadHandler>, public IThreadHandler {
public:
    static constexpr TMonoSingletonAttribute kPlace{"[App]/AppLoopMgr"};

    void PostTask(std::shared_ptr<IThreadTask> task) override { m_TaskLoop->PostTask(std::move(task)); }
    void PostAction(Action action) override { m_TaskLoop->PostAction(std::move(action)); }

    // Outlives this component, so that threads that end late still have somewhere to post to.
    std::shared_ptr<IThreadHandler> taskLoop() const { return m_TaskLoop; }

protected:
    void OnFrame() override { m_TaskLoop->OnceLoop(Engine::Clock::FrameNumber()); }

private:
    std::shared_ptr<TaskLoop> m_TaskLoop = std::make_shared<TaskLoop>();
};

// Where work crosses threads, both ways and from any thread:
//     ThreadMgr::S->mainThread()->PostAction([=] { ... });
// What is posted runs with the thread's next pass, for the main thread in the next frame, and the newest
// first. Who needs the order of arrival posts through an ArrivalQueue.
//
// Its first use builds a scene object, so it is touched on the main thread before any outside service starts.
class ThreadMgr final : public TSingleton<ThreadMgr> {
public:
    ThreadMgr();
    ~ThreadMgr() override;

    void Init() {}
    std::shared_ptr<IThreadHandler> workThread() const;
    std::shared_ptr<IThreadHandler> mainThread() const { return m_MainThread; }

protected:
    void OnSingletonInit() override;

private:
    // The program must not end under a working thread.
    void OnQuitting();

    std::shared_ptr<ThreadHandler> m_WorkThread;
    std::shared_ptr<IThreadHandler> m_MainThread;
};

} // namespace Tovin
