#pragma once

#include "framework/guide/guide_params.h"

namespace Tovin {

// A node of an open panel: "UINodeFinder:PlayingPanel,Bottom/Boosters". Without a path it is the panel
// itself.
class UINodeFinder final : public IUINodeFinder {
public:
    void SetParam(const GuideParams& params) override;
    Ref<SceneObject> FindNode(bool search) override;
    std::string ToString() const;

    // Of the topmost panel of that short name. The node itself must be active, those above it don't matter.
    static Ref<SceneObject> FindTransformInPanel(const std::string& panelName, const std::string& uiNode);

private:
    std::string m_TargetPanel;
    std::string m_TargetUINode;
    Ref<SceneObject> m_Result;
};

} // namespace Tovin
