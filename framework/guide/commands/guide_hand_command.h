#pragma once

#include "framework/core/events/event_system.h"
#include "framework/guide/abstract_guide_command.h"

namespace Tovin {

// Points a hand at a node: "GuideHandCommand:#0,1,0|-40|0". The second parameter says whether the hand goes
// with the step, the third where it stands beside the node. To be combined with a command that ends the step.
class GuideHandCommand final : public AbstractGuideCommand {
public:
    void SetParam(const GuideParams& params) override;
    bool CanFinishStep() const override { return false; }

protected:
    void OnStart() override;
    void OnFinish(bool forceClean) override;

private:
    void OnHandClick(int key, Args args);

    std::shared_ptr<IUINodeFinder> m_Finder;
    bool m_NeedClose = true;
    Engine::Vec3 m_Offset{0, 0, 0};
};

} // namespace Tovin
