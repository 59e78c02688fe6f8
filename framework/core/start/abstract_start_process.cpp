/*
 * Drives a container of start-up steps from a module's lifecycle. Append builds the container on
 * first use, OnComStart subscribes to its end and starts it, and OnFrame polls it. When the last
 * step has ended, the module notifies its listener, drops the container and removes itself from
 * its actor.
 */
#include "framework/core/start/abstract_start_process.h"

#include "framework/core/actors/abstract_actor.h"
#include "framework/core/log/log.h"

namespace Tovin {

void AbstractStartProcess::Append(std::unique_ptr<ExecuteNode> node) {
    if (!node) return;
    if (!m_ExecuteContainer) m_ExecuteContainer = std::make_shared<ExecuteNodeContainer>();
    m_ExecuteContainer->Append(std::move(node));
}

void AbstractStartProcess::OnComStart() {
    if (!m_ExecuteContainer) return;
    m_ExecuteContainer->On_ExecuteContainerEndEvent.Add(
        Bind<&AbstractStartProcess::OnAllExecuteNodeEnd>(this));
    m_ExecuteContainer->Start();
}

void AbstractStartProcess::OnFrame() {
    // Held, as the last step's end drops it.
    const std::shared_ptr<ExecuteNodeContainer> container = m_ExecuteContainer;
    if (container) container->Update();
}

void AbstractStartProcess::OnAllExecuteNodeEnd() {
    Log::i("#BaseStartProcess: OnAllExecuteNodeEnd");
    m_ExecuteContainer->On_ExecuteContainerEndEvent.Remove(
        Bind<&AbstractStartProcess::OnAllExecuteNodeEnd>(this));
    // Called while the container still exists, so the listener can read executeContainer and
    // totalSchedule, which is 1 by now.
    if (m_OnProcessFinish) m_OnProcessFinish();
    m_ExecuteContainer = nullptr;
    actor()->RemoveCom(Ref<ICom>(this));
}

} // namespace Tovin
