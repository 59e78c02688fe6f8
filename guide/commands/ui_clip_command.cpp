/*
 * Darkens all but one node and handles taps on it. OnStart finds the node, blocks touches
 * elsewhere and opens the panel with node, radius and offset; OnFinish undoes both.
 */
#include "guide/commands/ui_clip_command.h"

#include "engine/scene/scene_object.h"
#include "framework/core/log/log.h"
#include "framework/ui/ui_mgr.h"

namespace Corvanta::Game {

using Tovin::UIMgr;

void UIClipCommand::SetParam(const Tovin::GuideParams& params) {
    // A wrong count is only logged. With three values m_FinishStep stays true, so a tap ends the
    // step.
    if (params.Count() != 4) Tovin::Log::w("UIClipCommand param error");
    m_Finder = params.Finder(0);
    m_Raduis = params.Float(1);
    m_Offset = params.Vector(2);
    if (params.Count() > 3) m_FinishStep = params.Bool(3);
}

void UIClipCommand::OnStart() {
    const auto node = m_Finder ? m_Finder->FindNode(false) : nullptr;
    // Without a node nothing is blocked and no panel opens.
    if (!node) return;
    Block(node);
    UIMgr::S->OpenTopPanel(Tovin::UIID::UIClipPanel, {}, {node, m_Raduis, m_Offset});
}

// The node hears of the tap while the step still runs.
void UIClipCommand::OnClickUpOnTarget() {
    ClickTarget();
    if (m_FinishStep) FinishStep();
}

void UIClipCommand::OnFinish(bool) {
    Unblock();
    UIMgr::S->ClosePanelAsUIID(Tovin::UIID::UIClipPanel);
}

} // namespace Corvanta::Game
