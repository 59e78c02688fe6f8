#pragma once

#include "framework/guide/commands/tap_target_command.h"

namespace Tovin {

// Only one node can be touched, and a tap on it ends the step: "ButtonHackCommand:#0". The node's own
// handlers hear of the tap afterwards, when the panels take input again.
class ButtonHackCommand final : public TapTargetCommand {
public:
    void SetParam(const GuideParams& params) override { m_Finder = params.Finder(0); }

protected:
    void OnStart() override {
        if (m_Finder) Block(m_Finder->FindNode(false));
    }
    void OnFinish(bool) override { Unblock(); }
    void OnClickUpOnTarget() override {
        FinishStep();
        ClickTarget();
    }

private:
    std::shared_ptr<IUINodeFinder> m_Finder;
};

} // namespace Tovin
