#pragma once

#include "framework/guide/abstract_guide_command.h"

namespace Tovin {

// Not used by the game yet.
// A hand that shows a gesture at a node. It has no picture yet, so the sheets can't name it.
class SpineHandCommand final : public AbstractGuideCommand {
public:
    void SetParam(const GuideParams& params) override;
    bool CanFinishStep() const override { return false; }

protected:
    void OnStart() override;

private:
    std::shared_ptr<IUINodeFinder> m_Finder;
    bool m_NeedClose = true;
    Engine::Vec3 m_Offset{0, 0, 0};
    Engine::Vec3 m_MoveToPos{0, 0, 0};
    std::string m_SpineAnimName;
    bool m_ShowGuideBtn = false;
};

} // namespace Tovin
