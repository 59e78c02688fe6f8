#pragma once

#include <optional>

#include "engine/ui/canvas.h"
#include "engine/ui/raycaster.h"
#include "framework/guide/abstract_guide_command.h"

namespace Tovin {

// Darkens everything but one node: "HighlightUICommand:#0,1". The second parameter says whether the darkness
// goes with the step. To be combined with a command that ends the step.
class HighlightUICommand final : public AbstractGuideCommand {
public:
    void SetParam(const GuideParams& params) override;
    bool CanFinishStep() const override { return false; }

protected:
    void OnStart() override;
    void OnFinish(bool forceClean) override;

private:
    void OnMaskSorted(int sortingOrder);
    void LiftNode(int count);

    std::shared_ptr<IUINodeFinder> m_Finder;
    bool m_NeedClose = true;

    Ref<Engine::Canvas> m_Canvas;               // the node's own, or one that was added
    std::optional<int> m_CanvasPreSortingOrder; // nothing: the canvas was added
    Ref<Engine::Raycaster> m_AddedRaycaster;
    int m_PanelOrder = 0; // the mask's
    int m_Timer = -1;
};

} // namespace Tovin
