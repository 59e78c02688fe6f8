#pragma once

#include "framework/guide/abstract_guide_command.h"

namespace Tovin {

// Opens a panel and ends the step: "OpenPanelCommand:Tovin.UIID,SettingPanel". GuideNames knows which panels
// there are.
class OpenPanelCommand final : public AbstractGuideCommand {
public:
    void SetParam(const GuideParams& params) override;

protected:
    void OnStart() override;

private:
    int m_UIID = -1;
};

} // namespace Tovin
