/*
 * Opens the hand panel beside the found node and ends the step when an event reports a click on
 * the hand. OnFinish takes back the registration and, where asked, the panel.
 */
#include "framework/guide/commands/guide_hand_command.h"

#include "engine/scene/scene_object.h"
#include "framework/core/log/log.h"
#include "framework/ui/ui_mgr.h"

namespace Tovin {

void GuideHandCommand::SetParam(const GuideParams& params) {
    if (params.Count() == 0) return Log::w("GuideHandCommand Init With Invalid Param.");
    m_Finder = params.Finder(0);
    // Slots left out keep their defaults: "#0" alone closes the hand with the step and shifts it
    // by nothing.
    if (params.Count() > 1) m_NeedClose = params.Bool(1);
    if (params.Count() > 2) m_Offset = params.Vector(2);
}

void GuideHandCommand::OnStart() {
    const Ref<SceneObject> node = m_Finder ? m_Finder->FindNode(false) : nullptr;
    if (!node || !node->Rect()) return;
    WatchTarget(node);
    EventSystem::S->Register(EngineEventID::OnWorldHandBeClick, Bind<&GuideHandCommand::OnHandClick>(this));
    UIMgr::S->OpenTopPanel(EngineUI::GuideHandPanel, {}, {node, m_Offset});
}

void GuideHandCommand::OnHandClick(int, Args) { FinishStep(); }

void GuideHandCommand::OnFinish(bool forceClean) {
    // A suspended step takes the hand away even if the sheet lets it stay.
    if (m_NeedClose || forceClean) UIMgr::S->ClosePanelAsUIID(EngineUI::GuideHandPanel);
    EventSystem::S->UnRegister(EngineEventID::OnWorldHandBeClick, Bind<&GuideHandCommand::OnHandClick>(this));
}

} // namespace Tovin
