/*
 * Looks up the panel's id when the parameters are read and opens it on start.
 */
#include "framework/guide/commands/open_panel_command.h"

#include "framework/guide/guide_names.h"
#include "framework/ui/ui_mgr.h"

namespace Tovin {

void OpenPanelCommand::SetParam(const GuideParams& params) {
    m_UIID = GuideNames::S->Panel(params.Text(0), params.Text(1));
}

void OpenPanelCommand::OnStart() {
    if (m_UIID >= 0) UIMgr::S->OpenPanel(m_UIID);
    // Also without an id, so that the guide goes on.
    FinishStep();
}

} // namespace Tovin
