/*
 * Hands the panel's sorting order to a listener on opening and on each OnSortingLayerUpdate.
 */
#include "framework/guide/panels/highlight_mask_panel.h"

#include "engine/scene/component_class.h"

namespace Tovin {

static const Engine::RegisterComponent<HighlightMaskPanel> registeredHighlightMaskPanel;

void HighlightMaskPanel::OnPanelOpen(Args args) {
    // Opened without arguments, it keeps the listener it has.
    if (args.Count() > 0)
        m_OnSortingLayerUpdateListener = args[0].Is<Run<int>>() ? args.Get<Run<int>>(0) : Run<int>();
    OnSortingLayerUpdate();
}

void HighlightMaskPanel::OnSortingLayerUpdate() { m_OnSortingLayerUpdateListener(GetSortOrder()); }

} // namespace Tovin
