#pragma once

#include "framework/ui/abstract_panel.h"

namespace Tovin {

// Darkens everything, and shields it from touches, except what its opener lifts above it: a Run<int> given as
// its argument hears the panel's sorting order whenever that is set.
class HighlightMaskPanel final : public AbstractPanel {
protected:
    void OnPanelOpen(Args args) override;
    void OnSortingLayerUpdate() override;

private:
    Run<int> m_OnSortingLayerUpdateListener;
};

} // namespace Tovin
