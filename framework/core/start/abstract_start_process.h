#pragma once

#include <memory>

#include "framework/core/actors/abstract_com.h"
#include "framework/core/start/execute_node.h"

namespace Tovin {

// A module that takes the game through its start-up steps, tells its owner and then removes itself. A
// subclass appends the steps in InitExechuteContainer.
class AbstractStartProcess : public AbstractMonoModule {
public:
    void Append(std::unique_ptr<ExecuteNode> node);
    // Runs after the last step has ended, while this module is still part of its actor.
    void SetFinishListener(Run<> listener) { m_OnProcessFinish = std::move(listener); }

    // Nothing before the first step is appended and after the end.
    ExecuteNodeContainer* executeContainer() const { return m_ExecuteContainer.get(); }
    float totalSchedule() const { return m_ExecuteContainer ? m_ExecuteContainer->totalSchedule() : 0; }

    void OnComStart() override;

protected:
    virtual void InitExechuteContainer() {}
    virtual void OnAllExecuteNodeEnd();

    void OnComAwake() override { InitExechuteContainer(); }
    void OnFrame() override;

private:
    std::shared_ptr<ExecuteNodeContainer> m_ExecuteContainer;
    Run<> m_OnProcessFinish;
};

} // namespace Tovin
