#pragma once

#include <memory>
#include <string>
#include <vector>

#include "framework/core/types.h"

namespace Tovin {

// One step of a start-up: begun once, then polled every frame until it says that it is finished.
class ExecuteNode {
public:
    virtual ~ExecuteNode() = default;

    // How far this step has come, 0 to 1.
    virtual float progress() const { return m_Progress; }
    virtual void SetProgress(float progress) { m_Progress = progress; }
    virtual const std::string& tips() const { return m_Tips; }
    virtual void SetTips(std::string tips) { m_Tips = std::move(tips); }

    virtual void OnBegin() {}
    // At least once, also when the step was finished as it began.
    virtual void OnExecute() {}
    virtual void OnEnd() {}

    bool isFinish() const { return m_IsFinish; }
    void SetIsFinish(bool isFinish) { m_IsFinish = isFinish; }

private:
    std::string m_Tips = "Default";
    float m_Progress = 0;
    bool m_IsFinish = false;
};

// Runs its steps strictly one after another.
class ExecuteNodeContainer {
public:
    Run<float> On_ExecuteScheduleEvent;           // overall progress, after each poll
    Run<const std::string&> On_ExecuteTipsEvent;  // of each step as it begins
    Run<> On_ExecuteContainerBeginEvent;          // the first step has begun
    Engine::Signal<> On_ExecuteContainerEndEvent; // once, when all steps have ended

    void Append(std::unique_ptr<ExecuteNode> node);
    void Start();
    void Update();

    // Nothing before the start and after the end.
    ExecuteNode* currentNode() const { return m_CurrentNode; }
    // 0 to 1, though a step that claims more than its share isn't corrected.
    float totalSchedule() const { return m_TotalSchedule; }

private:
    void MoveToNextNode();

    std::vector<std::unique_ptr<ExecuteNode>> m_NodeList;
    int m_CurrentIndex = -1;
    ExecuteNode* m_CurrentNode = nullptr;
    float m_TotalSchedule = 0;
};

} // namespace Tovin
