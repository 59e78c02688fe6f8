/*
 * Steps through a list of nodes by index, calling OnBegin, OnExecute and OnEnd on the current one.
 * An Update polls that node once, reports the overall progress and moves on by at most one node.
 * Past the last node the end event fires and is then cleared.
 */
#include "framework/core/start/execute_node.h"

namespace Tovin {

void ExecuteNodeContainer::Append(std::unique_ptr<ExecuteNode> node) {
    if (node) m_NodeList.push_back(std::move(node));
}

void ExecuteNodeContainer::Start() {
    m_CurrentIndex = -1;
    MoveToNextNode();
}

void ExecuteNodeContainer::Update() {
    if (!m_CurrentNode) return;
    m_CurrentNode->OnExecute();

    const float share = 1.0f / static_cast<float>(m_NodeList.size());
    // The nodes have equal shares: with 4 of them, the second one half done gives 0.5 / 4 + 0.25 *
    // 1 = 0.375.
    m_TotalSchedule = m_CurrentNode->progress() / static_cast<float>(m_NodeList.size()) +
                      share * static_cast<float>(m_CurrentIndex);
    if (On_ExecuteScheduleEvent) On_ExecuteScheduleEvent(m_TotalSchedule);

    if (m_CurrentNode->isFinish()) MoveToNextNode();
}

void ExecuteNodeContainer::MoveToNextNode() {
    if (m_CurrentNode) m_CurrentNode->OnEnd();
    ++m_CurrentIndex;
    if (m_CurrentIndex >= static_cast<int>(m_NodeList.size())) {
        m_TotalSchedule = 1;
        m_CurrentNode = nullptr;
        On_ExecuteContainerEndEvent();
        On_ExecuteContainerEndEvent.Clear();
        return;
    }
    m_CurrentNode = m_NodeList[static_cast<size_t>(m_CurrentIndex)].get();
    m_CurrentNode->OnBegin();
    if (m_CurrentIndex == 0 && On_ExecuteContainerBeginEvent) On_ExecuteContainerBeginEvent();
    if (On_ExecuteTipsEvent) On_ExecuteTipsEvent(m_CurrentNode->tips());
}

} // namespace Tovin
