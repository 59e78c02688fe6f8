/*
 * Finds a node by its panel's name and its path in there. Each call looks it up from scratch, so
 * the search argument makes no difference.
 */
#include "framework/guide/ui_node_finder.h"

#include "engine/scene/scene_object.h"
#include "framework/core/log/log.h"
#include "framework/ui/abstract_panel.h"
#include "framework/ui/ui_mgr.h"

namespace Tovin {

void UINodeFinder::SetParam(const GuideParams& params) {
    if (params.Count() == 0) return Log::w("UINodeFinder Init With Invalid Param.");
    m_TargetPanel = params.Text(0);
    if (params.Count() > 1) m_TargetUINode = params.Text(1);
}

Ref<SceneObject> UINodeFinder::FindNode(bool) {
    m_Result = FindTransformInPanel(m_TargetPanel, m_TargetUINode);
    return m_Result;
}

std::string UINodeFinder::ToString() const {
    return Format("Panel:{0},UI:{1}", m_TargetPanel, m_TargetUINode);
}

Ref<SceneObject> UINodeFinder::FindTransformInPanel(const std::string& panelName, const std::string& uiNode) {
    // A name that the table doesn't know ends as null, the same as a panel that isn't open.
    const UIData* const data = UIDataTable::Get(panelName);
    const Ref<AbstractPanel> panel = data ? UIMgr::S->FindPanel(data->m_UIID) : nullptr;
    // One that is about to open isn't there yet.
    if (!panel || !panel->Node().IsActiveSelf()) return {};
    if (uiNode.empty()) return &panel->Node();
    const Ref<SceneObject> node = panel->Node().Find(uiNode);
    // A hidden node gives null like a missing one, which keeps UINodeVisibleTrigger from being
    // ready.
    return node && node->IsActiveSelf() ? node : nullptr;
}

} // namespace Tovin
