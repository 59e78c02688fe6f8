#pragma once

#include "framework/guide/abstract_guide_command.h"
#include "framework/ui/ui_mgr.h"

namespace Tovin {

// Nothing can be touched until another command ends the step.
class EventPauseCommand final : public AbstractGuideCommand {
public:
    bool CanFinishStep() const override { return false; }

protected:
    void OnStart() override { UIMgr::S->SetTopPanelHideMask(PanelHideMask::UnInteractive); }
    void OnFinish(bool) override { UIMgr::S->SetTopPanelHideMask(PanelHideMask::None); }
};

} // namespace Tovin
