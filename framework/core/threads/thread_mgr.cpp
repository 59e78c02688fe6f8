#include "framework/core/threads/thread_mgr.h"

#include "framework/core/threads/thread_handler.h"

namespace Tovin {

ThreadMgr::ThreadMgr() = default;
ThreadMgr::~ThreadMgr() { Engine::Application::Quitting().Remove(Bind<&ThreadMgr::OnQuitting>(this)); }

std::shared_ptr<IThreadHandler> ThreadMgr::workThread() const { return m_WorkThread; }

void ThreadMgr::OnSingletonInit() {
    // A late comer in a game that already quits posts into the void.
    m_MainThread = MainThreadHandler::S ? MainThreadHandler::S->taskLoop() : std::make_shared<TaskLoop>();
    m_WorkThread = std::make_shared<ThreadHandler>("WorkThread");
    Engine::Application::Quitting().Add(Bind<&ThreadMgr::OnQuitting>(this));
}

void ThreadMgr::OnQuitting() { m_WorkThread->Stop(); }

} // namespace Tovin
